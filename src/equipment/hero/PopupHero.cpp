#include "equipment/hero/PopupHero.h"

#include "data/GameHost.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "equipment/hero/HeroStatus.h"
#include "equipment/model/Wearing.h"
#include "growth/mastery/MasterySettings.h"
#include "growth/model/Costumes.h"
#include "growth/model/RelicRules.h"
#include "growth/relics/PopupRelic.h"
#include "growth/skins/PopupSkin.h"
#include "skills/model/SkillGrowth.h"
#include "skills/screens/SkillSettings.h"
#include "stage/hud/CvsInGame.h"
#include "ui/frame/GameUIManager.h"
#include "ui/widgets/PowerTextUI.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupHero)

void PopupHero::Created() {
    selectGroup->IsLocked = [](int tab) { return IsLocked(Tab(tab)); };
    selectGroup->OnSelectLocked += [](int tab) { OnSelectLocked(Tab(tab)); };
    selectGroup->OnEventChangeIndex += [this] { OnSelectGroupChanged(); };
    presetGroup->OnEventChangeIndex += [this] { OnClickChangePreset(presetGroup->CurrentSelectedTabIndex); };
    EquipmentInventory::OnUpdateEquipInfo.Add(this, [this](const auto&) { dispatchFirstEquipEvent = true; });
}

void PopupHero::OnOpened() {
    PowerTextUI::UpdateLatestHeroForce();
    PopupModel::OnOpened();
    selectGroup->ForceMove(int(Tab::Equipment));
}

void PopupHero::OnClosed() {
    PopupModel::OnClosed();
    ShowPanel(-1);  // only the window's canvas is switched off, which would leave the tab at work
    if (std::exchange(dispatchFirstEquipEvent, false)) Equipment::CheckEquippedHistory();
    PlayerDataManager::saveCalled = true;
}

void PopupHero::OnClickChangePreset(int presetId) {
    if (CvsInGame::ins) CvsInGame::ResetInput();
    Equipment::SwitchPreset(presetId);
    UpdateView();
    PowerTextUI::UpdateLatestHeroForce();  // a switch is no gain
    if (CvsInGame::ins) CvsInGame::ResetInput();
}

// ---- The tabs

bool PopupHero::IsLocked(Tab tab) {
    if (tab == Tab::Skill) return PlayerDataManager::GetGamePlayData().maxReachedStage < SkillGrowth::UnlockStage();
    if (tab == Tab::Relic) return !RelicRules::IsUnlocked();
    return tab == Tab::Skin && PlayerDataManager::GetLevel() < Costumes::UnlockLevel();
}

void PopupHero::OnSelectLocked(Tab tab) {
    if (tab == Tab::Relic) GameUIManager::ShowAlert("ui_tab_locked_relic");
    else if (tab == Tab::Skill) GameUIManager::ShowUnlockStageAlert(SkillGrowth::UnlockStage());
    else GameUIManager::ShowUnlockLevelAlert(Costumes::UnlockLevel());
}

PopupHero::Tab PopupHero::SelectedTab() const { return Tab(selectGroup->CurrentSelectedTabIndex); }

void PopupHero::SetPage(Tab tab) { selectGroup->OnPressTabButton(int(tab)); }

void PopupHero::OnSelectGroupChanged() {
    ShowPanel(int(SelectedTab()) - 1);
    UpdateView();
}

void PopupHero::ShowPanel(int index) {
    ShowOnly({heroStatus->node, skillSettings->node, masterySettings->node, relicSettings->node, skinSettings->node},
             index);
}

void PopupHero::UpdateView() {
    switch (SelectedTab()) {
        case Tab::Equipment:
            heroStatus->UpdateView();
            presetGroup->CurrentSelectedTabIndex = PlayerDataManager::GetSelectedPresetId();
            break;
        case Tab::Skill:
            skillSettings->UpdateView();
            break;
        case Tab::Mastery:
            break;
        case Tab::Relic:
            relicSettings->UpdateView();
            break;
        case Tab::Skin:
            skinSettings->UpdateView();
            GameHost::SetNotification(Costumes::kRedDot, false);
            break;
    }
    for (int tab = 1; Node * button : selectGroup->selectButtonRects)
        button->Find("lock")->SetActive(IsLocked(Tab(tab++)));
}

Navigation* PopupHero::GetSkillSlot(int skillId) { return skillSettings->GetSkillSlot(skillId); }
void PopupHero::CostumeTabMove(const SkinSpecData& costume) { skinSettings->CostumeTabMove(costume); }
