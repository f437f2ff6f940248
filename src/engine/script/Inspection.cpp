#include "engine/script/Inspection.h"

#include <algorithm>
#include <regex>
#include <span>

#include "engine/canvas/TextLayout.h"
#include "engine/canvas/TouchArea.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "engine/script/Probe.h"
#include "engine/world/Camera.h"

// Leaves its node and all below it out: texts in the field, buttons whose size and place the player chooses.
class Uninspected : public Component {};
COMPONENT(Uninspected)

// For what may never lie on a text, also where another picture may: a red dot, a pointing hand. Of its own window's,
// unless it speaks over all of them.
class BesideTexts : public Component {
public:
    bool ofAllWindows = false;
    SCENE(Component, ofAllWindows)
};
COMPONENT(BesideTexts)

namespace {

constexpr double kSlack = 1.5;  // canvas units that nobody sees

// ---- Rectangles, in canvas units

Rect Placed(const Transform& place, Rect area) {
    return Rect::Around(place(area.Center()),
                        {std::hypot(place.a, place.b) * area.width, std::hypot(place.c, place.d) * area.height});
}

Rect Common(Rect a, Rect b) {
    const double x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.x + a.width, b.x + b.width) - x, std::min(a.y + a.height, b.y + b.height) - y};
}

bool Overlap(Rect a, Rect b) { return Common(a, b).width > kSlack && Common(a, b).height > kSlack; }

bool SticksOut(Rect inner, Rect outer, int axis) {
    const Rect common = Common(inner, outer.Grown(kSlack));
    return (axis == kX ? inner.width - common.width : inner.height - common.height) > 1e-6;
}

bool SticksOut(Rect inner, Rect outer) { return SticksOut(inner, outer, kX) || SticksOut(inner, outer, kY); }

Rect WholeScreen() {
    const Vec2 corner = Screen::ToCanvas({}), size = Screen::Pixels() / Screen::PixelsPerUnit();
    return {corner.x, corner.y, size.x, size.y};
}

Rect PictureOf(const Node& node) { return Placed(node.World(), node.Area()); }

// Without its corners, which are mostly clear.
Rect HeartOf(Rect picture) { return Rect::Around(picture.Center(), Vec2{picture.width, picture.height} * 0.7); }

// Dots and hands throb, so their size at rest counts.
Rect HeartAtRest(const Node& node) {
    const Rect now = PictureOf(node);
    return HeartOf(
        Rect::Around(now.Center(), {now.width / std::abs(node.scale.x), now.height / std::abs(node.scale.y)}));
}

Rect TouchesOf(const Node& node) { return Placed(node.World(), TouchArea::Of(node)); }

// The part of the area that its clips and the screen let through.
Rect Shown(const Node& node, Rect area) {
    for (const Node* above = node.Parent(); above && above->box; above = above->Parent())
        if (above->box->clips) area = Common(area, PictureOf(*above));
    return Common(area, WholeScreen());
}

// A clip or the screen's edge takes a part of the area that no scrolling brings back.
bool IsCut(const Node& node, Rect area, int axis) {
    for (const Node* above = node.Parent(); above && above->box; above = above->Parent()) {
        const auto* view = above->Get<ScrollView>();
        if (view && (axis == kX ? view->horizontal : view->vertical)) return IsCut(*above, PictureOf(*above), axis);
        if (above->box->clips && SticksOut(area, PictureOf(*above), axis)) return true;
    }
    return SticksOut(area, WholeScreen(), axis);
}

bool IsCut(const Node& node, Rect area) { return IsCut(node, area, kX) || IsCut(node, area, kY); }

// ---- Nodes

// The panel or button that the layout keeps it in. What has an anchor may stand where it likes.
const Node* PlateOf(const Node& node) {
    for (const Node* at = &node; at->box->flows && at->Parent() && at->Parent()->box; at = at->Parent()) {
        const Node* above = at->Parent();
        if (above->box->clips) break;
        if (above->Get<Panel>() || above->Get<Button>()) return above;
    }
    return nullptr;
}

const Node* ButtonAround(const Node& node) {
    const Node* above = node.Parent();
    while (above && !above->Get<Button>()) above = above->Parent();
    return above;
}

bool TakesTouches(const Node& node) {
    const auto* taker = node.Get<Touchable>();
    return taker && taker->enabled && taker->TakesTouches();
}

