#include "engine/canvas/Input.h"

#include <algorithm>
#include <set>
#include <typeinfo>

#include "engine/base/Clock.h"
#include "engine/canvas/FreeWheel.h"
#include "engine/canvas/IgnorePresses.h"
#include "engine/canvas/TouchArea.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"

COMPONENT(Touchable)

namespace {

constexpr double kDragBegins = 12, kFingersBreadth = 48;  // canvas units

std::vector<Ref<Touchable>> ControlsOf(const Node& node) {
    std::vector<Ref<Touchable>> controls;
    for (const auto& component : node.components)
        if (auto* control = dynamic_cast<Touchable*>(component.get()))
            if (control->enabled && control->TakesTouches()) controls.emplace_back(control);
    return controls;
}

bool IsHeld(const Node& node);  // by a finger

Touchable* Topmost(const Node& node, Vec2 screen) {
    if (!node.Active() || Canvas::SwitchedOff(node)) return nullptr;
    if (const Group* group = node.Get<Group>(); group && group->enabled && !group->takesTouches) return nullptr;
    if (node.box && node.box->clips && !Input::Inside(node, screen)) return nullptr;
    for (size_t i = node.children.size(); i-- > 0;)
        if (Touchable* found = Topmost(*node.children[i], screen)) return found;
    const auto controls = ControlsOf(node);
    return !controls.empty() && TouchArea::Contains(node, screen, IsHeld(node)) ? controls[0].Get() : nullptr;
}

// The nearest at or above the node that can be moved this way.
ScrollView* Scrolling(const Node* node, Vec2 way) {
    for (; node; node = node->Parent())
        if (auto* view = node->Get<ScrollView>(); view && view->Follows(way)) return view;
    return nullptr;
}

double Between(Vec2 one, Vec2 other) { return (Screen::ToCanvas(one) - Screen::ToCanvas(other)).Length(); }

Ref<Node> NodeAt(Vec2 screen) {
    const Touchable* control = Input::At(screen);
    return control ? control->node : nullptr;
}

bool KeepsDrags(const Ref<Touchable>& control) { return control && !control->GivesDragsUp(); }

bool Toggles(const Ref<Touchable>& control) { return control && control->Toggles(); }

constexpr double kHastySeconds = 0.5;

// What it does may put another control below the finger. A hasty hand's second tap is not meant for that one.
struct Tap {
    Vec2 at;
    Ref<Node> control;
    bool toggled;
    double time = Clock::real;
    double ignoresUntil = time + kHastySeconds;

    // So that a third tap does no harm either. Who still taps after a second has seen what is there.
    void IgnoreOneMore() { ignoresUntil = std::min(Clock::real, time + kHastySeconds) + kHastySeconds; }
};

std::vector<Tap> taps;

// Whoever taps quickly through a dialogue means it, and with a stick or a slider nothing is bought.
bool TakesEveryPress(const Ref<Touchable>& control) {
    const Touchable& taker = *control;
    return KeepsDrags(control) || typeid(taker) == typeid(Blocker);
}

// The panel of a window does nothing, so what lies there after a tap has only slid in with it.
bool IsPanel(const Ref<Touchable>& control) {
    const Touchable& taker = *control;
    return typeid(taker) == typeid(Touchable);
}

// The tap on what lay there before, or that has toggled the same control; or null.
Tap* Repeated(Vec2 screen) {
    std::erase_if(taps, [](const Tap& tap) { return Clock::real >= tap.ignoresUntil; });
    const Ref control = NodeAt(screen);
    if (!control || std::ranges::any_of(ControlsOf(*control), TakesEveryPress)) return nullptr;
    const auto found = std::ranges::find_if(taps, [&](const Tap& tap) {
        const bool counts = control == tap.control ? !tap.toggled : NodeAt(tap.at) == tap.control;
        return !counts && Between(screen, tap.at) < kFingersBreadth;
    });
    return found == taps.end() ? nullptr : &*found;
}

struct Finger {
    int id;
    Vec2 from, at;
    Ref<Node> tapped, held;
    std::vector<Ref<Touchable>> controls;  // of that node
    bool left = false, scrolls = false;

