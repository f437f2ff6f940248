// The page of the dice board. It replays moves that DiceBoard has already granted. The template events/Board.
#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Routine.h"
#include "events/model/DiceBoard.h"
#include "events/season/EventViewBase.h"

class EventBoardDie;
class EventBoardItem;
class EventBoardPlayer;

class EventGameView : public EventViewBase {
public:
    void UpdateView() override;

    // ---- For the debug menu. None spends a die.
    void cheat();  // only the message of a forward tile
    void CheatDouble();
    void CheatDiceValue(int sum);
    void CheatDiceImmediate(int throws);  // without their walks

private:
    void Created() override;
    void Hidden() override;

    void CreateBoard();
    void UpdateCurrencyUI();
    void SetPlayerPosition(int tile);
    void UpdateSelect();
    EventBoardItem& GetBoardTile(int tile) const { return *listBoardItem.at(size_t(tile - 1)); }

    // ---- A turn
    void OnClickThrowDice();
    Routine ProcessGameStart(int dice1, int dice2);
    Routine ProcessDice(int dice1, int dice2);
    Routine ProcessDouble();
    Routine ProcessPlayerMove(int moveCount);
    void ShowMoveInfo(int steps);
    void HideMoveInfo();
    void EndTurn();

    std::vector<EventBoardItem*> listBoardItem;  // around the loop, from the start
    EventBoardPlayer* player{};
    EventBoardDie *die1{}, *die2{};
    Button* buttonThrow{};
    Text *textDice{}, *textDiceResult{}, *textMoveInfo{};
    Node *hint{}, *goDoubleEffect{};
    SCENE(EventViewBase, listBoardItem, player, die1, die2, buttonThrow, textDice, textDiceResult, textMoveInfo, hint,
          goDoubleEffect)

    int shownTile = 1;              // behind the record's while the token walks
    std::optional<BoardMove> turn;  // being replayed
};
