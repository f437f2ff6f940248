/*
 * Changes skins, relics, skills, weapon proficiency, clovers and titles from the debug console.
 * Much of it writes straight into the player's record, so several rows are wrapped in Tells, which
 * has the hero's stats worked out again afterwards. Level changes are kept within bounds by Moved,
 * and clover experience is capped before it is added. NextTitle instead grants through
 * TitleSystem, one step of a weapon's dungeon per press.
 */
#include "data/GameSession.h"
#include "debug/entries/Entries.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/RelicRules.h"
#include "growth/model/SkinStatSystem.h"
#include "growth/model/TitleSystem.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/HeroStatSystem.h"

namespace Debug {
namespace {

// A cheat changes the record past the rules, which would tell the hero's stats.
Action Tells(void (*change)()) {
    // The change runs first, so that UpdateSystem reads the new record. While no stat system
    // exists the record is changed all the same. Since change is a plain function pointer, only
    // functions without arguments and lambdas without captures fit.
    return [change] {
        change();
        if (HeroStatSystem::Instance) HeroStatSystem::Instance->UpdateSystem();
    };
}

void GetAllSKin() {
    for (const SkinSpecData& skin : SpecDataManager::GetAllSkins())
        Player().skinDataSet.AddSkin(skin.id, skin.group, kCheat);
}

void ResetSkin() {
    Player().skinDataSet._skinDataList.clear();
    // Runs on the emptied list, so no earlier skin is left when the set is built again.
    Player().skinDataSet.Init();
}

void AllRelics() {
    constexpr int kTopTier = 5;
    // Set before the relics are created, so that the record already stands at the top tier by
    // then.
    Player().relicsDataSet.relicGrade = kTopTier;
    Player().relicsDataSet.CreateAllRelics();
}

void WeaponProficiencyMaxLevelUp() {
    // Goes through the ordinary call once per kill, 50,000 times, instead of writing a level.
    for (int kill = 0; kill < 50'000; kill++) PlayerDataManager::AddWeaponProficiency();
}

void AddAllSkillLevel() {
    const int32_t most = Skill::MaxLevel();
    for (Skill& skill : Player().skillDataSet.activeSkillList) {
        // The typed amount may be negative. If the top were 100, level 98 plus 5 would stop at
        // 100, and level 3 minus 10 would stop at 1.
        skill.level = Moved(skill.level, values.WantAddSkillLevel, 1, most);
        // Stops at the shorter of the two lists, so neither is read past its end. A jump may pass
        // several unlock levels at once, so each slot is tested. Lowering a level does not lock a
        // rune again.
        for (size_t i = 0; i < std::min(skill.runes.size(), Rune::UnlockLevels.size()); i++)
            if (skill.level >= Rune::UnlockLevels[i] && skill.runes[i].Locked()) skill.runes[i].UnLock();
    }
}

void AddWeaponLevel() {
    const int32_t most = WeaponProficiency::MaxLevel();
    for (WeaponProficiency& weapon : Player().skillDataSet.weaponProficiencies)
        weapon.level = Moved(weapon.level, values.WantAddWeaponLevel, 1, most);
}

void CloverDataReset() {
    for (int32_t slot = 0; slot < int32_t(Clover::kSlots); slot++) Player().clover.ResetData(slot);
}

void CloverAddExp(int32_t exp) {
    // Adds no more than the room left below INT32_MAX, so repeated presses cannot overflow. At
    // 2,147,000,000 only 483,647 of the 10,000,000 would go in.
    for (int32_t slot = 0; slot < int32_t(Clover::kSlots); slot++)
        Player().clover.AddExp(slot, std::min(exp, INT32_MAX - Player().clover.GetExp(slot)));
}

// The staff's dungeon keeps its progress.
void TitleReset() {
    PlayerDataManager::RemoveDialogueHistory(Dialogue::kFirstTitle);
    Player().titleDataSet._equippedItemId = 0;
    Player().titleDataSet._titleDatas.clear();
    // Assigns through the returned reference, so the stored dungeon itself is replaced by a fresh
    // one for the same weapon.
    for (const eWeaponClass weapon : {eWeaponClass::Greatsword, eWeaponClass::Bow, eWeaponClass::Dagger})
        Player().masterDungeonDataSet.GetDungeonDataByWeaponClass(int(weapon)) = MasterDungeonData(int(weapon));
}

void NextTitle(eWeaponClass weapon) {
    // Looks the dungeon up at each use, so no reference is held across TryAddTitle. The auto&
    // return type makes the increment below reach the record, not a copy.
    const auto dungeon = [=]() -> auto& {
        return Player().masterDungeonDataSet.GetDungeonDataByWeaponClass(int(weapon));
    };
    // A cleared level of 4 looks for the title of level 5. Past the last title there is no row,
    // and the press does nothing.
    const auto* title = SpecDataManager::GetTitleSpecDataByWeaponAndLevel(int(weapon), dungeon().clearedLevel + 1);
    if (!title) return;
    GameSession::_sellectedMasterDungeonTitleSpec = title;
    TitleSystem::TryAddTitle(title->id);
    // Raised last, so the next press asks for the following title.
    dungeon().clearedLevel++;
}

}  // namespace

Entries GrowthEntries() {
    using enum eWeaponClass;
    return {
        {"SetSkinSkillValue", "SkinSkill", [] { SkinStatSystem::skinSkillDic[values.skinID] = values.skinValue; }},
        {"GetAllSKin", "SKin", GetAllSKin},
        {"ResetSkin", "SKin", Tells(ResetSkin)},
        {"AllRelics", "Relics", Tells(AllRelics)},
        {"AllRelicsMaxLv", "Relics", Tells([] { Player().relicsDataSet.MaxLevelUp(); })},
        {"ResetRelicLevels", "Relics", RelicRules::ResetLevel},
        {"AllRemoveRelics", "Relics", Tells([] { Player().relicsDataSet.ResetData(); })},
        {"WeaponProficiencyMaxLevelUp", "WeaponProficiencyMaxLevelUp", WeaponProficiencyMaxLevelUp},
        {"AllSkillMaxLevel", "AllSkillMaxLevel", [] { Player().skillDataSet.SkillMaxLevelUp(); }},
        {"AddAllSkillLevel", "AllSkillMaxLevel", AddAllSkillLevel},
        {"AddWeaponLevel", "WeaponLevel", Tells(AddWeaponLevel)},
        {"CloverDataReset", "Clover", CloverDataReset},
        {"CloverAddExp", "Clover", With(CloverAddExp, 100'000)},
        {"CloverAddManyExp", "Clover", With(CloverAddExp, 10'000'000)},
        {"OpenTitlePopup", "temp", Opens(PopupType::Title)},
        {"TitleTutorial", "temp", [] { TutorialManager::StartDialogue(Dialogue::kFirstTitle); }, "칭호튜토리얼"},
        {"TitleStatDebug", "temp", Nothing, "칭호스텟_디버그"},
        {"TitleReset", "temp", TitleReset, "칭호리셋"},
        {"TitleTestGreatswordNextStep", "temp", With(NextTitle, Greatsword), "칭호_획득_테스트_대검다음단계"},
        {"TitleTestBowNextStep", "temp", With(NextTitle, Bow), "칭호_획득_테스트_활다음단계"},
        {"TitleTestDaggerNextStep", "temp", With(NextTitle, Dagger), "칭호_획득_테스트_단검다음단계"},
        {"TitleTestStaffNextStep", "temp", With(NextTitle, Staff), "칭호_획득_테스트_팡이다음단계"},
    };
}

}  // namespace Debug
