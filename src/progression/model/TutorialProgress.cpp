#include "progression/model/TutorialProgress.h"

#include <algorithm>

#include "core/PlayerPrefEx.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/Wearing.h"
#include "growth/model/MasteryRecords.h"
#include "growth/model/RelicRecords.h"
#include "growth/model/TitleRecords.h"
#include "growth/model/TrainingRecords.h"
#include "pets/model/CageOpening.h"
#include "pets/model/PetRecords.h"
#include "progression/model/Rebirth.h"
#include "skills/model/SkillRecords.h"

using Player = PlayerDataManager;

static bool HasUntouchedStarterCage() {
    return std::ranges::any_of(Player::GetAllPetBoxes(),
                               [](const auto& cage) { return cage->id == kStarterCageId && cage->slotIndex == 0; });
}

// Whoever trains now and then has gold for a few levels of his dearest stat, and whoever waits to be told, for forty.
static bool HoardsGold() {
    constexpr uint64_t kLevels = 20;
    return std::ranges::all_of(Player::GetReinforceDataSet().Trained(), [](const ReinforceData* stat) {
        return Player::GetCurrency(CurrencyType::GOLD) >= kLevels * stat->GetLevelUpCost(CurrencyType::GOLD);
    });
}

bool Dialogue::IsLearned(int step) {
    switch (step) {
        case kTraining:  // which a rebirth takes away
            return Player::GetReinforceDataSet().attack_damage.GetLevelInt() > 0 || Player::GetReturningCount() > 0;
        case kSkills:
            return std::ranges::any_of(Player::GetSkillDataSet().activeSkillList,
                                       [](const Skill& skill) { return skill.level > 1; });
        case kForge:
            return std::ranges::any_of(Player::GetEquipmentInventory().itemList,
                                       [](const auto& piece) { return piece->level > 1; });
        case kDungeons:
            return std::ranges::any_of(Player::GetGamePlayData().dungeonInfos,
                                       [](const DungeonInfo& dungeon) { return dungeon.clearDiff > 0; });
        case kBow:  // he may wear a better one than the lesson would have him equip, or have tired of bows
            return Equipment::WornWeapon(eWeaponClass::Bow) ||
                   Player::GetWeaponProficiency(eWeaponClass::Bow).level > 1;
        case kRebirth:
            return Player::GetReturningCount() > 0;
        case kRelics:
            return std::ranges::any_of(Player::GetRelicsDataSet().relicDatas,
                                       [](const auto& relic) { return relic->level > 1; });
        case kPets:
            return Player::GetOption().petOpened && !HasUntouchedStarterCage();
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
        case kAuto:
            return PlayerPrefEx::getInt("AutoButtonClicked") == 1;
        case kBeaten:
            if (Player::GetReturningCount() > 0) return !HoardsGold();  // by now he knows his bag
            // Once the first rebirth is known, it helps him more.
            return Rebirth::IsKnown() || Rebirth::IsLessonDue() || !(HoardsGold() || Equipment::AutoEqCheck());
        default:
            return false;
    }
}