    void Hold(Node* node) {
        held = node;
        controls = ControlsOf(*node);
    }

    void Tell(void (Touchable::*call)(Vec2)) const {
        for (const auto& control : controls)
            if (control && control->node->Active())
                Faults::Guard(control->node->name, "a touch", [&] { (*control.*call)(at); });
    }

    void LetGoOfHidden() {
        if (held && held->Active()) return;
        held = nullptr;
        for (const auto& control : std::exchange(controls, {}))
            if (control) Faults::Guard(control->node->name, "a touch", [&] { control->Lost(); });
    }

    void LetGo() {
        LetGoOfHidden();  // the press itself may have hidden it, within this very frame
        Tell(&Touchable::Released);
    }

    void Leave() {
        if (!std::exchange(left, true)) Tell(&Touchable::Left);
    }

    // It slid off, or a window has opened over it, or a list has moved it away.
    void LeaveWhatIsNotBelow() {
        if (!left && !scrolls && held && NodeAt(at) != held) Leave();
    }

    void SlipOff() {
        Leave();
        LetGo();
    }

    void HandToScrollView() {
        const Vec2 way = Screen::ToCanvas(at) - Screen::ToCanvas(from);
        if (scrolls || way.Length() < kDragBegins || std::ranges::any_of(controls, KeepsDrags)) return;
        const Ref view = Scrolling(held.Get(), way);
        if (!view) return;
        SlipOff();
        if (!view) return;
        scrolls = true;
        Hold(view->node);
        view->BeginDrag(from);
    }

    void Move(Vec2 to) {
        at = to;
        if (held) HandToScrollView();
        Tell(&Touchable::Dragged);
    }

    void Release() {
        const Touchable* below = Input::At(at);
        const bool clicks = !scrolls && below && below->node == held.Get();
        if (tapped && !scrolls && !std::ranges::all_of(ControlsOf(*tapped), IsPanel))
            taps.push_back({from, tapped, clicks && std::ranges::any_of(controls, Toggles)});
        LetGo();
        if (clicks) Tell(&Touchable::Clicked);
    }
};

std::vector<std::function<void()>> events;
std::vector<Finger> fingers;  // those that are down, the oldest first
std::set<std::string, std::less<>> keys;
Vec2 heldAxis;
bool back = false, enter = false;
double lastUse = 0, ignoresUntil = 0;  // in real time

bool Ignores() { return Clock::real < ignoresUntil; }
bool IsHeld(const Node& node) {
    return std::ranges::count(fingers, &node, [](const Finger& finger) { return finger.held.Get(); }) > 0;
}

Finger* Down(int id) {
    const auto found = std::ranges::find(fingers, id, &Finger::id);
    return found == fingers.end() ? nullptr : &*found;
}

void Lift(int id) {
    if (Finger* finger = Down(id)) finger->Release();
    std::erase_if(fingers, [id](const Finger& finger) { return finger.id == id; });
}

void PutDown(int id, Vec2 screen) {
    Lift(id);
    if (Ignores()) return;
    const Ref control = Input::At(screen);
    if (Input::focused != control) Input::focused = nullptr;
    const bool taken = control && IsHeld(*control->node);
    Finger& finger = fingers.emplace_back(Finger{id, screen, screen, {}, {}, {}});
    if (control && !taken) {
        Tap* tap = Repeated(screen);  // before the control is held, which makes it larger
        finger.Hold(control->node);
        if (tap) {
            tap->IgnoreOneMore();
            return finger.controls.clear();  // the finger can still scroll
        }
        finger.tapped = Input::selected = control->node;
        if (auto* view = control->node->GetAbove<ScrollView>()) view->Halt();
    }
    Input::onPressAnywhere(screen);
    finger.Tell(&Touchable::Pressed);
}

}  // namespace

