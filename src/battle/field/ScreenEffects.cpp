#include "battle/field/ScreenEffects.h"

#include "battle/field/StageOnField.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "data/BatterySaver.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"

COMPONENT(PlayerOptionFx)

namespace {

// Gives the camera back also when the routine is stopped half-way.
struct CameraHold {
    CameraHold() { Utils::earthQuake = true; }
    ~CameraHold() {
        Utils::earthQuake = false;
        Utils::shake = {};
    }
};

bool ShakesAllowed() {
    if (!ZTEntity::ins || !ZTEntity::ins->Active() || BatterySaver::safeMode) return false;
    return PlayerDataManager::GetOption().camShake && PlayerDataManager::GetOption().weatherFX;
}

// A flight counts: each further ticket shakes a rush.
bool StagePlays() {
    const StageOnField* stage = StageOnField::current;
    return Camera::Main() && stage && (stage->IsPlaying() || stage->IsFlying());
}

Routine Quake(Component*, double duration, double delay, double factor, double minus) {
    const CameraHold hold;
    if (delay > 0) co_await RealSeconds(delay);
    for (const double end = Clock::real + duration - 1e-6; Clock::real < end && StagePlays();) {
        Utils::shake = {Random::Real(-factor, factor), Random::Real(-factor, factor)};
        factor = std::max(0.0, factor - minus);
        co_await NextStep;
    }
}

}  // namespace

void Utils::StartNewEarthQuake(double dur, double delay, double factor) {
    if (!earthQuake) StartNewEarthQuakeRepeat(dur, delay, factor, 0);
}

void Utils::StartNewEarthQuakeRepeat(double dur, double delay, double factor, double minus) {
    if (ShakesAllowed()) Quake(ZTEntity::ins.Get(), dur, delay, factor, minus);
}

Node* Utils::CreateFx(std::string_view name, Node* parent) {
    Node* effect = ZTObjectPool::PopFromPool(name, parent);
    if (!effect) return nullptr;
    effect->position = {};
    effect->scale = {1, 1, 1};
    effect->SetActive(true);
    return effect;
}

Node* Utils::CreateFxAt(std::string_view name, Vec3 place) {
    Node* effect = name.empty() ? nullptr : CreateFx(name);
    if (effect) effect->SetWorldPosition(place);
    return effect;
}

void PlayerOptionFx::Shown() {
    if (PlayerDataManager::playerData) goRoot->SetActive(PlayerDataManager::GetOption().weatherFX);
}
