/*
 * Hands rewards to the player and reports back what was given. RewardPayments is the entrance: it
 * draws the pieces of random types, settles the series of equipment, and leaves the rest to Grant,
 * which picks the handler for the type and passes mere amounts on to GrantAmount. The category and
 * key of the source travel along in a Source. Equipment that finds no room in the bag becomes a
 * post instead, so granting a piece does not mean that it is in the bag.
 */
#include "rules/Rewards.h"

#include "core/Timer.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Faults.h"
#include "engine/base/Random.h"
#include "events/model/PassPoints.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/GameConfiguration.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/ShopSpecs.h"

namespace {

using Type = eItemType;
using Player = PlayerDataManager;

constexpr int32_t kRandomSeries = 1000;  // an equipment index from here on stands for any series

// Holds references only, so it must not outlive the strings it was made from. RewardPayments
// builds one on its stack and passes it down by value.
struct Source {
    const std::string &category, &key;
};

// Everything that is only an amount.
void GrantAmount(Type type, int32_t count, Source from) {
    const auto& [category, key] = from;
    // The cast cannot wrap: Grant and GrantPackageVipPoints let only counts above 0 through.
    const auto amount = uint32_t(count);
    DynamicSeasonEventData& season = Player::GetDynamicSeasonEventData();
    BiweeklyEventDataSet& biweekly = Player::GetBiweeklyEventDataSet();
    // clang-format off
    switch (type) {
        case Type::Gold:                  Player::AddGold(amount, category, key); break;
        case Type::Stone:                 Player::AddReinforceStone(amount, category, key); break;
        case Type::Jewel:                 Player::AddGem(amount, category, key); break;
        case Type::EnhanceScroll:         Player::AddEquipmentStone(amount, category, key); break;
        case Type::SkillPoint:            Player::AddSkillStone(amount, category, key); break;
        case Type::TranscendenceDice:     Player::AddTranscendenceDice(amount, category, key); break;
        // These three are reported with the key first, unlike all others, and the reports are read that way.
        case Type::CardPoint1:            Player::AddCardPoint1(amount, key, category); break;
        case Type::CardPoint2:            Player::AddCardPoint2(amount, key, category); break;
        case Type::CardPoint3:            Player::AddCardPoint3(amount, key, category); break;
        case Type::VipPoint:              Player::GetVipInfo().AddPoint(count, category, key, true); break;
        // The season passes ignore the amount, yet it must be above 0, or Grant would not call
        // this function.
        case Type::SeasonPass:            Utils::BuySeasonPass(); break;
        case Type::SeasonEventDice:       season.AddEventDice(amount, key); break;
        case Type::EventCoin:             season.AddEventCoin(amount, key); break;
        case Type::EventMileage:          season.AddEventMileage(count, key); break;
        case Type::SeasonEventPoint:      season.PassData.AddPoint(count, 1, true, ""); break;
        case Type::SeasonEventPass:       season.PassData.ConvertToPayedUser(); break;
        case Type::BiweeklyEventCurrency: biweekly.AddCurrency(count, category, key); break;
        case Type::BiweeklyEventPoint:
            // Without a current pass object the points are dropped silently.
            if (biweekly._eventPass) biweekly._eventPass->AddPoint(count, 1, eBiweeklyEventPassPointRewardType::None, true);
            break;
        case Type::None:                  break;
        default: Faults::Log("nothing grants a reward of the type " + std::string(NameOf(type)));
    }
    // clang-format on
}

void GrantEquipment(int32_t series, int32_t grade, Source from) {
    if (!Utils::GiveEquipment(series, grade, from.category, from.key)) return;  // it counts when its post is claimed
    // One point for each piece that reached the bag: ten drawn pieces, of which three went to the
    // post, bring seven.
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::EquipmentSummon, 1);
}

RewardData GrantPet(int32_t id, int32_t grade, int32_t element, Source from) {
    const auto pet = std::make_shared<Pet>(id, grade, element);
    Player::AddPet(pet, from.category, from.key);
    // Made from the new pet itself, so that what is shown matches what was added.
    return RewardData(*pet);
}

