/*
 * Runs the stack of windows. Opening by type finds or builds the window, tells the bars and pushes
 * it; closing takes it off, puts it back among the closed ones and sets the shade below the new
 * top. `popupDic` keeps each window made, open or not, while `opened` holds just the open ones
 * with the top last. The shades are placed from `opened` and from the order of the nodes, so both
 * must be changed in the order used here.
 */
#include "ui/stack/PopupManager.h"

#include <algorithm>

#include "analytics/PlayerPlace.h"
#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "ui/stack/Navigation.h"

COMPONENT(PopupManager)

// Those of assets/templates/ that hold windows.
static const std::string kFolders =
    "ui equipment skills growth dungeons pets cards progression shop events settings ads";

std::string PopupManager::TemplateOf(PopupType type) {
    const std::string file = "/" + std::string(NameOf(type));
    // Folders are tried in the order of the list, so if two held a template of the same name, the
    // earlier would win.
    for (const std::string_view folder : Split(kFolders, ' '))
        if (const std::string name = std::string(folder) + file; Resources::HasTemplate(name)) return name;
    return "";
}

// The hero's window goes on working while it is closed, so only its canvas is switched off.
static void SetShown(PopupModel& popup, bool shown) {
    const bool staysActive = popup.PopupKey() == NameOf(PopupType::Hero);
    if (staysActive) popup.node->Get<Canvas>()->enabled = shown;
    if (shown || !staysActive) popup.node->SetActive(shown);
}

static void MoveBelow(Node* root, PopupModel& popup) {
    if (!popup.ignoreChangeHierarchy) popup.node->SetParent(root, false);
}

// ---- By type

bool PopupManager::Exists(PopupType type) {
    return Instance && (Instance->popupDic.contains(NameOf(type)) || !TemplateOf(type).empty());
}

PopupModel* PopupManager::Create(PopupType type) {
    if (TemplateOf(type).empty())
        throw std::invalid_argument(std::string(NameOf(type)) + ".xml is in none of the folders " + kFolders);
    // It is built among the closed windows, where Close will put it again.
    Node* made = Resources::Build(TemplateOf(type), *inactivatedPopupRoot);
    auto* popup = made->Get<PopupModel>();
    // The root's name is the key in `popupDic`. Under another name the window would never be found
    // by its type, so it is destroyed before it gets in.
    if (!popup || popup->PopupKey() != NameOf(type)) {
        made->Destroy();
        throw std::runtime_error(TemplateOf(type) + ": its root is no window of this name");
    }
    popupDic[popup->PopupKey()] = popup;
    NavigationHelper::Register(*made);
    return popup;
}

PopupModel* PopupManager::GetPopup(PopupType type) {
    // A window is built once; later calls return the same object with whatever state it has kept.
    return Instance->popupDic.contains(NameOf(type)) ? GetPopup(NameOf(type)) : Instance->Create(type);
}

PopupModel* PopupManager::GetPopup(std::string_view key) {
    const auto found = Instance->popupDic.find(key);
    if (found == Instance->popupDic.end()) throw std::out_of_range("no window " + std::string(key) + " has been made");
    return found->second;
}

void PopupManager::Open(PopupType type) try {
    // This comes before the notices, so a window that cannot be made throws before the bars hear
    // of an opening.
    PopupModel* popup = GetPopup(type);
    OnOpeningByType();
    Open(*popup);
    Analytics::lastWindow = lastOpenedPopupKey = NameOf(type);
    OnChanged();
} catch (...) {
    buttonLock = false;  // no opening animation will release it
    throw;
}

void PopupManager::Close(PopupType type) {
    if (Exists(type)) Close(*GetPopup(type));
}

// Asking can build the window, since GetPopup makes one that has a template but was not used
// before.
bool PopupManager::IsOpened(PopupType type) { return Exists(type) && GetPopup(type)->IsOpened(); }

// ---- The stack

void PopupManager::Open(PopupModel& popup) {
    PopupManager& stack = *Instance;
    // A window that is already open stays at its place in the stack, and its OnOpened does not run
    // again.
    if (std::ranges::count(stack.opened, &popup) > 0) return;
    OnOpening();
    SetShown(popup, true);
    stack.opened.push_back(&popup);
    SparePresses(0.5);
    // The new window is already counted in `opened` but not yet moved to the open root. That puts
    // the shade last now, and the window in front of it a line later.
    if (popup.backBlockEnabled) stack.BlockBelowNewTop();
    MoveBelow(stack.activatedPopupRoot, popup);
    popup.OnOpened();
}

void PopupManager::Close(PopupModel& popup) {
    // The window's own Close asks this too, but CloseAll and closing by type come straight here.
    if (popup.HeldByTutorial()) return;
    PopupManager& stack = *Instance;
    SetShown(popup, false);
    std::erase(stack.opened, &popup);
    MoveBelow(stack.inactivatedPopupRoot, popup);
    // The closed window must have left both `opened` and the open root by now, because the shade's
    // place is worked out from the two.
    stack.BlockBelowRemainingTop();
    popup.OnClosed();
    OnChanged();
    if (stack.opened.empty()) stack.TellEmptiedSoon();
}

void PopupManager::BlockBelowNewTop() {
    betweenBlocker->SetLast();
    betweenBlocker->SetActive(opened.size() > 1);
    backBlocker->SetActive(opened.size() == 1);
}

void PopupManager::BlockBelowRemainingTop() {
    // The top window is the last child, and the shade goes right before it. If closing leaves [A,
    // B, shade], the index is 3 - 2 = 1, which gives [A, shade, B].
    betweenBlocker->SetIndex(int(activatedPopupRoot->children.size()) - 2);
    betweenBlocker->SetActive(opened.size() > 1);
    // Unlike at an opening, nobody has asked yet whether the remaining window wants a shade.
    backBlocker->SetActive(opened.size() == 1 && opened.front()->backBlockEnabled);
}

void PopupManager::TellEmptiedSoon() {
    constexpr const char* kId = "Popup_CHECK_DELAY";
    // Several closings within the second share one timer, so the notice comes once.
    if (Tweens::Running(kId)) return;
    After(1, [] { OnEmptied(); }).Id(kId).For(this);
}

void PopupManager::CloseAll() {
    buttonLock = false;
    if (!Instance) return;
    // Close erases from `opened`, so the loop needs a copy. A window held by the tutorial stays
    // open.
    for (PopupModel* popup : std::vector(Instance->opened)) Close(*popup);
    OnChanged();
}

PopupModel* PopupManager::LastOpened() {
    return Instance && !Instance->opened.empty() ? Instance->opened.back() : nullptr;
}

bool PopupManager::TopPopupClose() {
    PopupModel* top = LastOpened();
    if (top) top->OnClickBackKey();
    return top;
}

bool PopupManager::Covers(const Node& control) {
    const PopupModel* top = LastOpened();
    // Without a shade the controls outside the window can still be pressed, so nothing is covered.
    if (!top || !(Instance->backBlocker->Active() || Instance->betweenBlocker->Active())) return false;
    const Node* above = &control;
    while (above && above != top->node) above = above->Parent();
    // The climb ended without meeting the top window, so the control lies outside it.
    return !above;
}

void PopupManager::SparePresses(double seconds) { Instance->sparedUntil = Clock::real + seconds; }

void PopupManager::OnClickBackBlocker() {
    if (Instance && Clock::real < Instance->sparedUntil) return;
    // MayClose has to be asked here, because the stack's own Close does not ask it.
    if (PopupModel* top = LastOpened(); top && top->closeByBackBlock && top->MayClose()) Close(*top);
}
