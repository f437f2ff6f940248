/*
 * Switches a badge on and off with the red dot of its key. Once the game is initialised,
 * RegisterEvent subscribes to the dot; each change then runs CheckEnabled, which reads the value
 * anew and passes it to UpdateView.
 */
#include "ui/stack/NotificationUI.h"

#include <algorithm>

#include "data/GameHost.h"
#include "engine/scene/Template.h"
#include "ui/widgets/Motions.h"

COMPONENT(NotificationUI)
COMPONENT(NotificationUIIcon)

static bool IsOn(const std::string& path) {
    // A path without a dot counts as off.
    const Notification* dot = GameHost::GetNotification(path);
    return dot && dot->Value();
}

// Its owner is created first, and may have lit it already.
void NotificationUI::Created() {
    UpdateView(lit);
    if (!key.empty()) WhenInitialized(this, [this] { RegisterEvent(); });
}

void NotificationUI::RegisterEvent() {
    if (key.empty()) return;
    // Dropping the old subscription first keeps the badge from listening twice, or to the dot of
    // an earlier key.
    UnRegisterEvent();
    heard = GameHost::GetNotification(key);
    if (heard) heard->OnUpdateValue.Add(this, [this] { CheckEnabled(); });
    CheckEnabled();
}

void NotificationUI::UnRegisterEvent() {
    if (heard) heard->OnUpdateValue.Remove(this);
    heard = nullptr;
}

void NotificationUI::CheckEnabled() { UpdateView(IsOn(key)); }

void NotificationUI::UpdateView(bool on) {
    Node* badge = notiImage ? notiImage.Get() : node;
    const bool was = badge->ActiveSelf();
    lit = on;
    // onHide runs while the badge is still active, and onShow once it is active again. Setting the
    // same state twice tells neither.
    if (was && !on) onHide();
    badge->SetActive(on);
    if (on && !was) onShow();
}

void NotificationUI::Hide() {
    if (key.empty()) return node->SetActive(false);
    // A dot with children stands for them, so it and the badge stay as they are.
    if (const Notification* dot = GameHost::GetNotification(key); dot && dot->HasChildren()) return;
    UpdateView(false);
    GameHost::SetNotification(key, false);
}

void NotificationUI::SetKey(std::string path) {
    key = std::move(path);
    CheckEnabled();
}

void NotificationUI::SetKeyMultiple(const std::vector<std::string>& paths) {
    // If none is on, the badge goes out but `key` keeps its former value.
    const auto first = std::ranges::find_if(paths, IsOn);
    if (first != paths.end()) key = *first;
    UpdateView(first != paths.end());
}

void NotificationUIIcon::Shown() {
    if (tween) IdlePulse(rect);
}

void NotificationUIIcon::Hidden() {
    if (tween) Tweens::KillAll(rect);
}