bool Input::BackPressed() { return back; }
bool Input::EnterPressed() { return enter; }
int Input::TouchCount() { return int(fingers.size()); }
void Input::IgnorePresses(double seconds) { ignoresUntil = Clock::real + seconds; }
double Input::IdleSeconds() { return Clock::real - lastUse; }
Vec2 Input::Touch(int index) { return fingers.at(size_t(index)).at; }

Vec2 Input::Axis() {
    if (heldAxis != Vec2()) return heldAxis.Length() > 1 ? heldAxis.Unit() : heldAxis;
    if (focused || keys.empty()) return {};
    const auto down = [](const char* arrow, const char* letter) {
        return keys.contains(arrow) || keys.contains(letter);
    };
    return Vec2(down("Right", "D") - down("Left", "A"), down("Up", "W") - down("Down", "S")).Unit();
}

Vec2 Input::Within(const Node& node, Vec2 screen) { return node.World().Inverse()(Screen::ToCanvas(screen)); }

bool Input::Inside(const Node& node, Vec2 screen) {
    const Vec2 scale = node.WorldScale();
    return scale.x * scale.y != 0 && node.Area().Contains(Within(node, screen));
}

Touchable* Input::At(Vec2 screen) {
    const std::vector<Canvas*> canvases = Canvas::Roots();
    for (size_t i = canvases.size(); i-- > 0;)
        if (Touchable* found = Topmost(*canvases[i]->node, screen)) return found;
    return nullptr;
}

bool Input::IsHasty(Vec2 screen) { return Repeated(screen); }

void Input::Press(Vec2 screen, int finger) {
    events.emplace_back([=] { PutDown(finger, screen); });
}

void Input::Move(Vec2 screen, int finger) {
    events.emplace_back([=] {
        if (Finger* down = Down(finger)) down->Move(screen);
    });
}

void Input::Release(int finger) {
    events.emplace_back([=] { Lift(finger); });
}

void Input::ReleaseAll() {
    events.emplace_back([] {
        for (Finger& finger : std::exchange(fingers, {})) {
            finger.at = {-1, -1};  // off the screen, or who hears a release below the finger would take it for a click
            finger.SlipOff();
        }
    });
}

void Input::Wheel(Vec2 screen, Vec2 lines) {
    events.emplace_back([=] {
        const Touchable* control = At(screen);
        if (!control) return onFreeWheel(lines.y);
        const Vec2 sideways{-lines.y, 0};  // most mice have one wheel
        if (ScrollView* view = Scrolling(control->node, lines)) view->Roll(lines);
        else if ((view = Scrolling(control->node, sideways))) view->Roll(sideways);
    });
}

void Input::Back() {
    events.emplace_back([] {
        back = !focused && !Ignores();  // it first puts the keyboard away
        focused = nullptr;
    });
}

void Input::Key(std::string_view name, bool down) {
    events.emplace_back([key = std::string(name), down] {
        if (!down) return void(keys.erase(key));
        keys.insert(key);
        if (key == "Return" || key == "Space") enter = !focused && !Ignores();
        if (key == "Return") focused = nullptr;
    });
}

void Input::Letters(std::string_view text) {
    events.emplace_back([letters = std::string(text)] {
        if (auto* input = dynamic_cast<TextInput*>(focused.Get())) input->Type(letters);
    });
}

void Input::Edit(EditKey key) {
    events.emplace_back([key] {
        if (auto* input = dynamic_cast<TextInput*>(focused.Get())) input->Edit(key);
    });
}

void Input::HoldAxis(Vec2 axis) {
    events.emplace_back([=] { heldAxis = axis; });
}

void Input::RunFrame() {
    back = enter = false;
    if (!events.empty() || !fingers.empty() || Axis() != Vec2()) lastUse = Clock::real;
    if (focused && !focused->Active()) focused = nullptr;
    for (Finger& finger : fingers) finger.LetGoOfHidden();
    for (const auto& event : std::exchange(events, {})) Faults::Guard("input", event);
    for (Finger& finger : fingers) finger.LeaveWhatIsNotBelow();
}
