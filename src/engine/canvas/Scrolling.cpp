#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

// For the content of a scroll view: at least as long as the view, so that a few items share all of its room.
class FillsView : public Component {
    double RoomWanted(int axis) const override { return node->Parent()->Size()[axis]; }
};

COMPONENT(FillsView)
COMPONENT(ScrollView)
COMPONENT(RecyclingList)

static constexpr double kGiveBeyondEnd = 0.35;               // of the finger's way
static constexpr double kGlideFades = 3, kSpringsBack = 14;  // per second
static constexpr double kSlowest = 8;                        // canvas units a second
static constexpr double kWheelLine = 70;

// Between a node's coordinates, y up, and distances from the left and the top.
static Vec2 Reading(Vec2 way) { return {way.x, -way.y}; }

void ScrollView::TemplateFilled() {
    if (!node->box) throw std::runtime_error("a scroll view needs a rectangle");
    node->box->clips = true;
    for (const int axis : {kX, kY}) ArrangeChildren(axis);
}

Node* ScrollView::Content() const {
    for (const auto& child : node->children)
        if (child->ActiveSelf() && child->box && child->box->flows) return child.get();
    return nullptr;
}

Vec2 ScrollView::Range() const {
    const Node* content = Content();
    const Vec2 over = content ? content->Size() - node->Size() : Vec2();
    return {horizontal ? std::max(over.x, 0.0) : 0, vertical ? std::max(over.y, 0.0) : 0};
}

Vec2 ScrollView::Clamped(Vec2 scrolled) const {
    const Vec2 range = Range();
    return {std::clamp(scrolled.x, 0.0, range.x), std::clamp(scrolled.y, 0.0, range.y)};
}

Vec2 ScrollView::Scrolled() const {
    const Node* content = Content();
    return content ? -Reading(content->position) : Vec2();
}

void ScrollView::SetScrolled(Vec2 scrolled) {
    if (Node* content = Content()) content->position = Reading(-scrolled);
}

Vec2 ScrollView::Position() const {
    const Vec2 range = Range(), scrolled = Clamped(Scrolled());
    return {range.x > 0 ? scrolled.x / range.x : 0, range.y > 0 ? 1 - scrolled.y / range.y : 1};
}

void ScrollView::SetPosition(Vec2 to, double seconds) {
    LayoutNow(*node);
    ScrollTo({to.x * Range().x, (1 - to.y) * Range().y}, seconds);
}

void ScrollView::Center(const Node& item, double seconds) {
    LayoutNow(*node);
    Vec2 middle = item.Area().Center();  // step by step: a window that pops in has no size on the screen yet
    for (const Node* at = &item; at && at != node; at = at->Parent()) middle = at->Local()(middle);
    ScrollTo(Scrolled() + Reading(middle - node->Area().Center()), seconds);
}

std::string ScrollView::TweenId() const { return "scroll" + std::to_string(node->id); }

void ScrollView::ScrollTo(Vec2 scrolled, double seconds) {
    Halt();
    const Vec2 from = Scrolled(), to = Clamped(scrolled);
    if (seconds <= 0) return SetScrolled(to);
    const auto move = [=, this](double share) { SetScrolled(from + (to - from) * share); };
    Progress(node, seconds, move).Real().Id(TweenId());
}

void ScrollView::Halt() {
    speed = {};
    Tweens::Kill(TweenId());
}

bool ScrollView::Follows(Vec2 way) const {
    const int axis = std::abs(way.x) > std::abs(way.y) ? kX : kY;
    return enabled && draggable && !dragging && way[axis] != 0 && Range()[axis] > 0;
}

void ScrollView::BeginDrag(Vec2 screen) {
    Halt();
    dragging = loose = true;
    grip = Scrolled() + Reading(Input::Within(*node, screen));
}

