/*
 * Moves the player's currency balances up and down, driven by one table that ties each type to its
 * balance, its report names and its lifetime totals. Earning goes through `AddCurrency` and
 * spending through `SubCurrency`; both end in `SetCurrency`, which stores the value and raises the
 * notices. The named adders put their reports in front of that path, and `UseCurrency` wraps
 * spending with a callback, reports and a save. Mileage is kept apart from the table and only
 * raises its own notices.
 */
#include <algorithm>
#include <limits>
#include <stdexcept>

#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "net/protocol/NetRequests.h"
#include "shop/model/SeasonPass.h"

using enum CurrencyType;

namespace {

// One row for each currency. A null total means that no lifetime count is kept, and `AddToTotal`
// then skips it.
struct CurrencyRules {
    CurrencyType type;
    // A pointer to the member, not to a value, so the constant table works with whichever record
    // is loaded.
    uint64_t Currency::*balance;
    const char *reportName = "", *reportDetail = "", *brandName = "";
    uint64_t GamePlayData::*earned = nullptr;  // totals of the player's whole life
    uint64_t GamePlayData::*spent = nullptr;
    bool paid = false;  // bought with money: the server hears of a spend soon
};

// A type without a row cannot be used: `GetCurrency` throws for it, and setting, adding or
// spending returns false. GOLD has no report names because `UseCurrency` sends no reports for it.
constexpr CurrencyRules kCurrencies[] = {
    {GOLD, &Currency::_goldObscuredULong},
    {GEM, &Currency::_gemObscuredULong, "gem", "-", "gem", &GamePlayData::accumulativeGem,
     &GamePlayData::accumulativeUsedGem, true},
    {REINFORCE_STONE, &Currency::_reinforceStoneObscuredULong, "relic_stone", "-", "relic_stone"},
    {EQUIPMENT_STONE, &Currency::_equipmentStoneObscuredULong, "equipment_scroll", "-", "equipment_scroll"},
    {SKILL_STONE, &Currency::_skillStoneObscuredULong, "skill_stone", "-", "skill_stone"},
    {CARD_POINT_1, &Currency::_cardPoint1ObscuredULong, "card_point", "key_normal", "normal_key",
     &GamePlayData::accumulativeCardPoint1, &GamePlayData::accumulativeUsedCardPoint1, true},
    {CARD_POINT_2, &Currency::_cardPoint2ObscuredULong, "card_point", "key_premium", "premium_key",
     &GamePlayData::accumulativeCardPoint2, &GamePlayData::accumulativeUsedCardPoint2, true},
    {CARD_POINT_3, &Currency::_cardPoint3ObscuredULong, "card_point", "key_special", "special_key",
     &GamePlayData::accumulativeCardPoint3, &GamePlayData::accumulativeUsedCardPoint3, true},
    {TRANSCENDENCE_DICE, &Currency::_transcendenceDice, "dice", "-", "dice",
     &GamePlayData::accumulativeTranscendenceDice, &GamePlayData::accumulativeUsedTranscendenceDice},
};

const CurrencyRules* RulesOf(CurrencyType type) {
    const auto found = std::ranges::find(kCurrencies, type, &CurrencyRules::type);
    return found == std::end(kCurrencies) ? nullptr : found;
}

// Stops at the maximum instead of wrapping round: with `a` 3 below the maximum and `b` 10, only 3
// is added.
uint64_t SaturatedSum(uint64_t a, uint64_t b) { return a + std::min(b, std::numeric_limits<uint64_t>::max() - a); }

void AddToTotal(uint64_t GamePlayData::*total, uint64_t amount) {
    GamePlayData& play = PlayerDataManager::GetGamePlayData();
    if (total) play.*total = SaturatedSum(play.*total, amount);
}

// The log takes 32-bit numbers, so larger ones are cut to INT32_MAX. The balance is read at the
// moment of the call, and both callers log before they change it, so the entry shows the gems held
// before.
void LogGemChange(eJewelChangeLogType change, uint64_t amount, const std::string& at, const std::string& detail) {
    const auto fitted = [](uint64_t gems) { return int32_t(std::min<uint64_t>(gems, INT32_MAX)); };
    NetRequestJewelChangeLog::Request({}, change, fitted(amount), fitted(PlayerDataManager::GetCurrency(GEM)),
                                      "category: " + at + " / where: " + detail);
}

void ReportGemsSpent(uint64_t amount, const std::string& at, const std::string& detail) {
    LogGemChange(eJewelChangeLogType::Consume, amount, at, detail);
    AppEventManager::UseJewel(detail, detail, amount, at);
    NewAppEvent::HardCurrencySpent(amount, at, "gem", detail);
    QuarixAnalyticsManagerWrapper::LogCurrencySpent("gem", at, amount);
}

// The type must have a row in the table, since the result of `RulesOf` is used without a null
// test.
void CountForTheDay(CurrencyType type, uint64_t amount, const std::string& at, const std::string& detail) {
    PlayerDataManager::GetGamePlayData()._dailyCurrencyAppevent.AddCurrencyAppEvent(
        amount, at, RulesOf(type)->reportName, detail, RulesOf(type)->reportDetail);
}

// Sets no save flag, unlike the currency functions.
void AddMileage(int32_t& mileage, int32_t points, Notice<>& changed) {
    mileage += points;
    changed();
}

}  // namespace

