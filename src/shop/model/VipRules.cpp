/*
 * Turns points into VIP levels, and levels into stats, perk texts and rewards. AddPoint notes the
 * points and lets ProcessLevelUp pay for levels out of them; each level gained refreshes the dots,
 * tells the listeners and sends a request. The perk functions sum the rows of the VIP table up to
 * a level, while Claim pays out a reward and notes its id in the player's list. The record counts
 * levels from 0 and the table from 1, so Need(_obscuredVip + 1) is the price of the next level.
 */
#include "shop/model/VipRules.h"

#include "analytics/AppEventButton.h"
#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "core/Lists.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "net/protocol/NetRequests.h"
#include "rules/Rewards.h"
#include "rules/SkinFormulas.h"
#include "shop/model/PassReward.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/VipStatSystem.h"

using VipRules::Perk;

namespace {

constexpr float kNoPerk = -999;

std::vector<int32_t>& Claimed() { return PlayerDataManager::GetVipInfo()._rewardedList; }

// As the table has them.
std::vector<Perk> StatsOf(int32_t level) {
    const VipSpecData* row = SpecDataManager::GetVipSpecData(level);
    if (!row) return {};
    std::vector<Perk> stats{
        {row->stat_1, row->stat_value_1}, {row->stat_2, row->stat_value_2}, {row->stat_3, row->stat_value_3}};
    std::erase_if(stats, [](const Perk& stat) { return stat.value == kNoPerk || !Stat::IsStatValue(stat.key); });
    return stats;
}

bool IsAttack(const Perk& stat) { return stat.key == "attack_damage" || stat.key == "attack_damage_per"; }

Perk AsShown(Perk stat) {
    static const std::vector<std::string_view> fractions{"hp_per", "attack_damage_per", "defense_per",
                                                         "hp_recover_rate_per"};
    // The key is compared before the suffix is added, since attack_damage_per would no longer be
    // found afterwards. A value of 0.05 becomes 5.
    if (Contains(fractions, stat.key)) stat.value *= 100;
    if (IsAttack(stat)) stat.key += "_vip";
    return stat;
}

bool CheckNeedPrintValue(std::string_view key) {
    static const std::vector<std::string_view> switches{"scroll_dungeon_skip",
                                                        "equipment_dungeon_skip",
                                                        "gold_dungeon_skip",
                                                        "jewel_dungeon_skip",
                                                        "scroll_dungeon_buff_activate",
                                                        "auto_gimmick",
                                                        "boss_fast_kill_jump",
                                                        "ad_remove",
                                                        "desc_preview_ad"};
    return !Contains(switches, key);
}

// Keeps one entry per key: 5 and then 3 for the same key become 8. The later perk's isNew stands,
// and the entry keeps its place unless it is moved to the front.
void AddPerk(std::vector<Perk>& section, Perk perk, bool toFront) {
    auto place = std::ranges::find(section, perk.key, &Perk::key);
    if (place != section.end()) {
        perk.value += place->value;
        place = section.erase(place);
    }
    section.insert(toFront ? section.begin() : place, perk);
}

void AnnounceVipLevel() {
    QuarixAnalyticsManagerWrapper::LogVipLevelUp();
    VipInfo::NotiCheck();
    VipStatSystem::OnUpdateVipStats();
    VipInfo::OnLevelUp();
    NetRequestSetMemberData::Request({});
}

}  // namespace

void VipStatSystem::UpdateValue() {
    // Summed afresh from zero, so a repeated call adds nothing twice. These are the table's own
    // values, not the percentages that AsShown makes.
    value = {};
    if (LaddersOpen())
        for (int32_t level = 1; level <= VipRules::Level(); level++)
            for (const Perk& stat : StatsOf(level)) value.AddValueByKey(stat.key, stat.value);
    StatSystem::UpdateValue();
}

void VipInfo::NotiCheck() {
    for (int32_t level = 1; level <= SpecDataManager::GetVipSpecDataLength(); level++) {
        const auto waits = [level](const RewardData& reward) {
            return VipRules::RewardState(level, reward) == PassCellState::Claimable;
        };
        GameHost::SetNotification(VipRules::DotOf(level), std::ranges::any_of(VipRules::GetRewardDatas(level), waits));
    }
}

void VipInfo::AddPoint(int32_t point, const std::string& at, const std::string& at_detail, bool isShow) {
    // Counted before the checks, so points earned while the ladders are closed remain in the total
    // for CreditHeldBack to find.
    _accumulatedPoint += point;
    if (IsVipMaxLevel()) return;
    if (LaddersOpen()) {
        if (isShow) OnShowPoint();  // the gauge runs from what it is told first to what comes second
        _obscuredPoint += point;
        ProcessLevelUp();
        if (isShow) OnShowPoint();
    }
    NewAppEvent::VipPointEarned(point, at, at_detail);
}

