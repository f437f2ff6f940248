#include "engine/script/Monkey.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/canvas/Input.h"
#include "engine/script/Probe.h"
#include "engine/world/Camera.h"

constexpr int kFingers = 2;

Monkey::~Monkey() {
    for (int finger = 0; finger < kFingers; finger++) Input::Release(finger);
    Input::HoldAxis({});
}

void Monkey::BeforeFrame() {
    if (framesToWait-- > 0) return;
    framesToWait = Below(3) == 0 ? Below(3) : Below(40);
    const int finger = Below(kFingers), move = Below(20);
    if (move < 11) TapControl();
    else if (move < 13) Touch(AnyPoint(), finger);
    else if (move < 15) Input::Move(AnyPoint(), finger);
    else if (move < 17) Input::Release(finger);
    else if (move < 19) Input::Back();
    else Steer();
}

void Monkey::TapControl() {
    const std::vector<Probe::Spot> spots = Probe::Spots();
    if (spots.empty()) return;
    const Probe::Spot& spot = spots[size_t(Below(int(spots.size())))];
    Log::Debug("monkey: " + spot.control->name);
    // The first of two taps in one frame may uncover a control that is to be spared.
    const bool twice = Below(4) == 0 && std::ranges::none_of(Probe::Visible(), [this](Node* n) { return Spares(n); });
    for (int taps = twice ? 2 : 1; taps > 0; taps--) {
        const int finger = Below(kFingers);
        Touch(spot.point, finger);
        if (Below(8) != 0) Input::Release(finger);
    }
}

void Monkey::Touch(Vec2 point, int finger) {
    const Touchable* control = Input::At(point);
    if (control && Spares(control->node)) return;
    Input::Release(finger);
    Input::Press(point, finger);
}

void Monkey::Steer() { Input::HoldAxis(Below(3) == 0 ? Vec2{Below(3) - 1.0, Below(3) - 1.0} : Vec2{}); }

bool Monkey::Spares(const Node* control) const { return std::ranges::count(spared, control->name) > 0; }

Vec2 Monkey::AnyPoint() { return {double(Below(int(Screen::Pixels().x))), double(Below(int(Screen::Pixels().y)))}; }
