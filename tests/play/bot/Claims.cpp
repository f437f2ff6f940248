// Whatever is free for the taking.
#include "Chores.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/Mileage.h"
#include "growth/model/Clovers.h"
#include "progression/model/DailyLadder.h"
#include "progression/model/Notes.h"
#include "progression/model/PostHandler.h"
#include "progression/model/QuestSystem.h"
#include "progression/model/WorldMap.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/StagePassRules.h"
#include "shop/model/VipRules.h"

namespace {

using Player = PlayerDataManager;

void ClaimMail() {
    for (const NoteSpecData* note : SpecDataManager::GetNoteSpecDatas())
        if (!Notes::IsClaimed(*note)) Notes::Claim(*note);
    for (const Post& post : PostHandler::GetPosts())
        if (!PostHandler::IsClaiming()) PostHandler::Claim(post);
}

void ClaimQuests() {
    for (const eQuestGroup group : {eQuestGroup::Daily, eQuestGroup::Weekly})
        if (QuestSystem::IsAnyClaimable(group)) QuestSystem::ClaimAll(group);
}

void ClaimChests() {
    for (const WorldArea& area : WorldMap().areas)
        if (area.GetState() == WorldArea::State::ChestWaiting) WorldMap::ClaimBossWaveReward(area);
}

void ClaimVipRewards() {
    for (int32_t level = 1; level <= VipRules::Level(); level++)
        for (size_t place = 0; const RewardData& reward : VipRules::GetRewardDatas(level)) {
            if (VipRules::RewardState(level, reward) == PassCellState::Claimable) VipRules::Claim(level, place);
            place++;
        }
}

void ClaimPasses() {
    if (StagePassRules::CanShow()) StagePassRules::Claim(ClaimableCells(StagePassRules::Steps()));
    if (Player::GetBestStage() < SpecDataManager::GetStageOption("SEASONPASS_OPEN_STAGE")) return;
    SeasonPassRules::SeasonEndCheck();
    SeasonPassRules::Claim(ClaimableCells(SeasonPassRules::Steps()));
    ClaimVipRewards();
}

}  // namespace

uint64_t Chores::Balance(CurrencyType currency) { return Player::GetCurrency(currency); }

void Chores::ClaimRewards() {
    if (DailyLadder::IsOffered() && DailyLadder::IsDue()) DailyLadder::Collect();
    if (Player::GetOption().shopOpened) ClaimMail();
    if (Player::GetOption().questOpened) ClaimQuests();
    if (Equipment::CanClaimMileage()) Equipment::ClaimMileage();
    ClaimChests();
    ClaimPasses();
}

// The half minute of each advertisement is not played: the game stands still meanwhile.
void Chores::LightClovers() {
    if (!Clovers::IsUnlocked()) return;
    for (int32_t slot = 0; slot < Clovers::kCount; slot++) {
        Clovers::LevelUp(slot);
        if (slot != Clovers::kSpeedSlot && Clovers::SecondsLeft(slot) == 0) Clovers::ActivateBuff(slot);
    }
}