// A dimmer, a mask or the panel of a window: it is meant to cover what was there before.
bool IsCover(const Node& node) {
    if (!TakesTouches(node) || node.Get<ScrollView>()) return false;
    return !TouchArea::IsControl(node) || !SticksOut(WholeScreen(), PictureOf(node));
}

const Node* WindowOf(const Node& node) {
    const Node* above = node.Parent();
    while (above && !IsCover(*above)) above = above->Parent();
    return above;
}

using Probe::PathOf;

// Its window, or outside windows its canvas.
const Node* LayerOf(const Node& node) {
    const Node* above = node.Parent();
    while (above && above->Parent() && above->Parent()->box && !IsCover(*above)) above = above->Parent();
    return above;
}

std::string Units(double length) { return std::to_string(std::lround(length)); }
std::string Units(Vec2 size) { return Units(size.x) + " x " + Units(size.y); }

// ---- Texts and pictures

// Takes down what a node draws.
class Sketch : public Painter {
public:
    struct Writing {
        std::string text;  // without tags
        LaidText laid;
        Vec2 room;
        double smallest;  // of its letters, on the canvas
        Rect ink;         // on the canvas
        bool overflows;
    };
    std::vector<Writing> writings;
    std::vector<Rect> lids, veils;  // on the canvas: what hides a text below it, and what only dims it
    bool lacksPicture = false;

    explicit Sketch(const Node& node) {
        place = node.World();
        for (const auto& component : node.components)
            if (auto* visual = dynamic_cast<Visual*>(component.get()); visual && visual->enabled) {
                const PainterState state(*this);
                visual->Draw(*this);
            }
    }

    void Letters(std::string_view text, const TextStyle& style, Rect within, Color color) override {
        constexpr double kLeading = 0.25;  // the share of a size that is clear above and below the letters
        if (text.empty() || color.a == 0) return;
        const LaidText& laid = TextLayout::Lay(text, style, {within.width, within.height});
        double smallest = style.size, largest = 0;
        for (const LaidText::Line& line : laid.lines)
            for (const LaidText::Letter& letter : line.letters)
                smallest = std::min(smallest, letter.size), largest = std::max(largest, letter.size);
        if (largest == 0) return;
        const auto share = [](Align align) { return int(align) / 2.0; };
        const Vec2 spare = Vec2{within.width, within.height} - laid.size;
        const Rect lines{within.x + spare.x * share(style.align), within.y + spare.y * (1 - share(style.vertical)),
                         laid.size.x, laid.size.y};
        const Vec2 ink{laid.size.x, laid.size.y - largest * kLeading};
        writings.push_back({TextLayout::WithoutTags(text),
                            laid,
                            {within.width, within.height},
                            smallest * std::hypot(place.c, place.d),
                            Placed(place, Rect::Around(lines.Center(), ink)),
                            ink.x > within.width + kSlack || ink.y > within.height + kSlack});
        lids.push_back(writings.back().ink);
    }
    void Picture(const Sprite& sprite, Rect to, Color color) override {
        lacksPicture |= sprite.Name() == "missing";
        if (glow == 0 && color.a > kVeil) lids.push_back(HeartOf(Placed(place, to)));
    }
    void PicturePart(const Sprite& sprite, Rect to, double, bool, Color color) override { Picture(sprite, to, color); }
    void Panel(const PanelStyle& style, Rect to, Color color) override {
        const uint8_t alpha = (color * style.top).a;
        if (alpha > kSheen) (alpha > kVeil ? lids : veils).push_back(Placed(place, to));
    }
    void Fill(Rect, Color) override {}
    void Line(Vec2, Vec2, double, Color) override {}
    void Disc(Vec2, double, Color) override {}
    void PushClip(Rect) override {}
    void PopClip() override {}

private:
    // The alphas up to which it changes what lies below only a little, and up to which that can still be read.
    static constexpr uint8_t kSheen = 60, kVeil = 200;
};

bool LacksGlyph(const LaidText& laid) {
    const auto broken = [](const LaidText::Letter& letter) { return letter.glyph.code == U'\ufffd'; };
    return std::ranges::any_of(laid.lines, [&](const auto& line) { return std::ranges::any_of(line.letters, broken); });
}

