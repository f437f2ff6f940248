#include "rules/SavedTimes.h"

#include <algorithm>

#include "core/Timer.h"
#include "data/player/PlayerData.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/PetSpecs.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/QuestSystem.h"
#include "progression/model/Rebirth.h"
#include "shop/model/ShopSpecs.h"

namespace {

void LimitWait(std::string& due, double interval) { SavedTimes::Limit(due, Timer::Time().AddSeconds(interval)); }
void LimitOption(std::string& due, const char* interval) { LimitWait(due, SpecDataManager::GetOptionValue(interval)); }
void LimitStart(std::string& start) { LimitWait(start, 0); }
void LimitDay(std::string& end) { SavedTimes::Limit(end, Timer::Time().Date().AddDays(1)); }

void LimitShop(ShopProduct& shop) {
    LimitOption(shop._randPackEndTime, "SHOP_PACK_TIMER");
    const auto& products = SpecDataManager::GetShoptSpecDatas();
    const auto longest = std::ranges::max_element(products, {}, &ShopSpecData::ad_timer);
    if (longest == products.end()) return;
    for (std::string* due : {&shop._adEqEndTime, &shop._adGemEndTime, &shop._adEventSpringEndTime})
        LimitWait(*due, longest->ad_timer);
}

void LimitPets(KZ::PlayerData& record) {
    for (const auto& cage : record.petDataSet.petBoxList) {
        if (const CageSpecData* row = cage->CageSpec()) LimitWait(cage->targetDateTimeString, row->GetTime());
        LimitOption(cage->lastAccleratedTimeString, "PET_BOX_ACCELERATE_INTERVAL");
    }
    SavedTimes::Limit(record.petQuestDataSet.lastResetDateString, Timer::Time().Date());
    for (const auto& quest : record.petQuestDataSet.petQuests) {
        LimitStart(quest->startTimeString);
        LimitOption(quest->lastAccleratedTimeString, "PET_QUEST_ACCELERATE_INTERVAL");
    }
}

void LimitEvents(KZ::PlayerData& record) {
    LimitDay(record.DynamicSeasonEvent.PassData._chestDueDate);
    if (const auto& pass = record.biweeklyEventDataset._eventPass) LimitDay(pass->_chestDueDate);
    if (const auto& shop = record.biweeklyEventDataset._eventShop) LimitDay(shop->_shopDueDate);
}

// A pack that was bought then goes on from today, with as many days as it had left.
void LimitCardPacks(GamePlayData& play) {
    for (size_t pack = 0; pack < GamePlayData::kCardDailyPacks; pack++) {
        std::string& bought = play.cardDailyPackDatePurchasedTimeStrings[pack];
        std::string& lastPost = play.cardDailyPackDateLastReceivedTimeStrings[pack];
        std::string& end = play.cardDailyPackDateExpireTimeStrings[pack];
        const DateTime from = Utils::DateOf(lastPost.empty() ? bought : lastPost);
        if (from <= Timer::Time()) continue;
        end = (Timer::Time() + (Utils::DateOf(end) - from)).Text();
        LimitStart(bought);
        LimitStart(lastPost);
    }
}

// One that began in a false future would count down for years, and hold back those that wait for its end. A smaller
// lead stays: then it may be today's date that is wrong.
void LimitOffers(const GamePlayData& play) {
    for (const auto& offer : play.specialPackageHistories)
        if (offer->InvokedDateTime() > Timer::Time().AddMonths(3)) LimitStart(offer->invokedDateTimeStr);
}

// The last visit was before the game's first day, as with an empty battery. What was bought for a time goes on from
// today, if it ran then.
void MoveOutOfFalsePast(KZ::PlayerData& record) {
    const DateTime now = Timer::Time(), visit = OfflineRewardSystem::LastLoginTime(),
                   firstDay = QuestSystem::BaseDate();
    if (visit >= firstDay) return;
    const auto ran = [=](DateTime end) { return visit < end && end < firstDay; };
    GamePlayData& play = record.gamePlayData;
    if (const DateTime end = Utils::DateOf(play.growUpPackageStr); ran(end))
        play.SetGrowUpPackageTime((end + (now - visit)).Text());
    double& withoutAds = record.shopProduct._freeAdsTime;
    if (ran(DateTime().AddSeconds(withoutAds))) withoutAds += (now - visit).TotalSeconds();
}

}  // namespace

void SavedTimes::Limit(std::string& time, DateTime latest) {
    if (Utils::DateOf(time) > latest) time = latest.Text();
}

void SavedTimes::LimitAll(KZ::PlayerData& record) {
    LimitStart(record.rushCoolStartTime);
    LimitStart(record.rushAdTime);
    LimitWait(record.returnTime, Rebirth::WaitSeconds());
    LimitShop(record.shopProduct);
    LimitPets(record);
    LimitEvents(record);
    LimitCardPacks(record.gamePlayData);
    if (Timer::Time() < QuestSystem::BaseDate()) return;
    LimitOffers(record.gamePlayData);
    MoveOutOfFalsePast(record);
}