uint64_t PlayerDataManager::GetCurrency(CurrencyType type) {
    const CurrencyRules* rules = RulesOf(type);
    if (!rules) throw std::invalid_argument("UNDEFINED CURRENCY TYPE");
    return GetPlayerData().currency.*rules->balance;
}

// The balance is stored before the notices go out, so listeners that read it get the new value.
// Gold has a notice of its own besides the common one. Neither the totals nor the save flags are
// touched here.
bool PlayerDataManager::SetCurrency(CurrencyType type, uint64_t amount) {
    const CurrencyRules* rules = RulesOf(type);
    if (!rules) return false;
    GetPlayerData().currency.*rules->balance = amount;
    if (type == GOLD) OnUpdateGold();
    OnUpdateCurrency(type);
    return true;
}

bool PlayerDataManager::AddCurrency(CurrencyType type, uint64_t amount) {
    const CurrencyRules* rules = RulesOf(type);
    if (!rules) return false;
    // The lifetime total counts the whole amount, even when the balance stops at its maximum.
    AddToTotal(rules->earned, amount);
    SetCurrency(type, SaturatedSum(GetCurrency(type), amount));
    // Gems do not wait for the autosave: `AppendSave` has the record written after this frame. For
    // other types `saveCalled` leaves it to the autosave.
    if (type == GEM) {
        AppendSave();
        GameHost::TryRequestSetUserData(1, 1);
    }
    saveCalled = true;
    return true;
}

bool PlayerDataManager::SubCurrency(CurrencyType type, uint64_t amount, Text at, Text detail) {
    const CurrencyRules* rules = RulesOf(type);
    // The null test must come first, because `GetCurrency` throws for an unknown type. A refusal
    // leaves before anything is reported or changed, and it also guarantees that the subtraction
    // below cannot go under zero.
    if (!rules || GetCurrency(type) < amount) return false;
    // Must stay ahead of `SetCurrency`, so that the log carries the balance before the spend.
    if (type == GEM) ReportGemsSpent(amount, at, detail);
    AddToTotal(rules->spent, amount);
    SetCurrency(type, GetCurrency(type) - amount);
    if (rules->paid) GameHost::TryRequestSetUserData(5, 5);
    saveCalled = true;
    if (type == GEM)
        Utils::AddSeasonPoint(eSeasonQuestType::Gem, int32_t(std::min<uint64_t>(amount, INT32_MAX)),
                              int(eStageType::Wave));
    return true;
}

