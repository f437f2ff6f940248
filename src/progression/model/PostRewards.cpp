/*
 * Turns a mailbox post into its reward, grants it and shows it. A season pass and a package have
 * their own ways; any other post is converted with the help of the spec tables and paid as one
 * reward. Event packages are unpacked here line by line, with the cages held back for their
 * opening, while other packages take the shop's purchase path.
 */
#include "progression/model/PostRewards.h"

#include <algorithm>

#include "cards/model/CardSpecs.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "growth/model/GrowthSpecs.h"
#include "net/protocol/PostPackets.h"
#include "pets/model/CageOpening.h"
#include "pets/model/PetSpecs.h"
#include "rules/GameConfiguration.h"
#include "rules/Rewards.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/TimePacks.h"

namespace {

using Type = eItemType;

// Gives 0 when the table has no such cage, so the grant goes on without a grade.
int32_t CageGrade(int32_t id) {
    const CageSpecData* cage = SpecDataManager::GetCageSpec(id);
    return cage ? cage->grade : 0;
}

void Show(const std::vector<RewardData>& granted, const std::function<void()>& closed = {}) {
    Announce::Reward(eRewardPopupType::Shop, ToLocalizedString("post_reward_title"), "", granted, closed);
}

bool IsEventPackage(const ShopSpecData& spec) {
    // `series` must be a std::string: adding a char to a plain literal would move the pointer
    // instead of appending. The whole pid has to match, so "package_event_spring_2" passes and
    // "package_event_spring_4" does not.
    for (const std::string series :
         {"package_event_spring_", "package_event_summer_", "season_event_package_", "package_heroic_festival_"})
        for (const char number : {'1', '2', '3'})
            if (spec.pid == series + number) return true;
    return false;
}

// By post a costume is paid in gems. For costumes and equipment a line's count is the grade.
RewardData RewardOfLine(Type type, int32_t count) {
    constexpr int32_t kGradeSS = 5, kGemsForSS = 9000, kGemsForOthers = 3000;
    // A count of 5 pays 9000 gems, any other grade 3000.
    if (type == Type::Skin) return {Type::Jewel, count == kGradeSS ? kGemsForSS : kGemsForOthers};
    if (type == Type::Eq) return {Type::Eq, 0, Random::Below(1, GameConfiguration::EQUIPMNET_SERIES), count};
    return {type, count};
}

void PackageBuy(const ShopSpecData& spec) {
    std::vector<RewardData> rewards, cages;
    for (const auto& [key, count] : spec.RewardLines()) {
        const Type type = Utils::GetStringToItemType(key);
        if (type == Type::Cage || type == Type::OpenCage) {
            const int32_t id = Utils::GetCageID(key);
            // One entry for each cage: a line that counts 3 becomes three entries of one, each
            // with the grade of its id.
            for (int32_t i = 0; i < count; i++) cages.emplace_back(Type::Cage, 1, id, CageGrade(id));
        } else if (type != Type::None) {
            rewards.push_back(RewardOfLine(type, count));
        }
    }
    // From here on the list is what GrantAll returned, and that is what the popup shows.
    rewards = Utils::GrantAll(std::move(rewards), spec.key, "Post");
    // The pass leaves the list only after the grant, so it is paid but not shown.
    const auto pass = std::ranges::find(rewards, Type::BiweeklyEventPass, &RewardData::itemType);
    if (pass != rewards.end()) rewards.erase(pass);

    const auto showVipPoints = Utils::VipReward(spec, "Post");
    // The VIP callback goes to the last thing on screen: the popup when there are no cages, else
    // the cage opening. The popup in front of the cages therefore gets none.
    if (cages.empty()) {
        Show(rewards, showVipPoints);
    } else {
        if (!rewards.empty()) Show(rewards);
        Utils::PetBoxOpen("post", spec.key, cages, showVipPoints);
        TimePacks::EndPetPackOffer();
    }
    Utils::AddIAPHistory(spec, Utils::kPostOrderId);
}

void RewardPackage(const ShopSpecData* spec) {
    // The null test has to come first, since both event package functions take a reference.
    if (spec && IsEventPackage(*spec)) PackageBuy(*spec);
    else Utils::ProductBuy(spec, Utils::kPostOrderId);
}

}  // namespace

// The meaning of item_count depends on the type. For a pet it is the grade and the count becomes
// 1, so item_idx 7 with item_count 3 is one pet 7 of grade 3. For equipment it is copied to the
// grade as well.
std::optional<RewardData> PostRewards::RewardDataConvert(const ResPacketGetPostData& post) {
    RewardData reward(Utils::GetStringToItemType(post.item_type), post.item_count, post.item_idx);
    if (reward.itemType == Type::MonsterCard) {
        const MonsterCardSpecData* card = SpecDataManager::GetMonsterCardSpecData(post.item_idx);
        if (!card) return std::nullopt;
        // The post names a row of the card table, but the reward carries that row's monster_type.
        reward.itemIdx = card->monster_type;
        reward.grade = card->grade;
        reward.star = card->star;
    } else if (reward.itemType == Type::Skin) {
        const SkinSpecData* skin = SpecDataManager::GetSkinSpecData(post.item_idx);
        if (!skin) return std::nullopt;
        reward.grade = skin->grad;
        reward.showSkinType = 1;
    } else if (reward.itemType == Type::Pet) {
        reward.grade = post.item_count;
        reward.cnt = 1;
    } else if (reward.itemType == Type::Cage) {
        reward.grade = CageGrade(post.item_idx);
    } else if (reward.itemType == Type::Eq) {
        reward.grade = post.item_count;
    }
    return reward;
}

void PostRewards::Reward(const ResPacketGetPostData& post) {
    Announce::Alert("post_reward_complete");
    if (post.item_type == "seasonPass") return Utils::GrantSeasonPass();
    if (post.item_type == "package") return RewardPackage(SpecDataManager::GetShoptSpecData(post.item_idx));

    std::optional<RewardData> reward = RewardDataConvert(post);
    // A missing card or skin row, or a word that maps to None, ends here with nothing granted.
    if (!reward || reward->itemType == Type::None) return;
    if (post.item_type != "monsterCard") return Show(Utils::RewardPayments(*reward, "Post", "Post"));
    reward->cnt = 0;  // one card, whatever the post counts
    Show(Utils::RewardPayments(*reward, "monster_card_mileage", "MonsterCard"));
}
