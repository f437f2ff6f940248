/*
 * Lists the running event's offers and sells them for event coins. Each purchase makes its checks
 * first, takes the coins through Spend as the last step that can refuse, then gives the goods,
 * saves, and reports. Refuse shows the reason and returns false, which the buying functions pass
 * on. Costumes are limited by ownership and currencies by a count for each reward type.
 */
#include "events/model/SeasonExchange.h"

#include <algorithm>

#include "analytics/AppEventButton.h"
#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonRecords.h"
#include "events/model/SeasonSpecs.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/SkinRecords.h"
#include "rules/Online.h"
#include "rules/Rewards.h"

namespace SeasonExchange {
namespace {

using Player = PlayerDataManager;

// Parts are numbered from 1, in the order weapon, hat, armor.
constexpr int32_t kParts = 3;

struct Currency {
    std::string_view key;
    eItemType item;
    std::string_view reportedAs;
};
constexpr Currency kCurrencies[] = {{"gem", eItemType::Jewel, "gem"},
                                    {"skill_point", eItemType::SkillPoint, "skillstone"},
                                    {"relic_stone", eItemType::Stone, "relicpiece"}};

const Currency& CurrencyNamed(std::string_view key) {
    const auto found = std::ranges::find(kCurrencies, key, &Currency::key);
    // An unlisted key falls back to the first entry, so the order of the table matters: such an
    // offer pays jewels and is reported as gem.
    return found != std::end(kCurrencies) ? *found : kCurrencies[0];
}

// Pass false for a text that is already localized and filled in; otherwise it is taken as a key.
bool Refuse(std::string_view alert, bool isLocalizedKey = true) {
    Announce::Alert(alert, isLocalizedKey);
    return false;
}

bool Spend(const Offer& offer, const std::string& at, std::string_view alert = "exchange_not_enough_scoin") {
    // UseEventCoin checks and takes in one call, and the alert comes only when it returns false.
    // Nothing has to be given back after a refusal.
    return Player::GetDynamicSeasonEventData().UseEventCoin(offer.GetPrice(), at) ||
           Refuse(SeasonEventSystem::GetThemeKey(alert));
}

void ReportSpent(const Offer& offer, const std::string& what) {
    AppEventManager::EVENT_CURRENCY_SPENT(SeasonEventCoinCategoryWhere::EXCHANGE, what, NumberText(offer.GetPrice()));
}

void GrantCurrency(const Offer& offer) {
    const auto granted = Utils::RewardPayments(CurrencyOf(offer), "Season Event Exchange", "Season Event");
    // Saved after the payment, so that the coins spent and the goods received are recorded
    // together.
    Player::AppendSave();
    Announce::Reward(eRewardPopupType::SeasonEvent, ToLocalizedSeasonString("menu_name_package"), "", granted);
    SeasonEventSystem::CheckNoti();
    ReportSpent(offer, offer.reward_type);
}

std::string SourceOf(const SkinSpecData& costume) {
    constexpr std::string_view kPartWords[kParts] = {"weapon", "hat", "armor"};
    // Weapon types below 1 or from currency upwards leave the word empty, and so do unknown parts,
    // which also keeps the index inside kPartWords. Weapon type 1 with part 2 gives
    // "season_event_exchange_sword_hat".
    const bool hasWeapon = costume.weapon_type >= 1 && costume.weapon_type < int32_t(ExchangeType::currency);
    return Format("season_event_exchange_{0}_{1}", hasWeapon ? NameOf(ExchangeType(costume.weapon_type)) : "",
                  costume.type >= 1 && costume.type <= kParts ? kPartWords[costume.type - 1] : "");
}

bool MayBuyCostumes() {
    if (!Utils::NetWorkCheck(true)) return Refuse("exit_save_desc2");
    const int32_t level = Costumes::UnlockLevel();
    // The level is already filled into the text, hence the false.
    return Player::GetLevel() >= level || Refuse(Format(ToLocalizedString("alert_unlock_level"), level), false);
}

void ReportCostume(const Offer& offer, const SkinSpecData& costume, From from) {
    AppEventManager::COSTUME_EARNED("event", NumberText(costume.id), "EventCurrency", NumberText(offer.GetPrice()));
    NewAppEvent::HeroCostumeEarned(Format("{0}_{1}", costume.weapon_type, costume.type), costume.id, costume.grad,
                                   offer.GetPrice(), "event_currency");
    AppEventDataContainer::LogButtonInteractionDetail("buy_costume", from == From::Cell ? "event" : "hero", "costume");
    // Only a purchase from the exchange page reports the spent coins here; the costume reports
    // above are sent for both places.
    if (from == From::Cell) ReportSpent(offer, costume.key);
}

}  // namespace

// ---- What the running event offers

std::vector<ExchangeType> Pages() {
    using enum ExchangeType;
    std::vector<ExchangeType> pages;
    for (const ExchangeType weapon : {sword, bow, dagger, staff}) {
        size_t costumes = 0;
        // Adds up all three parts, so one hat is enough to give a class its page.
        for (int32_t part = 1; part <= kParts; part++) costumes += GetExchangeSkinList(weapon, part).size();
        if (costumes > 0) pages.push_back(weapon);
    }
    // Added without a check, so the list is never empty and this page is last.
    pages.push_back(currency);
    return pages;
}

Rows<Offer> GetExchangeSkinList(ExchangeType weapon, int32_t part) {
    auto offers = SpecDataManager::GetSeasonEventExchangeSpecDatas("skin", SpecDataManager::GetCurSeasonEventId());
    // The offer row knows neither weapon nor part; both come from the costume's row. An offer
    // without such a row appears on no page.
    std::erase_if(offers, [&](const Offer* offer) {
        const SkinSpecData* costume = CostumeOf(*offer);
        return !costume || costume->weapon_type != int32_t(weapon) || costume->type != part;
    });
    return offers;
}

Rows<Offer> GetExchangeNotSkinList() {
    return AllRows(SpecDataManager::Spec().spec_season_event_exchange, &Offer::event_id,
                   SpecDataManager::GetCurSeasonEventId(), [](const Offer& row) { return row.reward_type != "skin"; });
}

const SkinSpecData* CostumeOf(const Offer& offer) { return SpecDataManager::GetSkinSpecData(offer.reward_id); }

RewardData CurrencyOf(const Offer& offer) { return {CurrencyNamed(offer.reward_type).item, offer.GetRewardCnt()}; }

bool CanAfford(const Offer& offer) { return Player::GetDynamicSeasonEventData().eventCoin >= offer.GetPrice(); }

bool IsOwned(const Offer& costume) { return Player::GetSkinDataSet().IsHaveSkin(costume.reward_id); }

int32_t PurchasesLeft(const Offer& currency) {
    // Counted by reward type, so offers of the same type share their purchases. With a limit of 3
    // and 5 already bought the result is 0, not -2, which BuyCurrency's test for zero relies on.
    return std::max(currency.limit_count - Player::GetSeasonEventBuyCount(currency.reward_type), 0);
}

// ---- Buying

bool BuyCostume(const Offer& offer, From from) {
    const SkinSpecData* costume = CostumeOf(offer);
    // A missing costume and an owned one are refused alike, before any coins are touched.
    if (!costume || IsOwned(offer)) return Refuse("season_event_summer_nobuy");
    if (from == From::Cell && !MayBuyCostumes()) return false;
    const std::string at = SourceOf(*costume);
    // From here on nothing may refuse, because the coins are gone.
    if (!Spend(offer, at, from == From::Cell ? "exchange_not_enough_scoin" : TextKey::kCannotAfford)) return false;

    Player::GetSkinDataSet().AddSkin(costume->id, costume->group, at);
    // The save is forced once both the coins and the skin have changed, so neither is stored
    // without the other.
    GameHost::ForceSaveUserData();
    SeasonEventSystem::CheckNoti();
    ReportCostume(offer, *costume, from);
    if (from == From::Cell)
        Announce::Reward(eRewardPopupType::SeasonEvent, ToLocalizedSeasonString("season_event_reward"), "",
                         {RewardData(eItemType::Skin, 0, costume->id, costume->grad)});
    return true;
}

bool BuyCurrency(const Offer& offer) {
    if (PurchasesLeft(offer) == 0) return Refuse("season_event_summer_nobuy");
    if (!Spend(offer, Format("season_event_exchange_{0}", CurrencyNamed(offer.reward_type).reportedAs))) return false;
    // Counted after the payment succeeded, so a refusal uses up no purchase, and before
    // GrantCurrency, whose save then includes the count.
    Player::AddSeasonEventBuyCount(offer.reward_type, 1);
    GrantCurrency(offer);
    return true;
}

bool BuyUnlimited(const Offer& offer) {
    // Asks for no limit and leaves the purchase count alone; only the coins can refuse.
    if (!Spend(offer, "season_event_exchange_gem")) return false;
    GrantCurrency(offer);
    return true;
}

}  // namespace SeasonExchange
