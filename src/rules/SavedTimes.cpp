#include "rules/SavedTimes.h"

#include <algorithm>

#include "core/Timer.h"
#include "data/player/PlayerData.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/PetSpecs.h"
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
}
