// The pieces of the dice board: a tile, the token and a die. Their templates are in events/BoardParts.
#pragma once

#include "engine/canvas/Widgets.h"

class HeroPreview;
struct SeasonEventBoardSpecData;

class EventBoardItem : public Component {
public:
    void SetData(const SeasonEventBoardSpecData* row);  // null: an empty tile
    void Select(bool isSelect);
    void ShowTurnEffect();  // only the start has one

private:
    Node *body{}, *goReward{}, *goMove{}, *goStart{}, *goSelect{}, *goTurnEffect{};
    Image *rewardItem{}, *arrow{}, *wayMark{};
    Text *textAmount{}, *textMove{}, *textStart{}, *textBonus{};
    Particles *particleEventCoin{}, *particleHome{};
    double heading = 0;  // of the way to the next tile, in degrees
    SCENE(Component, body, goReward, goMove, goStart, goSelect, goTurnEffect, rewardItem, arrow, wayMark, textAmount,
          textMove, textStart, textBonus, particleEventCoin, particleHome, heading)
};

// It has the size of a tile and lies over one by sharing its anchor.
class EventBoardPlayer : public Component {
public:
    static constexpr double PLAYER_MOVE_SPEED = 0.1;  // real seconds for a step

    void Dress();
    void SetItem(const EventBoardItem& tile);
    void Move(const EventBoardItem& tile);
    bool IsMove() const { return isMove; }

private:
    void Place(Vec2 anchor);

    HeroPreview* figure{};
    Particles* moveParticle{};
    SCENE(Component, figure, moveParticle)

    bool isMove = false;
};

class EventBoardDie : public Component {
public:
    void ShowFace(int shown);
    void Roll(int result, double speed);
    bool IsRolling() const { return rolling; }

    int face = 6;  // that it came to rest on last

private:
    void Created() override;

    Image* imageDice{};
    Puppet* spineDice{};
    Particles* landing{};
    SCENE(Component, imageDice, spineDice, landing)

    bool rolling = false;
};
