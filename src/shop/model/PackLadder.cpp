/*
 * Runs packs that are bought once and then pay out step by step as the player's level or best
 * stage rises. The options table gives the number of steps, their thresholds and amounts, while
 * the shop record knows the purchase and the steps already paid. Steps joins the two afresh on
 * each call, and the totals, the offer and the claims all rest on it. A claim marks its steps as
 * paid and then grants the amount.
 */
#include "shop/model/PackLadder.h"

#include <algorithm>

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "shop/model/ShopCounter.h"

using Player = PlayerDataManager;

bool PackLadder::IsOffered() const {
    if (IsDone()) return false;
    if (kind == ePackLadder::CardPack) return Player::GetOption().monsterCardOpened;
    // The second level pack waits until every step of the first has been paid, not merely until
    // the first is bought.
    return kind == ePackLadder::LevelPack1 || PackLadder(ePackLadder::LevelPack1).IsDone();
}

bool PackLadder::IsPurchased() const {
    const ShopProduct& shop = Player::GetShopProduct();
    if (kind == ePackLadder::CardPack) return shop._cardPackPurchased == 1;
    return (kind == ePackLadder::LevelPack1 ? shop._levelPackPurchase : shop._levelPackPurchase2) == 1;
}

uint64_t PackLadder::Progress() const { return CountsLevels() ? uint64_t(Player::GetLevel()) : Player::GetBestStage(); }

std::vector<PackLadder::Step> PackLadder::Steps() const {
    std::vector<Step> steps;
    for (int32_t id = 1; id <= OptionValue("MAX_LEVEL"); id++) {
        // The kind picks the option's name: step 3 reads LEVEL_3 and GEM_3 for a level pack,
        // STAGE_3 and REWARD_3 for a card pack. OptionValue puts the package's prefix and type in
        // front.
        const auto threshold = uint64_t(OptionValue((CountsLevels() ? "LEVEL_" : "STAGE_") + NumberText(id)));
        const int32_t amount = OptionValue((CountsLevels() ? "GEM_" : "REWARD_") + NumberText(id));
        const bool due = IsPurchased() && Progress() >= threshold;
        // Paid outranks the rest. A step whose threshold is reached stays locked until the pack is
        // bought, and then becomes due at once.
        steps.push_back({id, threshold, amount, IsPaid(id) ? State::Paid : due ? State::Due : State::Locked});
    }
    return steps;
}

int32_t PackLadder::Total() const {
    int32_t total = 0;
    for (const Step& step : Steps()) total += step.amount;
    return total;
}

int32_t PackLadder::ReceiveAmount() const {
    int32_t due = 0;
    for (const Step& step : Steps())
        if (step.state == State::Due) due += step.amount;
    return due;
}

RewardData PackLadder::Reward(int32_t amount) const {
    // The currency must match the one that Grant adds, as this reward is what the player is shown.
    return {CountsLevels() ? eItemType::Jewel : eItemType::CardPoint3, amount};
}

bool PackLadder::Claim(int32_t stepId) const {
    const std::vector<Step> steps = Steps();
    const auto step = std::ranges::find(steps, stepId, &Step::id);
    if (step == steps.end() || step->state != State::Due) return false;
    // Marked before the grant, so whatever Grant sets off already finds the step paid, and a
    // repeated claim stops at the check above.
    MarkPaid(stepId);
    Grant(step->amount, CountsLevels() ? "level_pack_" : "card_pack_reward");
    return true;
}

bool PackLadder::ClaimAll() const {
    // Summed before the marking, since afterwards no step is due and the sum would be 0.
    const int32_t amount = ReceiveAmount();
    if (amount == 0) return false;
    for (const Step& step : Steps())
        if (step.state == State::Due) MarkPaid(step.id);
    Grant(amount, CountsLevels() ? "level_pack_all" : "monster_pack_receive_all");
    return true;
}

int32_t PackLadder::OptionValue(const std::string& name) const {
    return SpecDataManager::GetOptionValue(
        Format(CountsLevels() ? "LEVEL_UP_PACKAGE_{0}_{1}" : "CARD_POINT_PACKAGE_{0}_{1}", PackType(), name));
}

bool PackLadder::IsPaid(int32_t stepId) const {
    const ShopProduct& shop = Player::GetShopProduct();
    return CountsLevels() ? shop.IsLevelPackReceived(stepId, PackType()) : shop.IsCardPackReceived(stepId, PackType());
}

bool PackLadder::IsDone() const {
    // A ladder without steps counts as done, because all_of is true for an empty list; it is then
    // not offered.
    return std::ranges::all_of(Steps(), [](const Step& step) { return step.state == State::Paid; });
}

void PackLadder::MarkPaid(int32_t stepId) const {
    if (CountsLevels()) Player::GetShopProduct().LevelPackReceive(stepId, PackType());
    else Player::GetShopProduct().CardPackReceive(stepId, PackType());
}

void PackLadder::Grant(int32_t amount, const std::string& detail) const {
    if (CountsLevels()) Player::AddGem(uint64_t(amount), "popup_shop", detail);
    else Player::AddCardPoint3(uint64_t(amount), "shop", detail);
    ShopCounter::RefreshRedDots();
    const std::string title = ToLocalizedString(CountsLevels() ? "shop_levelPack_reward" : "shop_card_pack_reward");
    Announce::Reward(eRewardPopupType::Shop, title, "", {Reward(amount)});
}
