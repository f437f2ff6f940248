#include "stage/scenery/Follower.h"

#include "battle/field/Motion.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/Enemy.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"

COMPONENT(Follower)

static constexpr double kDepth = -10;
static constexpr double kRushLift = 5;  // above the hero, where it settles
static constexpr double kLongestLookAhead = 3.5;
static constexpr double kFarthestFramed = 21;  // a boss farther from the hero is a monster like any other
// Shares of a gap that it closes in a sixtieth of a second.
static constexpr double kLookAheadShare = 0.005, kLookAtBossShare = 0.03, kFramingShare = 0.12, kReachShare = 0.03;
static constexpr double kWidenShare = 0.1;    // a hero who leaps back from a boss would lose him behind the bars
static constexpr double kReturnShare = 0.12;  // back to the hero, while he leaves the stage
// The screen is low: any more hides the hero behind the bars.
static constexpr double kLowestLookAhead = -1.2, kHighestLookAhead = 1.5;
// From a unit's feet: its ring below, its bar and its damage numbers above. A master is higher.
static constexpr double kRingDepth = 0.4, kHeroHeight = 2.4, kBossHeight = 3.7, kBossWidth = 2.4;
static constexpr double kAboveBar = 0.4;

void Follower::Created() {
    if (ins) return;
    ins = this;
    Enemy::OnShown.Add(this, [this](Enemy& enemy) {
        offsetCorrecterList.push_back(enemy.node);
        if (enemy.IsBoss()) boss = enemy.node;
    });
    Enemy::OnHidden.Add(this, [this](Enemy& enemy) { std::erase(offsetCorrecterList, Ref(enemy.node)); });
}

void Follower::FirstFrame() { update = bool(playerObject); }

void Follower::ForceMove(Vec3 pos) {
    if (ins) ins->node->position = {pos.x, pos.y, kDepth};
}

void Follower::Await(Node* boss) {
    if (ins) ins->awaited = boss;
}

Vec2 Follower::CorrectedCenter() const {
    Vec2 sum;
    int count = 0;
    for (const Ref<Node>& monster : offsetCorrecterList) {
        if (!monster) continue;
        sum += monster->WorldPosition();
        count++;
    }
    return count > 0 ? sum / count : Vec2();
}

void Follower::AfterFrame() {
    if (!update || !playerObject) return;
    const Vec2 hero = playerObject->Drawn().at;  // between its physics steps, or slow motion stutters
    const Vec2 tracked = Tracked(hero);
    node->position = Vec3(tracked, node->position.z) + Utils::shake;
    if (notArea) return;
    if (ZTGame::ins && ZTGame::ins->_isRush && !ZTGame::ins->_isChangeStage)
        node->position.y += kRushLift * TrackingShare();
    if (forceCorrectMode) node->position = forceCorrectOffSet + Utils::shake;
    LookAhead(hero, tracked);
    FramePair(hero);
}

double Follower::TrackingShare() const { return ShareInFrame(std::clamp(cameraTrackingSpeed, 0.0, 1.0)); }

Vec2 Follower::Tracked(Vec2 hero) const {
    const Vec2 camera = node->position;
    if (camera == hero) return camera;
    return camera + (hero + offSet + Vec2(0, pairLift) - camera) * TrackingShare();
}

const Node* Follower::Framed() const {
    const bool hasBoss = boss && (boss->Active() || boss == awaited);
    const Node* other = hasBoss ? boss.Get() : guarded && guarded->Active() ? guarded.Get() : nullptr;
    const bool isNear = other && Distance(playerObject->WorldPosition(), other->WorldPosition()) < kFarthestFramed;
    return isNear ? other : nullptr;
}

static double HeightOf(const Node& boss) {
    const Entity* unit = boss.Get<Entity>();
    return std::max(kBossHeight, unit ? unit->GetHpPosition().y - boss.WorldPosition().y + kAboveBar : 0);
}

void Follower::LookAhead(Vec2 hero, Vec2 tracked) {
    const Node* other = Framed();
    if (ZTGame::ins && ZTGame::ins->_isChangeStage) corrector = hero + offSet * (1 - ShareInFrame(kReturnShare));
    else if (ZTEntity::Suspended()) corrector = hero;
    else if (other) corrector += ((tracked + other->WorldPosition()) / 2 - corrector) * ShareInFrame(kLookAtBossShare);
    else if (offsetCorrecterList.empty()) corrector = hero;
    else corrector += ((tracked + CorrectedCenter()) / 2 - corrector) * ShareInFrame(kLookAheadShare);
    offSet = corrector - hero;
    // Halfway to the boss, and less again the more one of them would have to leave the picture.
    const double apart = other ? Distance(hero, other->WorldPosition()) : 0;
    const double longest =
        std::max(kLongestLookAhead, std::min(apart / 2, kLongestLookAhead + (kFarthestFramed - apart) / 2));
    if (offSet.Length() > longest) offSet = offSet.Unit() * longest;
    offSet.y = std::clamp(offSet.y, kLowestLookAhead, kHighestLookAhead);
}

// The pair stands in the middle of the room. An archer fights from afar: then the camera draws back, and the hero stays
// in the room.
void Follower::FramePair(Vec2 hero) {
    Camera& camera = *Camera::Main();
    double wanted = offSet.y, wantedReach = 1;
    if (const Node* other = Framed(); other && !ZTEntity::Suspended()) {
        const double bossFeet = other->WorldPosition().y - hero.y;
        const double low = std::min(0.0, bossFeet) - kRingDepth;
        const double high = std::max(kHeroHeight, bossFeet + HeightOf(*other));
        const double across = std::abs(other->WorldPosition().x - hero.x) + kBossWidth;
        const double between = CvsInGame::Room().width * 2 * camera.size / Screen::CanvasSize().y;
        const double needed = std::max((high - low) / (roomAbove + roomBelow), across / between);
        wantedReach = std::clamp(needed, 1.0, std::max(widest / camera.size, 1.0));
        const double above = roomAbove * camera.reach, below = roomBelow * camera.reach;
        const double centred = (low + high) / 2 - (above - below) / 2;
        wanted = std::clamp(centred, kHeroHeight - above, below - kRingDepth);
    }
    pairLift += (wanted - offSet.y - pairLift) * ShareInFrame(kFramingShare);
    camera.reach += (wantedReach - camera.reach) * ShareInFrame(wantedReach > camera.reach ? kWidenShare : kReachShare);
}
