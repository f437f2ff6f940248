/*
 * Leads from a weapon class on the card to a fight with its master. The card passes the class to
 * the panel, which asks MasterTrial for the next level and builds both the ladder and the details
 * from the title specs. Closing the preset window refreshes the panel, because readiness and power
 * may have changed there. Entering first has to pass the stage check and MasterTrial::Choose.
 */
#include "dungeons/screens/CellDungeonMaster.h"

#include "core/NumberText.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/master/MasterDungeon.h"
#include "dungeons/model/DungeonRecords.h"
#include "dungeons/model/MasterTrial.h"
#include "dungeons/screens/PopupDungeon.h"
#include "dungeons/screens/StartDungeon.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Template.h"
#include "equipment/presets/PopupDungeonPreset.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/TitleRecords.h"
#include "rules/HeroStatSystem.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(CellDungeonMaster)
COMPONENT(CellFloorMaster)
COMPONENT(PopupMasterDetail)

static std::string BuffOf(const TitleSpecData& title) {
    std::string text;
    // Empty descriptions are skipped, and the break goes in front of each kept line but the first:
    // "A", "", "B" becomes A and B on two lines, with no gap.
    for (const std::string& line : TitleData(title.id).StatDescriptions())
        if (!line.empty()) text += (text.empty() ? "" : "\n") + line;
    return text;
}

// ---- The card

void CellDungeonMaster::Created() {
    // The classes are numbered from 1 in the order of the buttons, so that order must match
    // eWeaponClass. Each handler captures its own number before the counter moves on.
    for (int weaponClass = 1; Button * button : classButtons)
        button->onClick += [chosen = weaponClass++] { OnClickDungeon(chosen); };
}

void CellDungeonMaster::Shown() {
    const bool unlocked = MasterTrial::IsUnlocked();
    picture->look = unlocked ? Look::Normal : Look::Grey;
    // A locked button is only styled as such; it still takes the click, and OnClickDungeon answers
    // with the unlock condition.
    for (Button* button : classButtons) button->style = unlocked ? "normal" : "unaffordable";
    goLock->SetActive(!unlocked);
    lockText->text = Format(ToLocalizedString("dungeon_master_unlock_condition"), MasterTrial::UnlockStage());
}

void CellDungeonMaster::OnClickDungeon(int weaponClass) {
    // This is a public static entry, so it checks the lock itself and does not rely on how the
    // card looks.
    if (!MasterTrial::IsUnlocked())
        return Announce::Alert(Format(ToLocalizedString("alert_unlock_stage"), MasterTrial::UnlockStage()), false);
    PopupManager::GetPopup<PopupDungeon>(PopupType::Dungeon)->MasterPanel().Initialize(eWeaponClass(weaponClass));
}

// ---- The ladder

void CellFloorMaster::Initialize(const TitleSpecData& title, bool isNext) {
    titleText->text = TitleData(title.id).Name();
    buffText->text = BuffOf(title);
    badge->sprite = GameResourceManager::GetTitleIconSprite(title.id);
    selectIcon->SetActive(isNext);
    locker->SetActive(!isNext);
    // Set replaces the handler where += would add another, so a cell can be initialized again
    // without repeating its alert.
    button->onClick.Set([isNext] {
        if (!isNext) Announce::Alert("dungeon_master_alert_need_clear");
    });
}

void PopupMasterDetail::Created() {
    readyButton->onClick += [this] { OnReadyButtonClick(); };
    enterButton->onClick += [this] { EnterDungeon(); };
}

void PopupMasterDetail::Initialize(eWeaponClass weaponType) {
    _weaponType = weaponType;
    node->SetActive(true);
    RefreshUI();
}

void PopupMasterDetail::RefreshUI() {
    // Two separate states: ready decides which button stands out, allClear whether there is
    // anything left to enter.
    const bool ready = MasterTrial::IsPrsetReady(_weaponType), allClear = MasterTrial::IsAllclear(_weaponType);
    InitializeCellFloors();
    // Where the specs hold no title for the level, the details are left as they are.
    if (const auto* title =
            SpecDataManager::GetTitleSpecDataByWeaponAndLevel(int(_weaponType), MasterTrial::NextLevel(_weaponType)))
        SetDetailUI(*title);
    allClearText->SetActive(allClear);
    enterButton->node->SetActive(!allClear);
    // Until the preset is ready the entry looks off and the ready button is highlighted;
    // afterwards the emphasis changes over.
    enterButton->style = ready ? "primary" : "unaffordable";
    readyButton->style = ready ? "normal" : "good";
}

