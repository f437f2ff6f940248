/*
 * Works out the running season from the calendar and brings points to the pass, from deeds and
 * from its purchase. Both ways first call SeasonEndCheck, so that the points go to the record of
 * the present season, and then leave the levelling to AddCnt. The lookup of a step's row also
 * lives here, and it can correct the record.
 */
#include "shop/model/SeasonPass.h"

#include "analytics/NewAppEvent.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "data/spec/SpecDataManager.h"
#include "data/spec/SpecLookups.h"
#include "shop/model/SeasonPassRules.h"

using SeasonPassRules::kGemsPerGain, SeasonPassRules::kPointsOfPurchase;

int32_t Utils::NowSeason() {
    const int32_t start = SpecDataManager::GetOptionValue("SEASON_START_DATE_YYYYMMDD");
    const DateTime now = Timer::Time();
    // The day is ignored. With a start of 20240315, February 2025 gives 12 + 2 - 3 + 1 = 12, and
    // February 2024 gives 0.
    return (now.Year() - start / 10000) * 12 + now.Month() - start / 100 % 100 + 1;
}

DateTime Utils::SeasonEndTime() {
    const DateTime now = Timer::Time();
    // Counting from the first avoids adding a month to a day like the 31st: 10 February becomes 1
    // February, 1 March, then the last of February.
    return DateTime(now.Year(), now.Month(), 1, 23, 59, 59).AddMonths(1).AddDays(-1);
}

void Utils::AddSeasonPoint(eSeasonQuestType type, int32_t questValue, int32_t dungeonType) {
    if (NowSeason() < 1 || size_t(type) >= SEASON_PASS_QUEST_POINT.size()) return;
    SeasonPassRules::SeasonEndCheck();  // an idle game runs on over the end of a month
    SeasonPassInfo& pass = PlayerDataManager::GetSeasonPassInfo();
    int32_t gains = type == eSeasonQuestType::Dungeon ? 1 : questValue;
    if (type == eSeasonQuestType::Gem) {
        // For 130 gems this leaves a rest of 30 and counts 2 gains. The former rest is replaced,
        // not added.
        pass._useGemCnt = questValue % kGemsPerGain;
        gains = questValue / kGemsPerGain;
    }
    pass.AddCnt(SEASON_PASS_QUEST_POINT[size_t(type)] * gains, int32_t(type), questValue, dungeonType);
}

void Utils::GrantSeasonPass() {
    SeasonPassRules::SeasonEndCheck();  // or the purchase would go to a season that is over
    SeasonPassInfo& pass = PlayerDataManager::GetSeasonPassInfo();
    pass._obscuredPayed = 1;
    pass.AddCnt(kPointsOfPurchase, int32_t(eSeasonQuestType::SeasonBuy), 1, 0);
    // Payment alone can make cells of reached steps claimable, even if the points complete no
    // further step.
    SeasonPassInfo::CheckNoti();
    GameHost::ForceSaveUserData();
    SeasonPassRules::OnSeasonPassBuy();
}

void Utils::BuySeasonPass() {
    GrantSeasonPass();
    NewAppEvent::SeasonPassPurchased(PlayerDataManager::GetSeasonPassInfo()._obscuredStep);
}

const SeasonPassSpecData* SpecDataManager::GetSeasonPassSpecData(int32_t id) {
    SeasonPassInfo& pass = PlayerDataManager::GetSeasonPassInfo();
    if (pass._lastSeason == 0 && Utils::NowSeason() >= 1) pass.ResetSeason(Utils::NowSeason());
    const auto& steps = lookups.seasonPass;
    // An id past the end has the table rebuilt once. If it is still too high, say 35 with 30 rows,
    // the record is set back to 30 and the last row is returned.
    if (id >= std::ssize(steps)) ResetSeasonPassSpecData();
    if (id < 0 || steps.empty()) return nullptr;
    if (id < std::ssize(steps)) return steps[size_t(id)];
    pass._obscuredStep = int32_t(steps.size());
    return steps.back();
}
