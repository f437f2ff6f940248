#include "stage/loop/Ladder.h"

#include <algorithm>

#include "cards/model/CardSpecs.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Bonus.h"
#include "rules/Chance.h"
#include "rules/Mastery.h"
#include "rules/MonsterFormulas.h"
#include "rules/Relic.h"
#include "rules/RewardFormulas.h"

static std::optional<WaveRewardSpecData> NextBoss(uint64_t stage) {
    return SpecDataManager::GetWaveReward(int32_t(std::min<uint64_t>(stage, INT32_MAX)));
}

int32_t Ladder::Region(uint64_t stage) { return NextBoss(stage).value().monster_id; }

std::optional<WaveRewardSpecData> Ladder::RewardBoss(uint64_t stage, uint64_t best) {
    const auto boss = NextBoss(stage);
    return boss && uint64_t(boss->wave) == stage && stage >= best ? boss : std::nullopt;
}

uint64_t Ladder::Advance(uint64_t stage, uint64_t best) {
    const int chance = stage < best ? Bonus::Of(Relic::StageSkip).Whole() + Bonus::Of(Mastery::StageSkip).Whole() : 0;
    return chance != 0 && Chance::AtLeast0To100(chance) ? 2 : 1;
}

uint64_t Ladder::SkippedStageGold(uint64_t stage, uint64_t advance) {
    const Bonus share = Bonus::CardSet(eMonsterCardSetBuff::jumped_stage_gold_get_up);
    if (!share) return 0;
    double gold = 0;
    for (uint64_t skipped = stage + 1; skipped < stage + advance; skipped++)
        gold += double(Utils::GetStageGold(Utils::GetWaveMonsterCnt(skipped), skipped));
    return Truncate<uint64_t>(gold * share.value / 100);
}

uint64_t Ladder::StageAfterDefeat(uint64_t stage, bool knowsRebirth) {
    // At or below it a defeat costs no stage, and before the first rebirth none leads below it.
    const uint64_t limit = SpecDataManager::GetStageOption("NOT_STAGE_DOWN_LIMIT");
    if (stage <= limit) return stage;
    const uint64_t fallen = stage - std::min(stage, SpecDataManager::GetStageOption("DEATH_DOWN_STAGE_CNT"));
    return std::max({fallen, knowsRebirth ? 0 : limit, uint64_t(1)});
}