// The highest level comes first, so the one to play is at the foot.
void PopupMasterDetail::InitializeCellFloors() {
    const int next = MasterTrial::NextLevel(_weaponType);
    std::vector<const TitleSpecData*> titles;
    // With level 3 next, the cells run from kLevels down to 3 and the cleared levels 1 and 2 are
    // left out. Once all is cleared the list stays empty.
    for (int level = MasterDungeonData::kLevels; level >= next && !MasterTrial::IsAllclear(_weaponType); level--)
        if (const auto* title = SpecDataManager::GetTitleSpecDataByWeaponAndLevel(int(_weaponType), level))
            titles.push_back(title);
    BindCells(floors, titles, [next](CellFloorMaster& cell, const TitleSpecData* title) {
        cell.Initialize(*title, title->dungeon_level == next);
    });
    // The new cells must have their sizes before the ladder is scrolled, or it would move by the
    // old layout.
    LayoutNow(*node);
    ladder->SetPosition({0, 0}, 0.5);
}

void PopupMasterDetail::SetDetailUI(const TitleSpecData& title) {
    const std::string weapon = ToLocalizedString(Format("weapon_{0}", title.weapon_class));
    dungeonName->text = Format(ToLocalizedString("dungeon_master_dungeon_name"), weapon);
    bossName->text = ToLocalizedString(Format("master_name_{0}", title.weapon_class));
    levelText->text = "Step " + NumberText(title.dungeon_level);
    titleName->text = TitleData(title.id).Name();
    titleBuff->text = BuffOf(title);
    titleIcon->sprite = GameResourceManager::GetTitleIconSprite(title.id);
    // Weapon classes count from 1 and the images from 0, so class 1 shows image 0.
    ShowOnly(bossImages, title.weapon_class - 1);
    ShowOnly(skillIcons, title.weapon_class - 1);

    const int64_t power = HeroStatSystem::Instance->GetHeroForce();
    powerName->text = Format(ToLocalizedString("dungeon_master_need_weapon_power"), weapon);
    powerValue->text = NumberText(title.recommended_hero_power, "#,##0");
    powerValue->color = title.recommended_hero_power < power ? enoughColor : weakColor;
    powerAlert->SetActive(power < title.recommended_hero_power);

    // A mean level equal to the recommended one is enough: only a lower one brings the alert.
    const bool unskilled = MasterTrial::GetPlayerMeanSkillLevel(_weaponType) < title.recommended_skill_level;
    skillValue->text = NumberText(title.recommended_skill_level);
    skillValue->color = unskilled ? weakColor : enoughColor;
    skillAlert->SetActive(unskilled);
}

void PopupMasterDetail::OnReadyButtonClick() {
    auto* preset = PopupManager::GetPopup<PopupDungeonPreset>(PopupType::DungeonPreset);
    preset->SetWeaponClass(_weaponType);
    PopupManager::Open(PopupType::DungeonPreset);
    // The preset window is shared and outlives a click, so the earlier listener goes first;
    // otherwise each click would add one more refresh.
    preset->OnPopupClosed.Remove(this);
    preset->OnPopupClosed.Add(this, [this] {
        // This panel may have been hidden by the time the preset window closes.
        if (node->Active()) RefreshUI();
    });
}

void PopupMasterDetail::EnterDungeon() {
    // The order matters: Choose is not called while the stage is busy, and a refusal by either
    // leaves the panel open.
    if (!CheckStageIsFree() || !MasterTrial::Choose(_weaponType)) return;
    node->SetActive(false);
    MasterDungeon::OnEnterMasterDungeon();
    // Master levels count from 1 and dungeon entries from 0, so level 3 is started as 2.
    StartDungeon({eDungeon::Master, MasterTrial::NextLevel(_weaponType) - 1});
}
