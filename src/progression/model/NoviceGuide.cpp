/*
 * Compares the player's level, returning count and recent defeats with their limits: the level
 * must lie below its threshold, the defeats need only reach theirs.
 */
#include "progression/model/NoviceGuide.h"

#include "data/GameSession.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"

bool NoviceGuide::IsForHero() {
    return PlayerDataManager::GetLevel() < SpecDataManager::GetOptionValue("NOVICE_GUIDE_POPUP_LEVEL_THRESHOLD") &&
           PlayerDataManager::GetReturningCount() > 0;
}

bool NoviceGuide::IsDue() {
    return GameSession::StageFailCount >= SpecDataManager::GetOptionValue("NOVICE_STAGE_FAIL_COUNT_THRESHOLD");
}
