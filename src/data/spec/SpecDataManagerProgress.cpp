// Rows of missions, quests and notices, and the stage ladder, which goes on beyond its tables.
#include <algorithm>

#include "data/spec/SpecLookups.h"
#include "engine/base/Log.h"

// Serves mission, dialogue, quest, reward and notice rows, and works out the boss for a stage.
// Mission steps are positions counted from 1, so the table size is also the last step. Both boss
// lookups go through BossFrom, which searches the listed bosses and leaves later stages to
// BossBeyond. They return copies, because a computed boss has no row to point to.
int32_t SpecDataManager::LastMissionStep() { return int32_t(Spec().spec_mission.size()); }

const MissionSpecData* SpecDataManager::GetMissionSpecData(int32_t step) { return RowAt(Spec().spec_mission, step); }

const std::vector<DialogueSpecData>& SpecDataManager::GetDialogueSpecDatas() { return Spec().spec_dialogue; }

const std::vector<TriggerSpecData>& SpecDataManager::GetTriggerSpecDatas() { return Spec().spec_trigger; }

const std::vector<QuestSpecData>& SpecDataManager::GetQuestSpecDatas() { return Spec().spec_quest; }

const std::vector<DailyRewardSpecData>& SpecDataManager::GetDailyRewardSpecDataArray() {
    return Spec().spec_daily_reward;
}

Rows<NoteSpecData> SpecDataManager::GetNoteSpecDatas() {
    return AllRows(Spec().spec_note, [](const auto& row) { return row.platform == "all" || row.platform == "google"; });
}

const std::vector<WaveRewardSpecData>& SpecDataManager::GetWaveRewardSpecDatas() { return Spec().spec_wave_reward; }

namespace {

constexpr int32_t kLastListedBoss = 45, kStagesBetweenBosses = 1000, kBossMonsters = 7;

// The n-th boss after the last listed one. Its strength follows the stage that asks, not its own.
WaveRewardSpecData BossBeyond(const WaveRewardSpecData& last, int32_t n, int32_t stage) {
    const int64_t hpWeight = SpecDataManager::GetOptionValue("OVERED_STAGE_REGIONBOSS_HP_MULT_WEIGHT_1");
    const int64_t atkWeight = SpecDataManager::GetOptionValue("OVERED_STAGE_REGIONBOSS_DMG_MULT_WEIGHT");
    WaveRewardSpecData boss = last;
    boss.id += n;
    boss.wave += kStagesBetweenBosses * n;
    // Cycles through the ids 1 to 7: after a last id of 7, n = 1 gives 7 % 7 + 1 = 1. The max
    // keeps a negative remainder from giving an id below 1.
    boss.monster_id = std::max((last.monster_id + n - 1) % kBossMonsters, 0) + 1;
    // The weights are 64-bit so that the products are too; the constant alone is far beyond 32
    // bits.
    boss.hp = hpWeight * (stage - last.wave + 1) * hpWeight + 1'177'756'260'516'800;
    boss.atk = atkWeight * (stage / 10 - 4) + 200;
    Log::Debug("monster_id = " + std::to_string(boss.monster_id));
    return boss;
}

// The first boss at or after the stage, or the one `back` places before it.
std::optional<WaveRewardSpecData> BossFrom(int32_t stage, int32_t back) {
    const auto& bosses = SpecDataManager::GetWaveRewardSpecDatas();
    // Positions count from 1, so one place before the first boss is position 0, which has no row
    // and gives nullopt.
    const auto boss = [&](int64_t position) {
        const auto* row = RowAt(bosses, position - back);
        return row ? std::optional(*row) : std::nullopt;
    };
    const WaveRewardSpecData* last = nullptr;
    for (const auto& row : bosses) {
        if (row.id > kLastListedBoss) break;
        if (row.wave >= stage) return boss(&row - bosses.data() + 1);
        if (row.id == kLastListedBoss) last = &row;
    }
    // Without the row of the last listed boss there is nothing to extend, so the end of the table
    // is used.
    if (!last) return boss(std::ssize(bosses));
    // If the last boss is at wave 45000, stages 45001 to 46000 give n = 1 and stage 46001 gives n
    // = 2. With back = 1, n can be 0, which keeps the wave and id of the last listed boss but
    // still computes its strength.
    return BossBeyond(*last, (stage - last->wave - 1) / kStagesBetweenBosses + 1 - back, stage);
}

}  // namespace

std::optional<WaveRewardSpecData> SpecDataManager::GetWaveReward(int32_t stage) { return BossFrom(stage, 0); }
std::optional<WaveRewardSpecData> SpecDataManager::GetWaveRewardPrev(int32_t stage) { return BossFrom(stage, 1); }
