/*
 * Decides which costumes are listed, what they cost and how a purchase goes through. The tables
 * supply the skins, the player's SkinDataSet says which are owned and worn, and the challenge
 * counts decide whether the lower price applies. Buy() settles the price, pays, and then adds and
 * equips the skin. AddSkin() is the entry into the owned list and ends by sending the notice for
 * the costume stats.
 */
#include "growth/model/Costumes.h"

#include <algorithm>
#include <cmath>

#include "analytics/AppEventButton.h"
#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "core/Lists.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/Stat.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/EquipmentRecords.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonSpecs.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/SkinRecords.h"
#include "growth/model/SkinStatSystem.h"
#include "rules/Price.h"
#include "rules/RewardFormulas.h"
#include "skills/model/SkillRecords.h"

namespace {

using Player = PlayerDataManager;

// Gives each weapon class a function without arguments, as the table of counters below requires.
template <eWeaponClass weaponClass>
uint64_t Proficiency() {
    return uint64_t(Player::GetWeaponProficiency(weaponClass).level);
}

// In the order of the texts "skin_quest_1" and following.
constexpr uint64_t (*kQuestCounts[])() = {Proficiency<eWeaponClass::Greatsword>,
                                          Player::GetMonsterKillCnt,
                                          Player::GetEqGetCnt,
                                          Proficiency<eWeaponClass::Bow>,
                                          Player::GetBestStage,
                                          [] { return uint64_t(Utils::GetRelicCnt()); },
                                          Proficiency<eWeaponClass::Dagger>,
                                          Player::GetMidBossKillCnt,
                                          Player::GetReturnCnt,
                                          Proficiency<eWeaponClass::Staff>,
                                          [] { return uint64_t(Player::GetLevel()); },
                                          Utils::GetEqTotalLevel};

void ReportPurchase(const SkinSpecData& skin, bool discounted, const Price& price) {
    AppEventManager::COSTUME_EARNED(discounted ? "normal_sale" : "normal", NumberText(skin.id),
                                    NumberText(price.currency), NumberText(price.amount));
    NewAppEvent::HeroCostumeEarned(Format("{0}_{1}", skin.weapon_type, skin.type), skin.id, skin.grad, price.amount,
                                   "gem");
    if (discounted) AppEventDataContainer::LogButtonInteractionDetail("buy_costume", "hero", "costume");
}

}  // namespace

uint64_t Utils::GetSkinQuestCnt(int32_t skinQuestIdx) {
    // Challenge numbers start at 1: number 1 reads entry 0 and number 12 the last entry. Numbers
    // outside the table count as no progress.
    return skinQuestIdx >= 1 && skinQuestIdx <= std::ssize(kQuestCounts) ? kQuestCounts[skinQuestIdx - 1]() : 0;
}

uint64_t Utils::GetEqTotalLevel() {
    uint64_t sum = 0;
    // The list holds whatever is worn at the moment; an empty place is skipped and adds no levels.
    for (const auto& item : {Player::Weapon1(), Player::Weapon2(), Player::Helmet(), Player::Shoes(), Player::Armor(),
                             Player::Rings(), Player::Neckless()})
        if (item) sum += uint64_t(item->level);
    return sum;
}

int32_t Costumes::UnlockLevel() { return SpecDataManager::GetOptionValue("UNLOCK_COSTUME_LEVEL"); }

Rows<SkinSpecData> Costumes::Owned() {
    Rows<SkinSpecData> rows;
    // Ids without a row in the table are skipped, so the result can be shorter than the saved
    // list.
    for (const int id : Player::GetSkinDataSet()._skinDataList)
        if (const SkinSpecData* row = SpecDataManager::GetSkinSpecData(id)) rows.push_back(row);
    return rows;
}

int Costumes::OwnedOfSet(int setId) { return int(std::ranges::count(Owned(), setId, &SkinSpecData::set_id)); }

bool Costumes::IsWorn(const SkinSpecData& skin) {
    return Player::GetSkinDataSet().IsEq(skin.weapon_type, skin.type, skin.id);
}

std::string Costumes::EffectText(const std::string& key, float value, std::string_view color) {
    if (key.empty()) return "";
    const std::string text = ToLocalizedString("skin_" + key);
    // A value of 0 returns the text unformatted, so a placeholder in it would stay as written.
    if (value == 0) return text;
    // Some stats are kept as fractions and read as percent; a skill's bonus is no stat.
    const std::string stat = Utils::GetStatUI(key, value, false);
    // The inner Format wraps the number in the colour tag, the outer one puts the result into the
    // text. An empty stat text means the key is no stat, and the plain number is used.
    return Format(text, Format("<color={0}>{1}</color>", color, stat.empty() ? NumberText(value, ",") : stat));
}

// ---- The list

Rows<SkinSpecData> Costumes::Known(int weaponType, int part) {
    auto rows = SpecDataManager::GetSkinSpecDatasWithSeasonEvent(weaponType, part);
    std::erase_if(rows, [](const SkinSpecData* row) { return SeasonEventSystem::IsNotOpenedEventSkin(row->id); });
    return rows;
}

