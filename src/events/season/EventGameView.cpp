/*
 * Plays out on screen a move that DiceBoard has already worked out. A throw spends a die, rolls
 * two numbers and hands them to ProcessGameStart, which stores the move in turn and then awaits
 * the dice and each leg of the walk. While turn is set, UpdateView and further throws return at
 * once, so the board stays as it was when thrown on. EndTurn clears turn after a full walk and
 * Hidden clears it when the page goes away early, and both of them show the reward.
 */
#include "events/season/EventGameView.h"

#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "events/model/SeasonRecords.h"
#include "events/season/EventBoardItems.h"
#include "events/season/SeasonHub.h"
#include "ui/frame/GameUIManager.h"

COMPONENT(EventGameView)

namespace {

constexpr double DICE_RESULT_GAP_TIME = 1, RESULT_MOVE_EFFECT_TIME = 1, DOUBLE_DICE_EFFECT_TIME = 1,
                 DOUBLE_DICE_SHOW_FLY_TIME = 0.75;

}  // namespace

void EventGameView::Created() {
    buttonThrow->onClick += [this] { OnClickThrowDice(); };
}

// The turn's routines have ended with the page. Its reward is shown once the stack of windows is in order again.
void EventGameView::Hidden() {
    if (!turn) return;
    // The rewards are copied into the callback because turn is reset before it runs.
    After(0, [rewards = turn->rewards] { DiceBoard::ShowReward(rewards); }).For(this).Real();
    turn.reset();
    Hub().ShowHideLock(false);
}

void EventGameView::UpdateView() {
    if (turn) return;  // the walk goes on over the board that it was thrown on; its end refreshes the page
    CreateBoard();
    player->Dress();
    // Outside a turn the token stands where the record says. During a walk shownTile runs on its
    // own, one tile at a time.
    SetPlayerPosition(DiceBoard::Position());
    HideMoveInfo();
    textDiceResult->text.clear();
    goDoubleEffect->SetActive(false);
    hint->SetActive(true);
    for (EventBoardDie* die : {die1, die2}) die->ShowFace(die->face);
    UpdateCurrencyUI();
}

void EventGameView::CreateBoard() {
    // Tiles are numbered from 1 in the order of the list, the same numbering that GetBoardTile
    // undoes with its minus one.
    for (int tile = 1; EventBoardItem * item : listBoardItem) item->SetData(DiceBoard::Tile(tile++));
}

void EventGameView::UpdateCurrencyUI() {
    const uint32_t dice = PlayerDataManager::GetDynamicSeasonEventData().eventDice;
    textDice->text = Utils::GetThousandCommaText(dice);
    // This only sets the look of the button. Whether a throw goes ahead is decided by SpendDie in
    // OnClickThrowDice.
    buttonThrow->style = dice > 0 ? "primary" : "unaffordable";
    RefreshParentUI();
}

void EventGameView::SetPlayerPosition(int tile) {
    shownTile = DiceBoard::Advance(tile, 0);
    player->SetItem(GetBoardTile(shownTile));
    UpdateSelect();
}

void EventGameView::UpdateSelect() {
    for (int tile = 1; EventBoardItem * item : listBoardItem) item->Select(tile++ == shownTile);
}

// ---- A turn

void EventGameView::OnClickThrowDice() {
    // The running turn is tested first, so a click during a walk does not spend a die.
    if (turn || !DiceBoard::SpendDie()) return;
    UpdateCurrencyUI();
    // The first roll has a statement of its own because C++ leaves the order of two calls within
    // one argument list open.
    const int dice1 = DiceBoard::RollDie();
    ProcessGameStart(dice1, DiceBoard::RollDie());
}

Routine EventGameView::ProcessGameStart(int dice1, int dice2) {
    // CheatDouble and CheatDiceValue start here directly, so the test for a running turn is needed
    // again.
    if (turn) co_return;
    turn = DiceBoard::Move(dice1, dice2);
    // The routine walks its own copy of the legs, so the loop does not reach into turn, which
    // Hidden may reset.
    const std::vector<int32_t> legs = turn->legs;
    Hub().ShowHideLock(true);
    buttonThrow->style = "unaffordable";
    hint->SetActive(false);

    co_await ProcessDice(dice1, dice2);
    // The first leg comes from the dice and gets no message; each later one comes from a tile and
    // is announced. With legs 7 and -2 the token walks seven tiles, the message for two back stays
    // for a second, then it walks back two.
    for (bool byArrow = false; const int steps : legs) {
        if (std::exchange(byArrow, true)) {
            ShowMoveInfo(steps);
            co_await RealSeconds(RESULT_MOVE_EFFECT_TIME);
            HideMoveInfo();
        }
        co_await ProcessPlayerMove(steps);
    }
    co_await Seconds(0.5);
    EndTurn();
}

