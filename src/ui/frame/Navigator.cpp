#include "ui/frame/Navigator.h"

#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "equipment/hero/PopupHero.h"
#include "equipment/inventory/PopupEquipmentDetail.h"
#include "ui/frame/FreeMoment.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/GuideHand.h"

COMPONENT(Navigator)

// How to ask for the slot that a key names; empty for a plain key.
static std::function<Navigation*()> SlotFinder(const std::string& key) {
    const bool skill = key.find("skill_find") != key.npos;
    if (!skill && key.find("eq_find") == key.npos) return nullptr;
    int64_t id = 0;
    Parse(Split(key, '_').at(2), id);
    if (skill) return [id] { return PopupManager::GetPopup<PopupHero>(PopupType::Hero)->GetSkillSlot(int(id)); };
    return [id] { return PopupEquipmentDetail::GetEquipmentSlot(int(id)); };
}

static bool IsWithin(const Node* node, const Node& holder) {
    return node && (node == &holder || IsWithin(node->Parent(), holder));
}

// Not a window's body or a list: the player may have to scroll to the target.
static bool IsControl(const Node& node) { return node.Get<Button>() || node.Get<CheckBox>() || node.Get<Stick>(); }

static bool OnScreen(const Node* node) {
    return !node || (node->Active() && !Canvas::SwitchedOff(*node) && OnScreen(node->Parent()));
}

void Navigator::StartNavigate(const std::vector<std::string>& keyList) {
    keyQueue.assign(keyList.begin(), keyList.end());
    reached = nullptr;
    OnNext();
}

void Navigator::StopNavigate() {
    navigationRoutine.Stop();
    Current = nullptr;
    pointedSeconds = 0;
    image->node->SetActive(false);
}

void Navigator::OnNext() {
    Input::selected = nullptr;
    StopNavigate();
    if (keyQueue.empty()) return;
    const std::string key = keyQueue.front();
    keyQueue.pop_front();
    auto find = SlotFinder(key);
    if (!find) find = [key] { return NavigationHelper::Find(key); };
    navigationRoutine = Search(std::move(find));
}

// A window is made when it first opens, and a list is filled anew, once the finger lets go.
Routine Navigator::Search(std::function<Navigation*()> find) {
    for (bool isHeld = true; isHeld || !Current; co_await NextFrame) {
        isHeld = Input::TouchCount() > 0;
        Current = find();
    }
}

bool Navigator::IsPointing() {
    constexpr double kPatience = 30;
    return ins && ins->image->Active() && ins->pointedSeconds < kPatience;
}

void Navigator::EveryFrame() {
    const Node* pressed = Input::selected.Get();
    if (!pressed) return;
    if (Current && IsWithin(pressed, *Current->node)) {
        reached = Current->node;
        OnNext();
    } else if (IsControl(*pressed) && !(reached && IsWithin(pressed, *reached))) {
        StopNavigate();
    }
}

void Navigator::AfterFrame() {
    image->node->SetActive(Current && OnScreen(Current->node) && !PopupManager::Covers(*Current->node) &&
                           !Busy::GetsReward());
    if (!image->Active()) return;
    pointedSeconds += Clock::realFrame;
    image->Encircle(Current->PlaceOfHand().Bounds());
}
