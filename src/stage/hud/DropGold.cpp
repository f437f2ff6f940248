#include "stage/hud/DropGold.h"

#include "battle/field/Motion.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTObjectPool.h"
#include "data/ZTSound.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "stage/hud/CvsInGame.h"

COMPONENT(DropGold)

static constexpr double kCurlSeconds = 0.95, kCurlDegrees = 350;

// Where the counter lies over the world; without a counter, the top of the view.
static Vec2 Goal(const Node* counter) {
    const Camera* camera = Camera::Main();
    if (!camera) return {};
    if (counter) return camera->ToWorld(Screen::FromCanvas(counter->WorldPosition()));
    return camera->View().Center() + Vec2{0, camera->View().height / 2};
}

Node* DropGold::Counter() const { return CvsInGame::tsGoldDropPos.Get(); }
void DropGold::PulseCounter() const { CvsInGame::GoldIconScaleTween(); }

void DropGold::Init(Vec3 position) {
    const int degrees = Random::Below(50, 100);
    node->turn = Random::Coin() ? degrees : -degrees;
    node->SetWorldPosition(position);
    node->SetActive(true);
    age = 0;
}

void DropGold::EveryFrame() {
    const Vec2 goal = Goal(Counter());
    if (age < kCurlSeconds) {
        MoveAhead(*node, moveSpeed * Clock::gameFrame);
        TurnTowards(*node, goal, kCurlDegrees * Clock::gameFrame);
    } else {
        MoveTowards(*node, goal, moveSpeed * Clock::gameFrame);
    }
    age += Clock::gameFrame;
    if (Distance(node->WorldPosition(), goal) <= 0.34 || age >= duration) EndFx();
}

// Below a hidden counter the sparkle would never end.
void DropGold::EndFx() {
    if (Node* counter = Counter(); counter && counter->Active()) Utils::CreateFx("Ui_GoldGoal", counter);
    ZTObjectPool::PushToPool(node);
    ZTSound::PlaySound("sfx_coin_get");
    PulseCounter();
}