std::vector<RewardData> DrawEquipment(int32_t count, int32_t grade, Source from) {
    std::vector<RewardData> drawn;
    for (int32_t i = 0; i < count; i++) {
        // Only the group of the picked row is used; the grade is the caller's, whatever grade the
        // row has.
        const int32_t series = Random::Pick(SpecDataManager::GetEquipmentSpecDatas()).group;
        GrantEquipment(series, grade, from);
        // Listed even if the bag was full and the piece went to the post, since the player owns it
        // either way.
        drawn.emplace_back(Type::Eq, -1, series, grade);
    }
    return drawn;
}

// From all pets when the region has none, as region 0 has.
std::vector<RewardData> DrawPets(int32_t count, int32_t grade, int32_t region, Source from) {
    const auto& all = SpecDataManager::GetPetSpecDataAll();
    Rows<PetSpecData> rows = AllRows(all, &PetSpecData::region, region);
    // A region without pets would leave Random::Pick nothing to choose from.
    if (region == 0 || rows.empty()) rows = AllRows(all);
    std::vector<RewardData> drawn;
    // Each round picks from the same rows, so one pet can come up more than once.
    for (int32_t i = 0; i < count; i++) drawn.push_back(GrantPet(Random::Pick(rows)->id, grade, 0, from));
    return drawn;
}

void GrantSkin(int32_t id, Source from) {
    const auto* row = SpecDataManager::GetSkinSpecData(id);
    // Checked before the costume is added, so a wrong id leaves the player's costumes unchanged.
    if (!row) throw std::out_of_range("a reward names the missing costume " + std::to_string(id));
    Player::GetSkinDataSet().AddSkin(id, row->group, from.key);
}

void GrantCard(const RewardData& reward, Source from) {
    const auto card = std::make_shared<MonsterCard>(reward.itemIdx, reward.grade, reward.star);
    // The card looks up its own row, so it has to be built before the check; one without a row
    // never reaches the player's cards.
    if (!card->SpecData()) throw std::out_of_range("a reward names the missing card " + card->DicId());
    Player::AddMonsterCard(card, from.category, from.key);
}

void GrantPackageVipPoints(int32_t productId, Source from) {
    // `productId` comes from the reward's itemIdx. A missing product is passed over quietly here,
    // unlike a missing costume or card.
    const auto* row = SpecDataManager::GetShoptSpecData(productId);
    if (row && row->VipPoints() > 0) GrantAmount(Type::VipPoint, row->VipPoints(), from);
}

void GrantGrowUpTime(int32_t seconds) {
    GamePlayData& play = Player::GetGamePlayData();
    // An enabled package is prolonged by the seconds; otherwise its time is set anew, counted from
    // the seconds alone.
    if (play.GrowUpPackageEnabled()) play.AddGrowUpPackageTime(seconds);
    else play.SetGrowUpPackageTime(Timer::TextAfter(seconds));
    Announce::Alert("season_purchase");
}

void GrantAdFreeTime(int32_t seconds) {
    Player::GetShopProduct().AddFreeAdsTime(seconds);
    Announce::Alert("ad_package_buff_activated_alert2");
}

// The cases above the default do not share its test for a positive count. A costume comes with
// count 0 and is still granted, while an amount of 0 or less does nothing.
void Grant(const RewardData& reward, Source from) {
    switch (reward.itemType) {
        case Type::Pet:
            // The cast drops the RewardData that GrantPet returns, which only DrawPets needs.
            return void(GrantPet(reward.itemIdx, reward.grade, reward.etcIdx, from));
        case Type::Cage:
            // AddPetBox takes one cage at a time, so the count becomes the number of calls.
            for (int32_t i = 0; i < reward.cnt; i++) Player::AddPetBox(reward.itemIdx, from.category);
            return;
        case Type::Skin:
            return GrantSkin(reward.itemIdx, from);
        case Type::MonsterCard:
            return GrantCard(reward, from);
        case Type::Package:
            return GrantPackageVipPoints(reward.itemIdx, from);
        case Type::BiweeklyEventPass:
            if (const auto& pass = Player::GetBiweeklyEventDataSet()._eventPass) pass->ConvertToPayedUser();
            return;
        case Type::GrowPackTime:
            return GrantGrowUpTime(reward.cnt);
        case Type::CardDailyPackTime1:
        case Type::CardDailyPackTime2:
        case Type::CardDailyPackTime3:
            return Utils::DailyCardPointRewardSetting(reward);
        case Type::NoAdDay:
            return GrantAdFreeTime(reward.cnt);
        default:
            if (reward.cnt > 0) GrantAmount(reward.itemType, reward.cnt, from);
    }
}

}  // namespace

