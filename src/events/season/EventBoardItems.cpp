/*
 * Draws and animates the pieces of the dice board. A tile dresses itself from its table row and
 * the art of the season, the token hops between the anchors of tiles, and a die plays a roll or
 * shows a face. The pieces decide no rules: the caller gives the tile to go to and the number to
 * roll. It can follow the animations through IsMove and IsRolling.
 */
#include "events/season/EventBoardItems.h"

#include <cmath>
#include <numbers>

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "equipment/model/EquipmentRecords.h"
#include "events/model/DiceBoard.h"
#include "events/season/SeasonArt.h"
#include "ui/rewards/RewardFace.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/HeroPreview.h"

COMPONENT(EventBoardItem)
COMPONENT(EventBoardPlayer)
COMPONENT(EventBoardDie)

// ---- A tile

void EventBoardItem::SetData(const SeasonEventBoardSpecData* row) {
    using enum eEventBoardRewardType;
    // A null row becomes NONE with no reward and a count of 0. The reward, move and start groups
    // are then all hidden, while the way mark still shows.
    const eEventBoardRewardType kind = row ? row->RewardType() : NONE;
    const eItemType reward = row ? DiceBoard::RewardOf(*row) : eItemType::None;
    const int32_t count = row ? row->GetRewardCnt() : 0;
    const SeasonAutomationSpecData& art = SeasonArt::Row();

    goReward->SetActive(reward != eItemType::None);
    if (reward != eItemType::None) rewardItem->sprite = RewardFace::Of(RewardData(reward, count)).icon;
    textAmount->text = Utils::GetThousandCommaText(count);

    goMove->SetActive(kind == FORWARD || kind == BACK);
    wayMark->node->turn = heading;
    wayMark->node->SetActive(!goMove->ActiveSelf());
    // A tile that sends the token back points against the way: with a heading of 90 its arrow
    // stands at 270.
    arrow->node->turn = heading + (kind == BACK ? 180 : 0);
    textMove->text = Format(ToLocalizedSeasonString(kind == BACK ? "board_back" : "board_forward"), count);
    textMove->color = SeasonArt::ColorOf(art.color_normal_arrow_text);

    goStart->SetActive(kind == START);
    textStart->color = SeasonArt::ColorOf(art.color_board_start_1_text);
    textBonus->color = SeasonArt::ColorOf(art.color_board_start_2_text);
    // Reuses the amount written above, which is filled in even while the reward group is hidden. A
    // start tile with a count of 500 reads "+500".
    textBonus->text = "+" + textAmount->text;
    goTurnEffect->SetActive(false);
    particleEventCoin->sprite = GameResourceManager::GetSeasonEventSprite(SeasonAutomationType::event_coin);
    SeasonArt::DressTrail(*particleHome);
}

void EventBoardItem::Select(bool isSelect) {
    goSelect->SetActive(isSelect);
    if (!isSelect) return;
    // A pulse still running would compete with the new one for the scale. Deselecting returns
    // earlier and lets the pulse finish at its normal size.
    Tweens::KillAll(body);
    Sequence(body)
        .Then(ScaleTo(body, 0.9, 0.1).Curve(Ease::Linear))
        .Then(ScaleTo(body, 1, 0.2).Curve(Ease::OutBack))
        .Real();
}

void EventBoardItem::ShowTurnEffect() {
    if (!goStart->ActiveSelf()) return;
    goTurnEffect->SetActive(true);
    After(1.2, [this] { goTurnEffect->SetActive(false); }).For(this).Real();
}

// ---- The token

void EventBoardPlayer::Dress() {
    const auto weapon = PlayerDataManager::Weapon1();
    // Without a weapon in the first slot the figure still needs a class, so it falls back to the
    // greatsword.
    figure->ShowOwn(weapon ? weapon->weaponClass : eWeaponClass::Greatsword);
    SeasonArt::DressTrail(*moveParticle);
}

void EventBoardPlayer::Place(Vec2 anchor) { node->box->anchorMin = node->box->anchorMax = node->box->pivot = anchor; }

void EventBoardPlayer::SetItem(const EventBoardItem& tile) {
    // Stops a hop under way, which would otherwise pull the token off this tile again. Move also
    // ends here, so this is where isMove is cleared.
    Tweens::KillAll(node);
    Place(tile.node->box->anchorMin);
    node->position.y = 0;
    isMove = false;
    moveParticle->Stop();
}

void EventBoardPlayer::Move(const EventBoardItem& tile) {
    constexpr double kHop = 22;
    Tweens::KillAll(node);
    isMove = true;
    moveParticle->Play();
    const Vec2 from = node->box->anchorMin, to = tile.node->box->anchorMin;
    // A step straight up or down has no side to face, so the figure keeps the one it had.
    if (from.x != to.x) figure->node->mirrored = to.x < from.x;
    // The anchor moves evenly while the height follows half a sine wave: 0 at the start, 22 at a
    // share of 0.5, and 0 again on arrival.
    const auto hop = [=, this](double share) {
        Place(from + (to - from) * share);
        node->position.y = kHop * std::sin(share * std::numbers::pi);
    };
    // The tile is held by reference until the step ends, so it must outlive the animation.
    Progress(node, PLAYER_MOVE_SPEED, hop).Curve(Ease::Linear).OnEnd([this, &tile] { SetItem(tile); }).Real();
}

// ---- A die

void EventBoardDie::Created() {
    spineDice->onComplete.Add(this, [this](const std::string&) {
        // Clearing the flag while reading it plays the landing once for a roll. After ShowFace has
        // cleared it, a late completion does nothing.
        if (std::exchange(rolling, false)) landing->Play();
    });
}

void EventBoardDie::ShowFace(int shown) {
    face = shown;
    rolling = false;
    spineDice->node->SetActive(false);
    imageDice->node->SetActive(true);
    imageDice->sprite = GameResourceManager::GetDiceNumber(face, &SeasonArt::Row());
}

void EventBoardDie::Roll(int result, double speed) {
    const std::string puppet = GameResourceManager::GetSkeleton(SeasonArt::Row().dice_spine);
    // Without a skeleton for this season's die the result appears at once; rolling stays false and
    // no landing plays.
    if (puppet.empty()) return ShowFace(result);
    imageDice->node->SetActive(false);
    spineDice->node->SetActive(true);
    spineDice->SetData(puppet);
    spineDice->speed = speed;
    spineDice->Play(NumberText(result), false);
    rolling = true;
}