void ScrollView::Dragged(Vec2 screen) {
    if (!dragging) return;
    const Vec2 pulled = grip - Reading(Input::Within(*node, screen));
    Vec2 scrolled = Clamped(pulled);
    for (const int axis : {kX, kY})
        if (Moves(axis)) scrolled[axis] += (pulled[axis] - scrolled[axis]) * kGiveBeyondEnd;
    SetScrolled(scrolled);
}

void ScrollView::Roll(Vec2 lines) { ScrollTo(Scrolled() + Reading(lines) * kWheelLine, 0); }

void ScrollView::Glide() {
    const Vec2 scrolled = Scrolled() + speed * Clock::realFrame, within = Clamped(scrolled), beyond = scrolled - within;
    speed = speed * std::exp(-(beyond == Vec2() ? kGlideFades : 2 * kSpringsBack) * Clock::realFrame);
    loose = speed.Length() > kSlowest || beyond.Length() > 0.5;
    SetScrolled(loose ? within + beyond * std::exp(-kSpringsBack * Clock::realFrame) : within);
}

void ScrollView::AfterFrame() {
    if (dragging && Clock::realFrame > 0) speed = (speed + (Scrolled() - last) / Clock::realFrame) / 2;
    else if (loose) Glide();
    if (std::exchange(last, Scrolled()) != Scrolled()) onChange(Position());
}

void ScrollView::ArrangeChildren(int axis) {
    Node* content = Content();
    if (!content) return;
    Box& box = *content->box;
    const double corner = axis == kY;  // the upper left one
    const bool fills = !Moves(axis) && (box.fits[size_t(axis)] || box.Span(axis) > 0);
    if (Moves(axis) && box.Span(axis) > 0) box.fits[size_t(axis)] = true;
    box.pivot[axis] = Moves(axis) ? corner : 0.5;
    box.anchorMin[axis] = fills ? 0 : box.pivot[axis];
    box.anchorMax[axis] = fills ? 1 : box.pivot[axis];
    if (fills) box.size[axis] = 0;
    if (axis == kY && !loose) SetScrolled(Clamped(Scrolled()));
}

void ScrollView::Draw(Painter& painter) {
    constexpr double kThick = 4, kShortest = 32, kEnd = 8;
    const Rect area = node->Area().Grown(-kThick / 2);
    const Vec2 size = Vec2(area.width, area.height) - Vec2(2 * kEnd, 2 * kEnd), range = Range(), position = Position();
    const Color colour = Color().WithAlpha(0.3);
    for (const int axis : {kX, kY}) {
        if (range[axis] <= 0) continue;
        const double length = std::max(size[axis] * size[axis] / (size[axis] + range[axis]), kShortest);
        const double from = kEnd + (size[axis] - length) * position[axis];
        const Rect bar = axis == kX ? Rect{area.x + from, area.y, length, kThick}
                                    : Rect{area.x + area.width - kThick, area.y + from, kThick, length};
        painter.Panel(Theme::Panel("plain"), bar, colour);
    }
}

// ---- The recycling list

void RecyclingList::TemplateFilled() {
    for (const auto& child : node->children) {
        if (!child->box || !child->box->flows) continue;
        if (pattern) throw std::runtime_error("a list has one cell, and beside it only nodes with an anchor");
        pattern = child.get();
    }
    if (!pattern) throw std::runtime_error("a list needs a cell");
    if (pattern->box->Span(Way()) > 0) throw std::runtime_error("a list's cell needs a length of its own");
    pattern->SetActive(false);
    content = node->AddChild("");
    content->box->fits[size_t(1 - Way())] = true;  // which makes it fill the view
    content->SetFirst();
    content->SetActive(true);
    ScrollView::TemplateFilled();
}

