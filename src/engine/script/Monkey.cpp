#include "engine/script/Monkey.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/canvas/Input.h"
#include "engine/world/Camera.h"

constexpr int kFingers = 2;

// Cells of a list share theirs.
static std::string PathOf(const Node* node) {
    std::string path;
    for (; node; node = node->Parent()) path.append(node->name).push_back('<');
    return path;
}

void Monkey::LetGo() {
    for (int finger = 0; finger < kFingers; finger++) Input::Release(finger);
    Input::HoldAxis({});
}

void Monkey::BeforeFrame() {
    if (framesToWait-- > 0) return;
    framesToWait = Below(3) == 0 ? Below(3) : Below(40);
    if (Below(absorbed ? 120 : 40) == 0) absorbed = !absorbed;
    if (Input::focused) Type();
    const int finger = Below(kFingers), move = Below(20);
    if (move < 11 || (absorbed && Below(8) != 0)) TapControl();
    else if (move < 13) Touch(AnyPoint(), finger);
    else if (move < 15) Input::Move(AnyPoint(), finger);
    else if (move < 17) Input::Release(finger);
    else if (move < 19) Input::Back();
    else Steer();
}

void Monkey::TapControl() {
    std::vector<Probe::Spot> spots = Probe::Spots();
    if (absorbed && Below(16) != 0)
        std::erase_if(spots, [this](const auto& spot) { return std::ranges::count(waysOut, spot.control->name) > 0; });
    if (spots.empty()) return;
    const Probe::Spot& spot = Choose(spots);
    Log::Debug("monkey: " + spot.control->name);
    // The first of two taps in one frame may uncover a control that is to be spared.
    const bool twice = Below(4) == 0 && std::ranges::none_of(Probe::Visible(), [this](Node* n) { return Spares(n); });
    for (int taps = twice ? 2 : 1; taps > 0; taps--) {
        const int finger = Below(kFingers);
        Touch(spot.point, finger);
        if (Below(8) != 0) Input::Release(finger);
    }
}

// The least tapped of a few that it happens to see.
const Probe::Spot& Monkey::Choose(const std::vector<Probe::Spot>& spots) {
    const auto any = [&] { return &spots[size_t(Below(int(spots.size())))]; };
    const auto countOf = [this](const Probe::Spot* spot) -> int& { return tapCounts[PathOf(spot->control)]; };
    const Probe::Spot* chosen = any();
    for (int looks = Below(8); looks > 0; looks--)
        if (const Probe::Spot* other = any(); countOf(other) < countOf(chosen)) chosen = other;
    countOf(chosen)++;
    return *chosen;
}

void Monkey::Touch(Vec2 point, int finger) {
    const Touchable* control = Input::At(point);
    if (control && Spares(control->node)) return;
    Input::Release(finger);
    Input::Press(point, finger);
}

void Monkey::Steer() { Input::HoldAxis(Below(3) == 0 ? Vec2{Below(3) - 1.0, Below(3) - 1.0} : Vec2{}); }

void Monkey::Type() {
    constexpr const char* kScraps[] = {"Ash", "7", " ", "\b\b", "불꽃", "<b>", "{0}", "\"\\", "%s", "-1"};
    for (int scraps = Below(5); scraps > 0; scraps--) Input::Letters(kScraps[Below(int(std::size(kScraps)))]);
}

bool Monkey::Spares(const Node* control) const { return std::ranges::count(spared, control->name) > 0; }

Vec2 Monkey::AnyPoint() { return {double(Below(int(Screen::Pixels().x))), double(Below(int(Screen::Pixels().y)))}; }
