#include "engine/script/Probe.h"

#include <algorithm>

#include "engine/canvas/Widgets.h"
#include "engine/platform/Loop.h"
#include "engine/world/Camera.h"

bool Probe::Shows(const Node& node) {
    if (!node.Active() || node.scale.x * node.scale.y == 0 || Canvas::SwitchedOff(node)) return false;
    const Group* group = node.Get<Group>();
    return !group || !group->enabled || group->alpha > 0;
}

static void CollectVisible(Node& node, std::vector<Node*>& found) {
    if (!Probe::Shows(node)) return;
    found.push_back(&node);
    for (const auto& child : node.children) CollectVisible(*child, found);
}

static std::vector<Node*> VisibleFrom(Node& node) {
    std::vector<Node*> found;
    CollectVisible(node, found);
    return found;
}

std::vector<Node*> Probe::Visible() { return VisibleFrom(Scenes::Root()); }

static bool Matches(const Node& node, std::string_view path) {
    const size_t slash = path.rfind('/');
    if (node.name != path.substr(slash + 1)) return false;
    if (slash == path.npos) return true;
    for (const Node* above = node.Parent(); above; above = above->Parent())
        if (Matches(*above, path.substr(0, slash))) return true;
    return false;
}

Node* Probe::FindVisible(std::string_view name, int nth) {
    for (Node* node : Visible())
        if (Matches(*node, name) && --nth == 0) return node;
    return nullptr;
}

Node& Probe::GetVisible(std::string_view name, int nth) {
    if (Node* node = FindVisible(name, nth)) return *node;
    throw std::runtime_error("'" + std::string(name) + (nth == 1 ? "' is not visible" : "' is not visible so often"));
}

bool Probe::Holds(const Node& outer, const Node* node) {
    while (node && node != &outer) node = node->Parent();
    return node != nullptr;
}

static Vec2 OnScreen(const Node& node, Vec2 share) {
    const Rect area = node.Area();
    return Screen::FromCanvas(node.World()({area.x + area.width * share.x, area.y + area.height * share.y}));
}

// Where on the screen a finger gets to the node or, if those will do, to something below it.
static std::optional<Vec2> FreePoint(const Node& node, bool orBelow) {
    const Vec2 last = Screen::Pixels() - Vec2{1, 1};
    for (const double y : {0.5, 0.97, 0.03})
        for (const double x : {0.5, 0.03, 0.97}) {
            const Vec2 wanted = OnScreen(node, {x, y});
            const Vec2 point{std::clamp(wanted.x, 0.0, last.x), std::clamp(wanted.y, 0.0, last.y)};
            const Touchable* topmost = Input::At(point);
            if (topmost && (orBelow ? Probe::Holds(node, topmost->node) : topmost->node == &node)) return point;
        }
    return std::nullopt;
}

// The scroll views that it has been moved out of, the innermost first.
static std::vector<ScrollView*> Hiding(const Node& control) {
    std::vector<ScrollView*> views;
    Vec2 middle = OnScreen(control, {0.5, 0.5});
    for (const Node* above = control.Parent(); above; above = above->Parent()) {
        auto* view = above->Get<ScrollView>();
        if (!view || Input::Inside(*above, middle)) continue;
        views.push_back(view);
        middle = OnScreen(*above, {0.5, 0.5});
    }
    return views;
}

static bool Reachable(const Node& control) {
    const std::vector<ScrollView*> views = Hiding(control);
    return views.empty() ? FreePoint(control, false).has_value() : FreePoint(*views.back()->node, true).has_value();
}

bool Probe::IsControl(const Node& node) {
    const auto* control = node.Get<Touchable>();
    return control && control->enabled && control->TakesTouches();
}

static Node* FirstControl(Node& named) {
    for (Node* node : VisibleFrom(named))
        if (Probe::IsControl(*node)) return node;
    return nullptr;
}

Node* Probe::FindControl(std::string_view name, int nth) {
    for (Canvas* canvas : Canvas::Roots()) canvas->LayOut();
    for (Node* node : Visible()) {
        Node* control = Matches(*node, name) ? FirstControl(*node) : nullptr;
        if (control && Reachable(*control) && --nth == 0) return control;
    }
    return nullptr;
}

std::string Probe::Obstacle(std::string_view name) {
    for (Node* node : Visible()) {
        if (!Matches(*node, name)) continue;
        const Node* control = FirstControl(*node);
        if (!control) return "is no control and holds none";
        if (Reachable(*control)) continue;
        const std::vector<ScrollView*> views = Hiding(*control);
        const Vec2 middle = OnScreen(views.empty() ? *control : *views.back()->node, {0.5, 0.5});
        const Vec2 screen = Screen::Pixels();
        if (middle.x < 0 || middle.y < 0 || middle.x >= screen.x || middle.y >= screen.y) return "is off the screen";
        const Touchable* topmost = Input::At(middle);
        return topmost ? "is covered by " + PathOf(*topmost->node) : "takes no touches now";
    }
    return "is not visible so often";
}

bool Probe::Tap(Node& control) {
    for (ScrollView* view : Hiding(control)) view->Center(control);
    const std::optional<Vec2> point = FreePoint(control, false);
    if (!point) throw std::runtime_error("something covers '" + control.name + "'");
    if (Input::IsHasty(*point)) return false;
    Input::Press(*point);
    Input::Release();
    return true;
}

std::vector<Probe::Spot> Probe::Spots() {
    std::vector<Spot> spots;
    for (Node* node : Visible())
        if (const auto point = node->Get<Touchable>() ? FreePoint(*node, false) : std::nullopt)
            spots.push_back({node, *point});
    return spots;
}

template <class Widget>
static std::string TextOn(const Node& node) {
    const Widget* widget = node.Get<Widget>();
    return widget && widget->enabled ? widget->text : "";
}

std::string Probe::PathOf(const Node& node) {
    std::string path = node.name.empty() ? "?" : node.name;
    for (const Node* above = node.Parent(); above && above->box; above = above->Parent())
        if (!above->name.empty()) path = above->name + "/" + path;
    return path;
}

std::string Probe::OwnText(const Node& node) {
    if (const auto* list = node.Get<DropDown>(); list && list->Chosen())
        return TextLayout::WithoutTags(list->Chosen()->text);
    return TextLayout::WithoutTags(TextOn<Text>(node) + TextOn<Label>(node) + TextOn<Button>(node) +
                                   TextOn<CheckBox>(node)) +
           TextOn<TextInput>(node);
}

std::string Probe::TextOf(Node& node) {
    std::string all = OwnText(node);
    if (!all.empty()) return all;
    for (const Node* below : VisibleFrom(node))
        if (const std::string text = OwnText(*below); !text.empty()) all += (all.empty() ? "" : " ") + text;
    return all;
}
