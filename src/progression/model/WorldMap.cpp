#include "progression/model/WorldMap.h"

#include <algorithm>

#include "analytics/NewAppEvent.h"
#include "core/NumberText.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "data/spec/WaveSpecs.h"
#include "dungeons/model/DungeonEntry.h"
#include "rules/Rewards.h"

WorldArea::State WorldArea::GetState() const {
    const uint64_t best = PlayerDataManager::GetBestStage();
    if (best <= uint64_t(from)) return State::Locked;
    if (best <= uint64_t(wave)) return State::InProgress;
    return PlayerDataManager::IsRewardedWave(id) ? State::Taken : State::ChestWaiting;
}

double WorldArea::Share(uint64_t stage) const {
    return std::clamp((double(stage) - from) / std::max(1, wave - from), 0.0, 1.0);
}

WorldMap::WorldMap() {
    const int32_t size = SpecDataManager::GetOptionValue("WORLD_MAP_SIZE");
    for (const WaveRewardSpecData& row : SpecDataManager::GetWaveRewardSpecDatas()) {
        if (std::ssize(areas) >= size) break;
        WorldArea area(row);
        area.from = areas.empty() ? 0 : areas.back().wave;
        area.recommendedPower = row.power;
        areas.push_back(area);
    }
}

int WorldMap::IndexOf(uint64_t stage) const {
    int index = 0;
    while (index + 1 < std::ssize(areas) && stage > uint64_t(areas[size_t(index)].wave)) index++;
    return index;
}

int WorldMap::DefaultIndex() const {
    const auto chest = std::ranges::find(areas, WorldArea::State::ChestWaiting, &WorldArea::GetState);
    return chest != areas.end() ? int(chest - areas.begin()) : IndexOf(PlayerDataManager::GetBestStage());
}

void WorldMap::RefreshRedDot() {
    const std::vector<WorldArea> areas = WorldMap().areas;
    const auto chests = std::ranges::count(areas, WorldArea::State::ChestWaiting, &WorldArea::GetState);
    GameHost::SetNotification(kRedDot, chests > 0);
}

RewardShowing WorldMap::ClaimBossWaveReward(const WorldData& world) {
    std::vector<RewardData> rewards;
    for (RewardData entry : world.rewardDatas)
        std::ranges::move(Utils::RewardPayments(entry, "WAVE_BOSS_REWARD", "Dungeon"), std::back_inserter(rewards));
    PlayerDataManager::AddRewardedWave(world.id);
    RefreshRedDot();
    NewAppEvent::BossClearRewardEarned(PlayerDataManager::GetStage(), world.id);
    return {.type = eRewardPopupType::WaveBossClear,
            .title = ToLocalizedString(TextKey::kGuardianDefeated),
            .subTitle = Format(ToLocalizedString("stage_numbered"), NumberText(world.wave, "N0")),
            .rewards = std::move(rewards),
            .onClosed = Dungeons::AnnounceScrolls,
            .picture = Sprite(Format("boss_picture_{0}", world.monsterId))};
}
