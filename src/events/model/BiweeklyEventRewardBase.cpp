#include "events/model/BiweeklyEventRewardBase.h"

#include <algorithm>

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/Rewards.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Resources.h"
#include "events/model/BiweeklyThemeLocalizer.h"

namespace {

using Type = eItemType;
constexpr auto kNoSource = eBiweeklyEventPassPointRewardType::None;

std::optional<RewardData> TakeFirst(std::vector<RewardData>& rewards, Type type) {
    const auto found = std::ranges::find(rewards, type, &RewardData::itemType);
    if (found == rewards.end()) return std::nullopt;
    const RewardData taken = *found;
    rewards.erase(found);
    return taken;
}

}  // namespace

std::optional<RewardData> BiweeklyEventRewardBase::StaticCreateRewardDataByString(std::string_view rewardType,
                                                                                  int32_t rewardCount) {
    const Type type = Utils::GetStringToItemType(rewardType);
    if (type == Type::None) {
        NotBuilt("biweekly events: the reward words of the board");
        return std::nullopt;
    }
    if (type == Type::Eq) {
        const auto* row = SpecDataManager::GetEquipmentSpecData(rewardCount);
        return row ? std::optional(RewardData(type, -1, row->group, row->grade)) : std::nullopt;
    }
    if (type == Type::Cage) {
        const auto* row = SpecDataManager::GetCageSpec(rewardCount);
        return row ? std::optional(RewardData(type, 1, row->id, row->grade)) : std::nullopt;
    }
    return RewardData(type, rewardCount);
}

std::vector<RewardData> BiweeklyEventRewardBase::StaticGetRewardFromList(std::vector<RewardData> rewards,
                                                                         const std::string& at,
                                                                         const std::string& at_detail) {
    std::vector<RewardData> granted;
    if (const auto vip = TakeFirst(rewards, Type::VipPoint)) {
        PlayerDataManager::GetVipInfo().AddPoint(vip->cnt, at, at_detail, false);
        granted.push_back(*vip);
    }
    if (const auto points = TakeFirst(rewards, Type::BiweeklyEventPoint)) {
        BiweeklyEventPassData::OnShowPoint(kNoSource, 1);
        if (const auto& pass = PlayerDataManager::GetBiweeklyEventDataSet()._eventPass)
            pass->AddPoint(points->cnt, 1, kNoSource, false);
        granted.push_back(*points);
    }
    for (RewardData& reward : rewards)
        for (const RewardData& given : Utils::RewardPayments(reward, at_detail, at)) granted.push_back(given);
    return granted;
}

void BiweeklyEventRewardBase::StaticShowRewardFromList(std::vector<RewardData> rewards) {
    TakeFirst(rewards, Type::BiweeklyEventPass);
    if (TakeFirst(rewards, Type::VipPoint)) VipInfo::OnShowPoint();
    if (TakeFirst(rewards, Type::BiweeklyEventPoint)) BiweeklyEventPassData::OnShowPoint(kNoSource, 1);
    if (rewards.empty()) return;
    const std::string title = ToLocalizedString(BiweeklyThemeLocalizer::GetThemeKey("reward_title"));
    Announce::Reward(eRewardPopupType::BiweeklyEvent, title, "", rewards);
}