Routine EventGameView::ProcessDice(int dice1, int dice2) {
    ZTSound::PlaySound("sfx_dice_roll");
    die1->Roll(dice1, Random::Real(0.8, 1.3));
    co_await RealSeconds(Random::Real(0.1, 0.3));
    die2->Roll(dice2, Random::Real(1, 1.3));
    // Both lengths are random and die2 starts later, so either die may stop last. Both are awaited
    // before the result counts as shown.
    co_await Until([this] { return !die1->IsRolling() && !die2->IsRolling(); });
    if (dice1 == dice2) co_await ProcessDouble();
    co_await RealSeconds(DICE_RESULT_GAP_TIME);
    die1->ShowFace(dice1);
    die2->ShowFace(dice2);
}

Routine EventGameView::ProcessDouble() {
    co_await Seconds(0.3);
    goDoubleEffect->SetActive(true);
    co_await Seconds(DOUBLE_DICE_SHOW_FLY_TIME);
    GameUIManager::SpawnFXGet("dice", 1, goDoubleEffect, -1);
    ZTSound::PlaySound("sfx_dice_double");
    // The effect is visible for 1 second in all: 0.75 before the burst and the remaining 0.25
    // after it. DOUBLE_DICE_EFFECT_TIME must therefore not fall below DOUBLE_DICE_SHOW_FLY_TIME.
    co_await Seconds(DOUBLE_DICE_EFFECT_TIME - DOUBLE_DICE_SHOW_FLY_TIME);
    goDoubleEffect->SetActive(false);
}

Routine EventGameView::ProcessPlayerMove(int moveCount) {
    ZTSound::PlaySound("sfx_dice_playermove");
    const int step = moveCount > 0 ? 1 : -1;
    // The sign gives the direction and the size gives the number of single steps. For -3 the text
    // counts 3, 2, 1 while shownTile goes back one tile each time, and 0 is written after the
    // loop.
    for (int left = std::abs(moveCount); left > 0; left--) {
        textDiceResult->text = NumberText(left);
        shownTile = DiceBoard::Advance(shownTile, step);
        player->Move(GetBoardTile(shownTile));
        co_await Until([this] { return !player->IsMove(); });
        // The highlight follows only once the token has arrived.
        UpdateSelect();
        if (step > 0) GetBoardTile(shownTile).ShowTurnEffect();
    }
    textDiceResult->text = "0";
}

void EventGameView::ShowMoveInfo(int steps) {
    constexpr double kSlide = 120;
    Node* message = textMoveInfo->node;
    textMoveInfo->text =
        Format(ToLocalizedString(steps > 0 ? "season_event_forward" : "season_event_back"), std::abs(steps));
    textDiceResult->node->SetActive(false);
    message->SetActive(true);
    // A slide still running from an earlier message would go on moving the node away from the
    // start position set next.
    Tweens::KillAll(message);
    // A forward message slides in from the left and a backward one from the right, both ending at
    // 0.
    message->position.x = steps > 0 ? -kSlide : kSlide;
    MoveXTo(message, 0, 0.3).Curve(Ease::OutBack).Real();
}

void EventGameView::HideMoveInfo() {
    textMoveInfo->node->SetActive(false);
    textDiceResult->node->SetActive(true);
}

void EventGameView::EndTurn() {
    // The exchange empties turn while handing over its rewards. This has to come before
    // UpdateView, which would otherwise return without refreshing the page.
    DiceBoard::ShowReward(std::exchange(turn, std::nullopt)->rewards);
    Hub().ShowHideLock(false);
    UpdateView();
}

// ---- For the debug menu

void EventGameView::cheat() {
    hint->SetActive(false);
    ShowMoveInfo(1);
    After(RESULT_MOVE_EFFECT_TIME, [this] { UpdateView(); }).For(this).Real();
}

void EventGameView::CheatDouble() {
    const int face = DiceBoard::RollDie();
    ProcessGameStart(face, face);
}

// The second die shows 1 as long as the first can make up the rest.
void EventGameView::CheatDiceValue(int sum) {
    // A sum of 9 gives 6 and 3, and a sum of 4 gives 3 and 1. Sums outside 2 to 12 end at the
    // nearest possible throw, so 15 becomes 6 and 6.
    const int dice2 = std::clamp(sum - 6, 1, 6);
    ProcessGameStart(std::clamp(sum - dice2, 1, 6), dice2);
}

void EventGameView::CheatDiceImmediate(int throws) {
    DiceBoard::ShowReward(DiceBoard::MoveRepeatedly(throws));
    UpdateView();
}