bool HoldsKey(const std::string& text) {
    static const std::regex key(R"(\b([a-z][a-zA-Z0-9]*|[A-Z][A-Z0-9]*)_\w)");
    return text.find('_') != text.npos && std::regex_search(text, key);
}

bool HoldsPlaceholder(const std::string& text) {
    static const std::regex placeholder(R"(\{\d+(:[^}]*)?\})");
    return text.find('{') != text.npos && std::regex_search(text, placeholder);
}

// 12000 in place of 12,000. Dates, names such as "User1000001" and codes are none, also a code of twelve digits; nor
// are shortened numbers, as "2000.5 B".
bool LacksCommas(const std::string& text) {
    static const std::regex number(
        R"((^|[^\w,./:*\x80-\xff-]|\bx|[a-z]\.|(^|[^/\d])\d+/)\d{4,11}(?!\w|/\d\d/|\. \d\d\.|-\w|(\.\d)? B\b))");
    return std::regex_search(text, number);
}

// What is wrong with it, or nothing.
std::string FlawOf(const Node& node, const Sketch::Writing& writing) {
    constexpr double kRounding = 0.05;
    const bool typed = node.Get<TextInput>() && !node.Get<TextInput>()->text.empty();
    if (typed) return "";
    if (HoldsKey(writing.text)) return "shows a bare key";
    if (HoldsPlaceholder(writing.text)) return "has an unfilled placeholder";
    if (LacksCommas(writing.text)) return "has a number without commas";
    if (LacksGlyph(writing.laid)) return "has a letter that no font has";
    if (writing.smallest < TextLayout::kSmallest - kRounding)
        return "is drawn " + Units(std::floor(writing.smallest)) + " units high";
    if (writing.overflows) return "needs " + Units(writing.laid.size) + " and has " + Units(writing.room);
    if (writing.laid.splitsWords) return "is broken within a word";
    if (const Node* plate = PlateOf(node); plate && SticksOut(writing.ink, PictureOf(*plate)))
        return "runs out of " + PathOf(*plate);
    if (Overlap(writing.ink, WholeScreen()) && IsCut(node, writing.ink)) return "is cut";
    return "";
}

// ---- The screen

class Inspection {
public:
    Inspection() {
        for (Canvas* canvas : Canvas::Roots()) {
            canvas->LayOut();
            Collect(*canvas->node, true, true);
        }
        for (const Entry& entry : entries) {
            if (!entry.judged) continue;
            JudgeDrawing(entry);
            if (IsOpenControl(entry)) JudgeControl(entry);
        }
    }

    std::vector<std::string> flaws;

private:
    struct Entry {
        const Node* node;
        bool touched, judged;
        bool covers = touched && IsCover(*node);
        bool control = touched && !covers && TouchArea::IsControl(*node);
        Rect touches = touched ? TouchesOf(*node) : Rect();  // without the clips
        Sketch sketch{*node};
    };

    void Collect(const Node& node, bool touched, bool judged) {
        if (!Probe::Shows(node)) return;
        if (const Group* group = node.Get<Group>(); group && group->enabled) touched &= group->takesTouches;
        judged &= !node.Get<Uninspected>();
        if (node.box) entries.push_back({&node, touched, judged});
        for (const auto& child : node.children) Collect(*child, touched, judged);
    }

    std::span<const Entry> Above(const Entry& entry) const { return {&entry + 1, entries.data() + entries.size()}; }

    // A clear blocker takes the touches, but hides nothing.
    bool IsBehindCover(const Entry& entry, bool fromSight) const {
        const Rect own = PictureOf(*entry.node), shown = Shown(*entry.node, own);
        const Vec2 middle = (shown.width > 0 && shown.height > 0 ? shown : own).Center();
        return std::ranges::any_of(Above(entry), [&](const Entry& other) {
            if (!other.covers || !Shown(*other.node, PictureOf(*other.node)).Contains(middle)) return false;
            const auto* blocker = other.node->Get<Blocker>();
            return !fromSight || !blocker || blocker->color.a > 0;
        });
    }

    bool IsOpenControl(const Entry& entry) const {
        return entry.judged && entry.control && !IsBehindCover(entry, false);
    }