bool Costumes::IsGradeShown(int grade) { return grade <= SpecDataManager::GetOptionValue("COSTUME_VIEW_GRADE_MAX"); }

Rows<SkinSpecData> Costumes::Listed(int weaponType, int part, int grade, bool ascending) {
    auto rows = Known(weaponType, part);
    // Grade 0 lifts only the filter by grade; grades above the viewing limit stay out in either
    // case.
    std::erase_if(rows, [grade](const SkinSpecData* row) {
        return !IsGradeShown(row->grad) || (grade != 0 && row->grad != grade);
    });
    // The id settles ties between equal grades, so the order is fixed. Descending is its exact
    // reverse: (1, 7), (2, 3), (2, 5) becomes (2, 5), (2, 3), (1, 7).
    std::ranges::sort(rows, {}, [](const SkinSpecData* row) { return std::pair(row->grad, row->id); });
    if (!ascending) std::ranges::reverse(rows);
    return rows;
}

bool Costumes::IsOfferedByEvent(const SkinSpecData& skin) {
    const int32_t event = SpecDataManager::GetCurSeasonEventId();
    // The table also holds offers of other events, so both the event and the reward have to match.
    return std::ranges::any_of(SpecDataManager::GetSeasonEventExchangeSpecDatas("skin", -1), [&](const auto* offer) {
        return offer->event_id == event && offer->reward_id == skin.id;
    });
}

// ---- Buying

bool Costumes::IsForSale(const SkinSpecData& skin) { return skin.price_type != "event"; }

CurrencyType Costumes::CurrencyOf(const SkinSpecData& skin) {
    // Whatever is not "gold" counts as gems, including "event", so ask IsForSale() before relying
    // on this.
    return skin.price_type == "gold" ? CurrencyType::GOLD : CurrencyType::GEM;
}

uint64_t Costumes::SalePrice(const SkinSpecData& skin) {
    // The option is the percentage still to pay, not the part taken off: at 70, a price of 1000
    // becomes 700.
    const float share = float(SpecDataManager::GetOptionValue("COSTUME_SALE_PERCENT")) * 0.01f;
    return uint64_t(std::nearbyint(share * float(skin.price_value)));  // a half goes to the even number
}

float Costumes::QuestShare(const SkinSpecData& skin) {
    // Returning early also keeps a condition_value of 0 out of the division below. With 30 done of
    // 120 the share is 0.25.
    if (IsDiscountEarned(skin)) return 1;
    return float(Utils::GetSkinQuestCnt(skin.discount_condition)) / float(skin.condition_value);
}

bool Costumes::IsDiscountEarned(const SkinSpecData& skin) {
    // A skin without a goal counts as earned. This test has to come first, since a negative goal
    // would turn into a huge number in the unsigned comparison.
    return skin.condition_value < 1 ||
           Utils::GetSkinQuestCnt(skin.discount_condition) >= uint64_t(skin.condition_value);
}

bool Costumes::Buy(const SkinSpecData& skin, bool discounted) {
    SkinDataSet& skins = Player::GetSkinDataSet();
    if (skins.IsHaveSkin(skin.id) || !IsForSale(skin)) return false;
    const bool earned = IsDiscountEarned(skin);
    // Only the offer at the discount is refused here; a call without `discounted` goes on with
    // whichever price applies.
    if (discounted && !earned) {
        Announce::Alert("skin_notBuy");
        return false;
    }
    // The price follows `earned`, not `discounted`, and the same flag goes to the report below, so
    // a sale is logged as one whichever way it was asked for.
    const Price price{CurrencyOf(skin), earned ? SalePrice(skin) : uint64_t(skin.price_value), "popup_hero", "buy_skin",
                      TextKey::kCannotAfford};
    return Pay(price, [&] {
        // The skin joins the owned list before it is put on. Its group can bring further skins
        // along, but only this one is equipped.
        skins.AddSkin(skin.id, skin.group, "costume");
        skins.SetEqSkinIdxList(skin.weapon_type, skin.type, skin.id);
        ReportPurchase(skin, earned, price);
    });
}

// ---- Receiving, bought or as a reward

void SkinDataSet::AddSkin(int id, int group, const std::string& at) {
    // A skin with a group can come through here twice, once by the group and once by its id, hence
    // AddUnique() instead of a plain push_back.
    const auto grant = [&](const SkinSpecData& skin) {
        QuarixAnalyticsManagerWrapper::LogSkinEarned(skin.key, at);
        AddUnique(_skinDataList, skin.id);
    };
    // Group 0 stands for no group; without this test, all rows with group 0 would be granted
    // together.
    if (group != 0)
        for (const SkinSpecData* skin : AllRows(SpecDataManager::GetAllSkins(), &SkinSpecData::group, group))
            grant(*skin);
    // Looked up apart from the group, so a skin without one is granted too, and an unknown id is
    // logged even if its group gave something.
    if (const SkinSpecData* skin = SpecDataManager::GetSkinSpecData(id)) grant(*skin);
    else Faults::Log(Format("there is no skin {0} to give", id));
    // Sent once, after all grants, so that listeners find the complete list.
    SkinStatSystem::OnUpdateCostumeStats();
}