bool Utils::GiveEquipment(int32_t series, int32_t grade, const std::string& category, const std::string& key) {
    const auto item = std::make_shared<EquipmentItem>(series, grade, 0);
    if (Player::GetEquipmentInventory().AddEquipment(item, category, key)) return true;
    // Series 12 of grade 5 is stored as a post with count 5 and series 12, so whoever claims it
    // must read the count as a grade.
    Player::GetPlayerData().AddLocalPost("equipment", grade, "bag_full_post", series);  // a post's count is the grade
    GameHost::SetNotification(kInboxDot, true);
    Announce::Alert("bag_full_post");
    return false;
}

void Utils::DailyCardPointRewardSetting(const RewardData& rewardData) {
    if (rewardData.itemType < Type::CardDailyPackTime1 || rewardData.itemType > Type::CardDailyPackTime3) return;
    // Relies on the three pack types being consecutive in the enum: CardDailyPackTime2 gives pack
    // 1. The range check above keeps the index between 0 and 2.
    const int32_t pack = int32_t(rewardData.itemType) - int32_t(Type::CardDailyPackTime1);
    const DateTime now = Timer::Time(), start = now.Date().AddSeconds(now.Second());
    GamePlayData& play = Player::GetGamePlayData();
    play.UpdateCardDailyPack();
    if (play.CardDailyPackageInUse(pack)) {  // the new days follow those that are left
        // A reference into the player's record, so the assignment below stores the new end. With 3
        // days left, a pack of 30 days ends 33 days from now.
        std::string& end = play.cardDailyPackDateExpireTimeStrings.at(size_t(pack));
        end = DateOf(end).AddSeconds(rewardData.cnt).Text();
    } else {
        // A pack of 2592000 seconds, which is 30 days, ends 29 days after its start, because today
        // already counts as one.
        play.SetCardDailyPackStart(pack, start, start.AddSeconds(rewardData.cnt).AddDays(-1));
    }
    Announce::Alert("package_daily_card_point_buy");
}

std::vector<RewardData> Utils::RewardPayments(RewardData& rewardData, const std::string& shop_key,
                                              const std::string& category) {
    const Source from{category, shop_key};
    const Type type = rewardData.itemType;
    // For this type itemIdx holds the region and the reward brings its own grade. It has no entry
    // in the grade table, so the tests below would not catch it.
    if (type == Type::RandomPet) return DrawPets(rewardData.cnt, rewardData.grade, rewardData.itemIdx, from);
    // The type alone fixes the grade here; region 0 means that all pets take part.
    if (const int32_t grade = RandomPetGrade(type)) return DrawPets(rewardData.cnt, grade, 0, from);
    if (const int32_t grade = RandomEquipmentGrade(type)) return DrawEquipment(rewardData.cnt, grade, from);
    if (type == Type::Eq) {
        // The drawn series is written back into the reward, so both the caller's object and the
        // returned entry show the piece that was granted.
        if (rewardData.itemIdx >= kRandomSeries)
            rewardData.itemIdx = Random::Within(1, GameConfiguration::EQUIPMNET_SERIES);
        GrantEquipment(rewardData.itemIdx, rewardData.grade, from);
    } else {
        Grant(rewardData, from);
    }
    return {rewardData};
}

// A reward of type Eq does not count as a draw, even if its series is still open, because its type
// stands for no grade.
bool RewardData::DrawsEquipment() const { return Utils::RandomEquipmentGrade(itemType) != 0; }

bool RewardData::DrawsPet() const { return Utils::RandomPetGrade(itemType) != 0; }