void RecyclingList::MeasureLines() {
    const int way = Way(), across = 1 - way;
    LayoutNow(*pattern);
    view = node->Size();
    cellSize = pattern->Size();
    const double room = view[across] - padding.Sum(across);
    inLine = perLine > 0 ? perLine : HowManyFit(cellSize[across], gap[across], room);
    if (pattern->box->Span(across) > 0) cellSize[across] = (room - (inLine - 1) * gap[across]) / inLine;

    starts.assign(1, way == kY ? padding.top : padding.left);
    for (int first = 0; first < items; first += inLine)
        starts.push_back(starts.back() + (length ? length(first) : cellSize[way]) + gap[way]);
    content->SetLength(way, starts.back() - (items > 0 ? gap[way] : 0) + (way == kY ? padding.bottom : padding.right));
    ArrangeChildren(kY);  // a shorter list may end above the view
}

void RecyclingList::Reload() {
    items = count ? std::max(count(), 0) : 0;
    LayoutNow(*node);
    MeasureLines();
    stale = !node->Active();
    if (!stale) Refresh();
}

void RecyclingList::Refresh() {
    if (!node->Active()) return;
    for (; !live.empty(); live.pop_back()) spare.push_back(live.back().cell);  // so that each item gets its own again
    ShowCellsInView();
}

void RecyclingList::Place(Node& cell, int index) const {
    const int way = Way(), across = 1 - way;
    const size_t line = size_t(index / inLine);
    const double step = cellSize[across] + gap[across], room = view[across] - padding.Sum(across);
    Vec2 corner, size = cellSize;
    size[way] = starts[line + 1] - starts[line] - gap[way];
    corner[way] = starts[line];
    corner[across] =
        (way == kY ? padding.left : padding.top) + (room + gap[across] - inLine * step) / 2 + index % inLine * step;
    cell.SetSize(size);
    cell.box->anchorMin = cell.box->anchorMax = {0, 1};
    cell.box->flows = false;
    cell.position = Reading(corner + Vec2(size.x * cell.box->pivot.x, size.y * (1 - cell.box->pivot.y)));
}

Node* RecyclingList::TakeCell(int index) {
    if (spare.empty()) spare.push_back(Clone(pattern, content));
    Node* cell = spare.back();
    spare.pop_back();
    Place(*cell, index);
    cell->SetActive(true);
    return cell;
}

void RecyclingList::ShowCellsInView() {
    const double from = Scrolled()[Way()], to = from + view[Way()];
    const auto line = [this](double at) { return int(std::ranges::lower_bound(starts, at) - starts.begin()); };
    const int first = std::max(line(from) - 1, 0) * inLine, end = std::min(line(to) * inLine, items);
    std::erase_if(live, [&](const Live& each) {
        const bool gone = each.index < first || each.index >= end;
        if (gone) spare.push_back(each.cell);
        return gone;
    });

    std::vector<Live> fresh;
    for (int index = first; index < end; index++)
        if (!Cell(index)) fresh.push_back(live.emplace_back(Live{index, TakeCell(index)}));
    for (Node* cell : spare) cell->SetActive(false);
    if (fresh.empty()) return;
    std::ranges::sort(live, {}, &Live::index);
    for (size_t i = 0; i < live.size(); i++) live[i].cell->SetIndex(int(i));
    for (const Live& each : fresh)
        if (bind) Faults::Guard(node->name, "bind", [&] { bind(*each.cell, each.index); });
}

void RecyclingList::AfterFrame() {
    ScrollView::AfterFrame();
    if (stale || node->Size() != view) Reload();
    else ShowCellsInView();
}

void RecyclingList::ShowItem(int index, double seconds) {
    if (stale) Reload();
    if (items == 0) return;
    const size_t line = size_t(std::clamp(index, 0, items - 1) / inLine);
    Vec2 scrolled;
    scrolled[Way()] = (starts[line] + starts[line + 1] - gap[Way()] - view[Way()]) / 2;
    ScrollTo(scrolled, seconds);
    if (node->Active()) ShowCellsInView();
}

Node* RecyclingList::Cell(int index) const {
    const auto found = std::ranges::find(live, index, &Live::index);
    return found == live.end() ? nullptr : found->cell;
}

std::vector<Node*> RecyclingList::Cells() const {
    std::vector<Node*> cells;
    for (const Live& each : live) cells.push_back(each.cell);
    return cells;
}
