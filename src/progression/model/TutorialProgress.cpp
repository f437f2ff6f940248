#include "progression/model/TutorialProgress.h"

#include <algorithm>

#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "equipment/model/EquipmentRecords.h"
#include "growth/model/MasteryRecords.h"
#include "growth/model/TitleRecords.h"
#include "growth/model/TrainingRecords.h"
#include "skills/model/SkillRecords.h"

using Player = PlayerDataManager;

bool Dialogue::IsLearned(int step) {
    switch (step) {
        case kTraining:
            return Player::GetReinforceDataSet().attack_damage.GetLevelInt() > 0;
        case kSkills:
            return std::ranges::any_of(Player::GetSkillDataSet().activeSkillList,
                                       [](const Skill& skill) { return skill.level > 1; });
        case kForge:
            return std::ranges::any_of(Player::GetEquipmentInventory().itemList,
                                       [](const auto& piece) { return piece->level > 1; });
        case kDungeons:
            return std::ranges::any_of(Player::GetGamePlayData().dungeonInfos,
                                       [](const DungeonInfo& dungeon) { return dungeon.clearDiff > 0; });
        case TutorialProgress::kShopStep:
            return Player::CheckDialogueHistory(step);
        case kCards:
            return !Player::GetMonsterCards().empty();
        case kTeam:
            return !Player::GetCurrentEquippedPetDatas().empty();
        case kDeck:
            return !Player::GetCurrentEquippedMonsterCardDatas().empty();
        case kFirstTitle:
            return bool(Player::GetTitleDataSet().GetEquippedTitleData());
        case kMastery:
            return std::ranges::any_of(Player::GetMasteryDataSet()._marsteryData,
                                       [](const MasteryData& mastery) { return mastery.lv > 0; });
        case kBeaten:  // a rebirth is what helps now
            return Player::GetReturningCount() > 0 || Player::CheckDialogueHistory(kRebirth);
        default:
            return false;
    }
}