void PlayerDataManager::UseCurrency(CurrencyType type, uint64_t amount, const std::function<void(bool)>& done, Text at,
                                    Text detail) {
    const bool paid = SubCurrency(type, amount, at, detail);
    // Runs before the reports and the save request, so what the callback changes is in the record
    // when it is written. It is called with false on a refusal too.
    if (done) done(paid);
    if (const CurrencyRules* rules = RulesOf(type); rules && type != GOLD) {
        if (!paid) {
            // With a price of 100 and a balance of 30, 70 is missing. The balance is read again
            // after the callback, which may have raised it; `min` then gives 0 instead of wrapping
            // round.
            const uint64_t missing = amount - std::min(amount, GetCurrency(type));
            NewAppEvent::CurrencyLack(amount, at, rules->reportName, detail, rules->reportDetail, missing);
        } else if (type != GEM) {
            NewAppEvent::SoftCurrencySpent(amount, at, rules->reportName, detail, rules->reportDetail);
            QuarixAnalyticsManagerWrapper::LogCurrencySpent(rules->brandName, at, amount);
        }
    }
    AppendSave();
}

// For callers that save by themselves or can wait: a successful spend still sets `saveCalled`, but
// no save after the frame is requested. Only gem spends are reported, and a lack of currency is
// not.
void PlayerDataManager::UseCurrencyWithoutSave(CurrencyType type, uint64_t amount,
                                               const std::function<void(bool)>& done, Text at, Text detail) {
    const bool paid = SubCurrency(type, amount, at, detail);
    if (done) done(paid);
}

bool PlayerDataManager::AddGold(uint64_t amount, Text at, Text detail) {
    // A sum over the limit is refused whole and reported, not cut down to the limit.
    if (amount <= Utils::GoldCheckMaxValue) return AddCurrency(GOLD, amount);
    QuarixAnalyticsManagerWrapper::LogGoldErrorInfo(amount, at, detail);
    return false;
}

bool PlayerDataManager::AddGem(uint64_t amount, Text at, Text detail) {
    LogGemChange(eJewelChangeLogType::Increase, amount, at, detail);
    // Gems from a cheat get the change log but stay out of the analytics. One of the two texts is
    // enough to mark them.
    if (at != "cheat" && detail != "cheat") {
        AppEventManager::GetJewel(at, amount, detail);
        NewAppEvent::HardCurrencyEarned(amount, at, "gem", detail);
        QuarixAnalyticsManagerWrapper::LogCurrencyEarned("gem", at, amount);
    }
    return AddCurrency(GEM, amount);
}

bool PlayerDataManager::AddEquipmentStone(uint64_t amount, Text at, Text detail) {
    CountForTheDay(EQUIPMENT_STONE, amount, at, detail);
    return AddCurrency(EQUIPMENT_STONE, amount);
}

bool PlayerDataManager::AddSkillStone(uint64_t amount, Text at, Text detail) {
    // Without a named place the stones are added silently, with neither the daily count nor the
    // earned report.
    return at.empty() || at == "none" ? AddCurrency(SKILL_STONE, amount) : Earn(SKILL_STONE, amount, at, detail);
}

bool PlayerDataManager::Earn(CurrencyType type, uint64_t amount, Text at, Text detail) {
    CountForTheDay(type, amount, at, detail);
    QuarixAnalyticsManagerWrapper::LogCurrencyEarned(RulesOf(type)->brandName, at, amount);
    return AddCurrency(type, amount);
}

void PlayerDataManager::AddEquipmentMilage(int32_t points) {
    AddMileage(GetPlayerData().equipmentMilage, points, OnUpdateEquipmentMilage);
}
void PlayerDataManager::AddPetMilage(int32_t points) {
    AddMileage(GetPlayerData().petMilage, points, OnUpdatePetMilage);
}
void PlayerDataManager::AddMonsterCardMileage(int32_t points) {
    AddMileage(GetPlayerData().monsterCardMileage, points, OnUpdateMonsterCardMileage);
}
// Shares its notice with the card mileage, so listeners to that one hear of both.
void PlayerDataManager::AddMonsterCardMileageLevel() {
    AddMileage(GetPlayerData().monsterCardMileageLevel, 1, OnUpdateMonsterCardMileage);
}