    void JudgeDrawing(const Entry& entry) {
        if (entry.sketch.lacksPicture) Report(entry, "its picture is missing");
        for (const Sketch::Writing& writing : entry.sketch.writings) {
            std::string flaw = FlawOf(*entry.node, writing);
            if (flaw.empty()) flaw = Lid(entry, writing.ink);
            if (!flaw.empty() && !IsBehindCover(entry, true)) Report(entry, '"' + writing.text + "\" " + flaw);
        }
    }

    // What lies on a text. A panel that swallows touches was opened there on purpose, one that covers the text's whole
    // button takes its place, a veil dims what is done with, and what hangs on the text itself strikes it out.
    std::string Lid(const Entry& entry, Rect ink) const {
        const Rect seen = Shown(*entry.node, ink);
        const Node* button = ButtonAround(*entry.node);
        const Rect whole = button ? PictureOf(*button) : WholeScreen();
        for (const Entry& other : Above(entry)) {
            const auto* mark = other.node->Get<BesideTexts>();
            if (!other.judged || other.covers || (!mark && Probe::Holds(*entry.node, other.node))) continue;
            const auto liesOnIt = [&](Rect drawn) {
                return Overlap(seen, drawn) && Overlap(seen, Shown(*other.node, drawn));
            };
            const auto holds = [](Rect inner) { return [=](Rect outer) { return !SticksOut(inner, outer); }; };
            const Sketch& sketch = other.sketch;
            const bool hides = mark ? liesOnIt(HeartAtRest(*other.node)) : std::ranges::any_of(sketch.lids, liesOnIt);
            const bool isMeant = !mark && (std::ranges::any_of(sketch.veils, holds(seen)) ||
                                           std::ranges::any_of(sketch.lids, holds(whole)));
            if ((!hides && !isMeant) || IsBehindCover(other, true)) continue;
            if (LayerOf(*other.node) != LayerOf(*entry.node) && !(mark && mark->ofAllWindows)) continue;
            return isMeant ? "" : "lies below " + PathOf(*other.node);
        }
        return "";
    }

    void JudgeControl(const Entry& entry) {
        const Node& node = *entry.node;
        const Rect picture = PictureOf(node), touches = entry.touches;
        if (std::min(touches.width, touches.height) < TouchArea::kSmallest - kSlack)
            return Report(entry, "its touch area is " + Units({touches.width, touches.height}));
        const Rect core = Rect::Around(picture.Center(), Vec2{picture.width, picture.height} * kMustShow);
        if (IsCut(node, core)) return Report(entry, "it is off the screen, or cut off");
        for (const Entry& other : Above(entry)) {
            if (!other.touched || !Overlap(other.touches, touches)) continue;  // most are far apart
            if (!TakesTouches(*other.node) || other.covers) continue;
            if (Buries(*other.node, node)) return Report(entry, "it is covered by " + PathOf(*other.node));
            if (Crowds(*other.node, node) && IsOpenControl(other))
                return Report(entry, "its touch area overlaps that of " + PathOf(*other.node));
        }
    }

    // Outside windows one control may take another's place, as the close button takes that of its tab. What a list has
    // scrolled away lies below nothing.
    static bool Buries(const Node& upper, const Node& lower) {
        const Rect picture = PictureOf(lower);
        if (Probe::Holds(lower, &upper) || SticksOut(picture, Shown(upper, TouchesOf(upper)))) return false;
        return Overlap(picture, Shown(lower, picture)) && WindowOf(lower) && WindowOf(lower) == WindowOf(upper);
    }

    // Controls whose pictures overlap are meant to: a small one on a card.
    static bool Crowds(const Node& upper, const Node& lower) {
        return Overlap(Shown(upper, TouchesOf(upper)), Shown(lower, TouchesOf(lower))) &&
               !Overlap(PictureOf(upper), PictureOf(lower)) && WindowOf(lower) == WindowOf(upper);
    }

    void Report(const Entry& entry, const std::string& flaw) {
        std::string line = PathOf(*entry.node) + ": " + flaw;
        std::ranges::replace(line, '\n', ' ');
        if (std::ranges::count(flaws, line) == 0) flaws.push_back(std::move(line));
    }

    static constexpr double kMustShow = 0.8;  // of a control's width and height, around its middle
    std::vector<Entry> entries;               // in drawing order
};

}  // namespace

std::vector<std::string> InspectScreen() { return Inspection().flaws; }
