#include "ui/frame/BottomBar.h"

#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/StageType.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/TimingFormulas.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(BottomBar)

namespace {

constexpr PopupType kPopups[BottomBar::kTabs] = {PopupType::Shop, PopupType::MonsterCard, PopupType::Hero,
                                                 PopupType::Pet, PopupType::Dungeon};

eStageType StageType() { return ZTGame::ins ? ZTGame::ins->_stageType : eStageType::Wave; }

bool StageForbids(int tab) {
    return tab == BottomBar::kDungeon ? StageType() != eStageType::Wave : StageType() == eStageType::Master;
}

bool IsReached(int tab) {
    const Option& option = PlayerDataManager::GetOption();
    switch (tab) {
        case BottomBar::kShop:
            return option.shopOpened;
        case BottomBar::kMonsterCard:
            return option.monsterCardOpened;
        case BottomBar::kPet:
            return option.petOpened;
        default:
            return PlayerDataManager::GetLevel() >= BottomBar::UnlockLevel(tab);
    }
}

// Tells the player why. The windows of cards and pets open before their time, and say so themselves.
bool Refuses(int tab) {
    if (StageForbids(tab)) GameUIManager::ShowAlert(TextKey::kNotInADungeon);
    else if (IsReached(tab) || tab == BottomBar::kMonsterCard || tab == BottomBar::kPet) return false;
    else if (tab != BottomBar::kShop) GameUIManager::ShowUnlockLevelAlert(BottomBar::UnlockLevel(tab));
    else GameUIManager::ShowUnlockStageAlert(Utils::GetShopUnlockStage() + 1);
    return true;
}

bool RefusesAuto() {
    if (!BottomBar::IsAutoLocked()) return false;
    GameUIManager::ShowUnlockStageAlert(BottomBar::AutoUnlockStage());
    return true;
}

bool IsOpen(int tab) { return PopupManager::IsOpened(kPopups[tab]); }

bool AnyMustStay() {
    return std::ranges::any_of(kPopups, [](PopupType type) {
        return PopupManager::IsOpened(type) && !PopupManager::GetPopup(type)->MayClose();
    });
}

}  // namespace

int32_t BottomBar::AutoUnlockStage() { return SpecDataManager::GetOptionValue("AUTO_SKILL_UNLOCK_STAGE"); }
bool BottomBar::IsAutoLocked() { return int64_t(PlayerDataManager::GetBestStage()) < AutoUnlockStage(); }

int32_t BottomBar::UnlockLevel(int tab) {
    return SpecDataManager::GetOptionValue(tab == kHero ? "HERO_TAP_UNLOCK_LV" : "GOLD_DUNGEON_UNLOCK_LEVEL");
}

void BottomBar::Created() {
    ins = this;
    CvsInGame::tsSkillStoneDropPos = bottomTabImages.at(kHero)->node;
    for (int tab = 0; tab < kTabs; tab++) buttons.at(size_t(tab))->onClick += [tab] { OnClickBtn(tab); };
    closeButton->onClick += OnClickCloseButton;
    PlayerDataManager::OnTabOpened.Add(this, UpdateTabs);
    PopupManager::OnChanged.Add(this, UpdateView);
    WhenInitialized(this, [this] {
        UpdateTabs();
        if (txtAutoUnlock) txtAutoUnlock->text = Format("{0} STAGE", AutoUnlockStage());
    });
}

void BottomBar::UpdateTabs() {
    if (!ins) return;
    for (size_t tab = 0; tab < kTabs; tab++) {
        const bool unlocked = IsReached(int(tab)) && !StageForbids(int(tab));
        ins->bottomTabImages.at(tab)->look = unlocked ? Look::Normal : Look::Grey;
        ins->bottomLockerImages.at(tab)->SetActive(!unlocked);
        ins->bottomTabTexts.at(tab)->SetActive(unlocked);
    }
    CvsInGame::UpdateReinforceButton();
}

void BottomBar::OnClickBtn(int idx) {
    if (!ins || idx < 0 || idx >= kTabs || Refuses(idx) || PopupManager::buttonLock || AnyMustStay()) return;
    ins->idx = idx;
    PopupManager::buttonLock = !IsOpen(idx);
    if (PopupManager::buttonLock) PopupManager::Open(kPopups[idx]);
    else PopupManager::Close(kPopups[idx]);
    CloseOtherPanel(idx);
}

void BottomBar::OnClickCloseButton() {
    if (ins) OnClickBtn(ins->idx);
}

void BottomBar::CloseOtherPanel(int idx) {
    for (int tab = 0; tab < kTabs; tab++)
        if (tab != idx) PopupManager::Close(kPopups[tab]);
}

bool BottomBar::IsAnyPopupOpened() {
    return std::ranges::any_of(kPopups, [](PopupType type) { return PopupManager::IsOpened(type); });
}

void BottomBar::UpdateView() {
    if (!ins) return;
    for (int tab = 0; tab < kTabs; tab++) {
        Group* group = ins->canvasGroupList.at(size_t(tab));
        group->takesTouches = !IsOpen(tab);
        Tweens::KillAll(group->node);
        (group->takesTouches ? FadeTo(group, 1, 0.3) : FadeTo(group, 0, 0.13)).Real();
    }
    ins->MarkOpenTab();
}

void BottomBar::MarkOpenTab() {
    const bool wasShown = goBg2->ActiveSelf(), anyOpen = IsAnyPopupOpened();
    goBg1->SetActive(!anyOpen);
    goBg2->SetActive(anyOpen);
    if (tabBackdrop) tabBackdrop->SetActive(anyOpen);
    if (!anyOpen) return;

    // Other screens open these windows too, without a press.
    while (idx < 0 || !IsOpen(idx)) idx = (idx + 1) % kTabs;
    const double x = canvasGroupList.at(size_t(idx))->node->Bounds().Center().x - node->Bounds().Center().x;
    Tweens::KillMoves(goBg2);
    if (wasShown) MoveXTo(goBg2, x, 0.3).Real();
    else goBg2->position.x = x;
}

Routine BottomBar::RestoreAuto() {
    while (!ActionArcadeSystem::Initialized) co_await NextFrame;
    CvsInGame::_auto = PlayerPrefEx::getInt("AUTO_BUTTON") != 0;
    UpdateAuto();
}

void BottomBar::OnClickAuto() {
    if (RefusesAuto()) return;
    PlayerPrefEx::setInt("AUTO_BTN_NOTI", 1);
    ActionArcadeSystem::SetNotification(kAutoDot, false);
    CvsInGame::_auto = !CvsInGame::_auto || !TutorialManager::canStartDialogue;  // a lesson wants it on
    UpdateAuto();
    PlayerPrefEx::setInt("AUTO_BUTTON", CvsInGame::_auto);
    PlayerPrefEx::setInt("AutoButtonClicked", 1);
    GameUIManager::OnAutoButtonClicked();
}

void BottomBar::OnHoldAuto() {
    if (!TutorialManager::canStartDialogue) return OnClickAuto();  // its settings would take the lesson's place
    // Something may have come over the button while it was held.
    if (PopupManager::IsAnyOpened() || ActionArcadeSystem::IsInputLocked() || RefusesAuto()) return;
    ZTSound::PlaySound("sfx_popup");
    PopupManager::Open(PopupType::PopupAutoSetting);
}

void BottomBar::UpdateAuto() {
    if (!ins || !ins->goAutoActive) return;
    ins->goAutoActive->SetActive(CvsInGame::_auto && StageType() != eStageType::Master);
}
