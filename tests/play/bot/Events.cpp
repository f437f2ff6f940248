// What the two events give for nothing. The festival's coins are left unspent.
#include "Chores.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/Billboard.h"
#include "events/model/BiweeklyDaily.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyPass.h"
#include "events/model/DiceBoard.h"
#include "events/model/GrandRewards.h"
#include "events/model/SeasonEventPass.h"
#include "rules/TimingFormulas.h"

namespace {

using Player = PlayerDataManager;

// The pass is brought up to date before it is asked, since the question and the claim both rest on
// its present state. The claim then covers every step up to Steps() at once.
void ClaimPass(EventPass& pass) {
    pass.BringUpToDate();
    if (pass.IsExistClaimAble()) pass.ClaimEverything(pass.Steps());
}

void PickFromTheBoard() {
    const auto kinds = GrandRewards::KindsOf(Biweekly::Event().curEventThemeType);
    // A new board is laid only when one is due and costs nothing. The test for an empty list of
    // kinds must come before front().
    if (Billboard::CheckNeedReset() && Billboard::IsResetFree() && !kinds.empty())
        if (const auto grand = GrandRewards::Draw(kinds.front())) Billboard::ResetBillboard(grand->type, grand->id);
    // Picks go on until the board needs a reset, the currency check objects or a pick fails.
    while (!Billboard::CheckNeedReset() && !Billboard::CheckNeedCurrency() && Billboard::Pick())
        Billboard::isPlaying = false;
}

void PlayBiweeklyEvent() {
    // An id of 0 or less counts as no event.
    if (!Utils::IsBiweeklyEventStageConditionOpen() || Biweekly::Event()._id <= 0) return;
    for (const BiweeklyDaily::Day& day : BiweeklyDaily::Days())
        if (BiweeklyDaily::StateOf(day.step) == BiweeklyDaily::State::Today) BiweeklyDaily::GetReward(day);
    ClaimPass(BiweeklyPass::Get());
    PickFromTheBoard();
}

void PlayFestival() {
    const DynamicSeasonEventData& festival = Player::GetDynamicSeasonEventData();
    if (Player::GetBestStage() < SpecDataManager::GetStageOption("EVENT_SPRING_UNLOCK_STAGE")) return;
    if (!festival.IsValid()) return;
    SeasonEventPass pass;
    ClaimPass(pass);
    while (festival.eventDice > 0 && DiceBoard::SpendDie()) {
        // The first roll gets a line of its own because C++ leaves the order of two calls in one
        // argument list open. Written as arguments, the two dice could change places.
        const int32_t first = DiceBoard::RollDie();
        DiceBoard::Move(first, DiceBoard::RollDie());
    }
}

}  // namespace

void Chores::PlayEvents() {
    PlayBiweeklyEvent();
    PlayFestival();
}
