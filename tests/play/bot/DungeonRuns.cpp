#include "DungeonRuns.h"

#include "Diary.h"
#include "Guide.h"
#include "Hands.h"
#include "data/player/PlayerDataManager.h"
#include "data/time/PeriodicItem.h"
#include "dungeons/modes/RelicsDungeon.h"
#include "dungeons/screens/StartDungeon.h"
#include "engine/base/Clock.h"
#include "rules/HeroStatSystem.h"

static constexpr double kGrowthForAnotherTry = 1.25;
static constexpr double kLongestRun = 240;

static int64_t Power() { return HeroStatSystem::Instance->GetHeroForce(); }

std::optional<int> DungeonRuns::LevelToRun(eDungeon dungeon) const {
    const int next =
        dungeon == eDungeon::Scroll ? PlayerDataManager::GetEnhanceStage() + 1 : Dungeons::GetCurrentLevel(dungeon);
    if (Dungeons::IsCleared(dungeon, next)) return next;
    const Attempt& last = lastAttempts.at(size_t(dungeon));
    const bool failedLately = last.level == next && double(Power()) < kGrowthForAnotherTry * double(last.power);
    const bool advised = uint64_t(Power()) >= Dungeons::GetNeededForce(dungeon, next);
    if (!failedLately && (advised || Guide::AsksFor(dungeon))) return next;
    return next > 0 ? std::optional(next - 1) : std::nullopt;
}

bool DungeonRuns::TryEnter() {
    for (const eDungeon dungeon : {eDungeon::Scroll, eDungeon::Equipment, eDungeon::Stone, eDungeon::Gold}) {
        if (!Dungeons::IsUnlocked(dungeon) || Dungeons::GetToken(dungeon)->Count() == 0) continue;
        if (PlayerDataManager::GetReturnCnt() == 0 && !Guide::AsksFor(dungeon)) continue;
        const std::optional<int> level = LevelToRun(dungeon);
        if (!level) continue;
        const auto type =
            Dungeons::CanSweep(dungeon, *level) ? eDungeonEnterType::ImmediateClear : eDungeonEnterType::Normal;
        if (!Dungeons::CheckEntry({dungeon, *level, type})) continue;
        if (!Dungeons::IsCleared(dungeon, *level)) lastAttempts.at(size_t(dungeon)) = {*level, Power()};
        if (Guide::AsksFor(dungeon)) Diary::NoteSent(Dungeons::GetNeededForce(dungeon, *level));
        enteredAt = Clock::game;
        StartDungeon({dungeon, *level, type});
        return true;
    }
    return false;
}

void DungeonRuns::EnterShown() {
    if (Hands::Tap("buttonStart")) enteredAt = Clock::game;
}

void DungeonRuns::Watch() {
    if (Clock::game > enteredAt + kLongestRun && RelicsDungeon::ins) RelicsDungeon::ins->ExitDungeon();
}
