#include "Diary.h"

#include <iostream>

#include "Guide.h"
#include "core/NumberText.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/model/DungeonEntry.h"
#include "equipment/model/Bag.h"
#include "growth/model/Clovers.h"
#include "growth/model/RelicRules.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/WorldMap.h"
#include "rules/Bonus.h"
#include "rules/HeroStatSystem.h"
#include "rules/MonsterFormulas.h"
#include "rules/RewardFormulas.h"
#include "rules/TimingFormulas.h"
#include "skills/model/SkillRecords.h"

namespace {

using Player = PlayerDataManager;

int BestGrade(const EquipmentInventory& gear) {
    int best = 0;
    for (const auto& piece : gear.itemList) best = std::max(best, piece->grade);
    return best;
}

std::vector<std::string> Attainments() {
    const KZ::PlayerData& record = Player::GetPlayerData();
    const auto reached = [](const char* option) {
        return Player::GetBestStage() >= SpecDataManager::GetStageOption(option);
    };
    const std::pair<const char*, bool> features[] = {
        {"training", record.option.reinforceOpened},
        {"skill levels", reached("HERO_SKILL_TAB_UNLOCK_STAGE")},
        {"gold dungeon", Dungeons::IsUnlocked(eDungeon::Gold)},
        {"gem dungeon", Dungeons::IsUnlocked(eDungeon::Stone)},
        {"scroll dungeon", Dungeons::IsUnlocked(eDungeon::Scroll)},
        {"equipment dungeon", Dungeons::IsUnlocked(eDungeon::Equipment)},
        {"shop", record.option.shopOpened},
        {"clovers", Clovers::IsUnlocked()},
        {"first rebirth", record.returnCnt > 0},
        {"pets", record.option.petOpened},
        {"expeditions", record.option.petQuestOpened()},
        {"stage pass", reached("STAGE_PASS_ENABLE_MIN_STAGE")},
        {"season pass", reached("SEASONPASS_OPEN_STAGE")},
        {"quests", record.option.questOpened},
        {"cards", record.option.monsterCardOpened},
        {"season event", reached("EVENT_SPRING_UNLOCK_STAGE")},
        {"biweekly event", reached("BIWEEKLY_EVENT_UNLOCK_STAGE")},
        {"master dungeon", reached("UNLOCK_DUNGEON_MASTER_STAGE")},
        {"last relic tier", record.relicsDataSet.relicGrade == RelicRules::MAX_GRADE},
        {"lasting training", RelicRules::IsRelicReinforceAvailable()},
        {"first SSS", Equipment::HasSSSEquipment()},
        {"top level", Player::GetLevel() >= SpecDataManager::GetOptionValue("MAX_HERO_LEVEL")},
    };
    std::vector<std::string> all;
    for (const auto& [name, attained] : features)
        if (attained) all.emplace_back(name);
    all.push_back(Format("mission {0}", Player::GetCurrentMission().step));
    const WorldMap map;
    const int land = map.IndexOf(Player::GetBestStage());
    all.push_back(Format("guardian {0}", map.areas.at(size_t(land)).from));  // the last one who is behind the hero
    all.push_back(Format("relic {0}", record.relicsDataSet.GetRelicCnt()));
    all.push_back(Format("pet {0}", record.gamePlayData.petAcquisitionHistory.size()));
    all.push_back(Format("gear of grade {0}", BestGrade(record.equipmentInventory)));
    for (const Skill& skill : record.skillDataSet.activeSkillList) {
        if (skill.level > 0) all.push_back(Format("skill {0}", skill.id));
        for (const Rune& rune : skill.runes)
            if (!rune.Locked()) all.push_back(Format("rune {0}", rune.id));
    }
    return all;
}

// What the longest idle reward brings, at the best stage.
int64_t GoldOfANight() {
    const uint64_t best = Player::GetBestStage();
    const auto stages = int32_t(OfflineRewardSystem::kLongestSeconds / Utils::GetOfflineStageSec());
    return stages * int64_t(Utils::GetStageGold(Utils::GetWaveMonsterCnt(best), best));
}

// Of the last level, to which five days of keys lead any hero.
int64_t GoldOfASweep() {
    const int last = Dungeons::GetDungeonMaxLevel(eDungeon::Gold) - 1;
    return int64_t(Utils::GetDungeonGold(uint64_t(Utils::GetGoldDungeonReward(last))));
}

int32_t SecondsPlayed() { return Player::GetGamePlayData().playtime; }

}  // namespace

void Diary::NoteNews() {
    for (const std::string& attainment : Attainments())
        if (known.insert(attainment).second && begun)
            std::cout << "news " << SecondsPlayed() << ' ' << attainment << std::endl;
    begun = true;
}

void Diary::NoteState() {
    KZ::PlayerData& record = Player::GetPlayerData();
    const EquipmentItem& weapon = *(Player::Weapon1() ? Player::Weapon1() : Player::Weapon2());
    const std::pair<const char*, int64_t> figures[] = {
        {"stage", Player::GetBestStage()},
        {"level", Player::GetLevel()},
        {"power", HeroStatSystem::Instance->GetHeroForce()},
        {"rebirths", record.returnCnt},
        {"mission", Player::GetCurrentMission().step},
        {"defeats", record.gamePlayData.wavefailCount},
        {"relics", record.relicsDataSet.GetRelicCnt()},
        {"relicLevels", RelicRules::TotalLevel()},
        {"skill", Player::GetActiveSkillList(weapon.weaponClass).front()->level},
        {"weaponGrade", weapon.grade + weapon.star},
        {"weaponLevel", weapon.level},
        {"trained", record.reinforceDataSet.attack_damage.Value()},
        {"attack", Bonus::Cached().attack_damage},
        {"attackPercent", std::lround(100 * Bonus::Cached().attack_damage_per)},
        {"health", std::llround(double(Bonus::Cached().hp) * (1 + Bonus::Cached().hp_per))},
        {"defence", std::llround(double(Bonus::Cached().defense) * (1 + Bonus::Cached().defense_per))},
        {"floor", record.enhanceStage + 1},
        {"night", GoldOfANight()},
        {"sweep", GoldOfASweep()},
        {"gemsEarned", record.gamePlayData.accumulativeGem},
        {"pieces", record.equipmentInventory.itemList.size()},
        {"pets", record.petDataSet.petList.size()},
        {"cards", record.monsterCardDataSet.monsterCardList.size()},
        {"vip", Player::GetVipLevel() + 1},
    };
    std::cout << "state " << SecondsPlayed();
    for (const auto& [name, figure] : figures) std::cout << ' ' << name << '=' << figure;
    std::cout << std::endl;
}

void Diary::NoteSent(uint64_t neededPower) {
    std::cout << "sent " << SecondsPlayed() << " power=" << HeroStatSystem::Instance->GetHeroForce()
              << " needed=" << neededPower << std::endl;
}

void Diary::NoteFight(uint64_t stage, double seconds, bool won) {
    std::cout << "fight " << SecondsPlayed() << " stage=" << stage << " tenths=" << std::lround(10 * seconds)
              << " won=" << won << std::endl;
}