// What is noted and was never credited has waited, also in a record that passed the stage before there was this rule.
void VipInfo::CreditHeldBack() {
    // The conditions are tested in order, so the mark is set only once the ladders are open; from
    // then on nothing is credited here again.
    if (!LaddersOpen() || std::exchange(_obscuredVipCheck, 2) == 2 || IsVipMaxLevel()) return;
    // The total less the points in the gauge and the price of the levels passed. With 400 in
    // total, 50 in the gauge and needs of 100 and 200 behind, 50 are still owed.
    int32_t heldBack = _accumulatedPoint - _obscuredPoint;
    for (int32_t level = 1; level <= _obscuredVip; level++) heldBack -= VipRules::Need(level);
    if (heldBack <= 0) return;
    OnShowPoint();
    _obscuredPoint += heldBack;
    ProcessLevelUp();
    OnShowPoint();
}

void VipInfo::ProcessLevelUp() {
    // One grant may pay for several levels. Each is announced by itself, after the level has been
    // raised.
    while (!IsVipMaxLevel() && PayStep(_obscuredPoint, VipRules::Need(_obscuredVip + 1))) {
        _obscuredVip++;
        AnnounceVipLevel();
    }
}

// Gives a record without a total the price of its passed levels: 300 for needs of 100 and 200.
void VipInfo::InitAccumulated() {
    if (_accumulatedPoint != 0) return;
    for (int32_t level = 1; level <= _obscuredVip; level++) _accumulatedPoint += VipRules::Need(level);
}

namespace VipRules {

int32_t Level() { return PlayerDataManager::GetVipLevel() + 1; }

int32_t Need(int32_t level) {
    const VipSpecData* row = SpecDataManager::GetVipSpecData(level);
    return row ? row->condition_1 : 0;
}

Perks PerksUpTo(int32_t level) {
    Perks perks;
    for (int32_t from = 1; from <= level; from++)
        for (Perk stat : StatsOf(from)) {
            // Only the last level of the sum can be new, and the player's present level still
            // counts as new.
            stat.isNew = from == level && from >= Level();
            if (Utils::IsTailVip(from) && IsAttack(stat)) AddPerk(perks.tail, AsShown(stat), false);
            else AddPerk(perks.general, AsShown(stat), stat.isNew);
        }
    return perks;
}

Perks PerksGained(int32_t before, int32_t after) {
    const auto valueIn = [](const std::vector<Perk>& section, const Perk& perk) {
        const Perk* same = FindBy(section, &Perk::key, perk.key);
        return same ? same->value : 0;
    };
    const Perks former = PerksUpTo(before), own = PerksUpTo(Level());
    Perks perks = PerksUpTo(after);
    // An exact comparison works because both sums add the same values in the same order, so a perk
    // that gained nothing comes out equal.
    for (Perk& perk : perks.general) perk.isNew = perk.value != valueIn(former.general, perk);
    for (Perk& perk : perks.tail) perk.isNew = perk.value != valueIn(former.tail, perk);
    std::erase_if(perks.general, [](const Perk& perk) { return !perk.isNew; });
    // A tail perk must beat the player's own tail and general sums together: 30 is dropped against
    // 10 and 25.
    std::erase_if(perks.tail,
                  [&](const Perk& perk) { return perk.value <= valueIn(own.tail, perk) + valueIn(own.general, perk); });
    return perks;
}

std::string PerkText(const Perk& perk) {
    const std::string text = ToLocalizedString("vip_" + perk.key);
    const std::string number = Format("<color=#FFD08D>{0:,}</color>", perk.value);
    if (text.find("{0}") != std::string::npos) return Format(text, number);
    return CheckNeedPrintValue(perk.key) ? text + " " + number : text;
}

std::vector<RewardData> GetRewardDatas(int32_t level) {
    const VipSpecData* row = SpecDataManager::GetVipSpecData(level);
    if (!row) return {};
    std::vector<RewardData> rewards;
    int32_t id = row->id * 10;
    for (auto reward : {Utils::GetRewardData(row->reward_1, row->reward_1_cnt),
                        Utils::GetRewardData(row->reward_2, row->reward_2_cnt),
                        Utils::GetRewardData(row->reward_3, row->reward_3_cnt)}) {
        // Counted up for an empty reward too, so that the ids in the claimed list keep their
        // meaning: row 7 has 71, 72 and 73.
        id++;
        if (reward) rewards.emplace_back(*reward).etcIdx = id;
    }
    return rewards;
}

PassCellState RewardState(int32_t level, const RewardData& reward) {
    return PassCellStateOf(level <= Level(), true, Contains(Claimed(), reward.etcIdx));
}

bool Claim(int32_t level, size_t place) {
    // The place is counted in the list without empty rewards, and at() throws if it lies beyond
    // the end.
    RewardData reward = GetRewardDatas(level).at(place);
    const PassCellState state = RewardState(level, reward);
    if (state == PassCellState::Locked) Announce::Alert(TextKey::kNeedsVipLevel);
    if (state != PassCellState::Claimable) return false;

    // Noted before NotiCheck runs, which would otherwise leave the dot on.
    Claimed().push_back(reward.etcIdx);
    Announce::Reward(eRewardPopupType::Shop, ToLocalizedString(TextKey::kVipReward), "",
                     Utils::RewardPayments(reward, "VipReward", "VIP"));
    VipInfo::NotiCheck();
    AppEventDataContainer::LogButtonInteractionDetail("claim_vip_reward", "vip", "");
    return true;
}

std::string DotOf(int32_t level) { return Format("Vip/VipButton{0}", level); }

}  // namespace VipRules
