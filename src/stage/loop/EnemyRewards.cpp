// What a monster's death pays.
#include "battle/field/ScreenEffects.h"
#include "battle/field/SlowMotion.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/Enemy.h"
#include "core/GameEventManager.h"
#include "data/ZTSound.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Random.h"
#include "progression/model/Deeds.h"
#include "rules/CloverFormulas.h"
#include "rules/RewardFormulas.h"
#include "rules/TimingFormulas.h"
#include "stage/hud/DropGold.h"
#include "stage/loop/ZTGame.h"

namespace {

constexpr int kMostDeathFx = 5, kBossCoins = 6;

bool StageIs(eStageType type) { return ZTGame::ins->_stageType == type; }

// Answers what tells of it.
std::function<void()> CountMiddleBoss() {
    if (!Utils::BossesAreOpen()) return [] {};
    const int count = ++PlayerDataManager::GetGamePlayData().middleBossKillCount;
    return [count] { GameEventManager::SendEvent(GameEventManager::TriggerEvent::MiddleBossKillCount, count); };
}

void DropCoin(Vec3 place) {
    if (auto* coin = ZTObjectPool::Take<DropGold>("DropGold")) coin->Init(place);
}

}  // namespace

void Enemy::OnNormalEnemyDead() {
    PlayerDataManager::AddMonsterKillCnt(1);
    ZTGame::ins->AddExp(Utils::GetMonsterExp());
    ZTSound::PlaySingleSound("sfx_monster_death_0" + std::to_string(Random::Within(1, 5)));
    Utils::CloverAddExp(1);
    if (ZTObjectPool::Live("FX_EnemyDeath") + ZTObjectPool::Live("FX_EnemyDeath2") < kMostDeathFx)
        Utils::CreateFxAt(Random::Coin() ? "FX_EnemyDeath" : "FX_EnemyDeath2", GetCenterPos());
    if (StageIs(eStageType::Wave)) OnWaveEnemyDead();
}

void Enemy::OnWaveEnemyDead() {
    ZTGame::ins->AddGold(this);
    for (int i = 0; i < (IsBoss() ? kBossCoins : 1); i++) After(0.1 * i, [place = GetCenterPos()] { DropCoin(place); });
    Deeds::Count(Deed::enemy_kill_count);
}

void Enemy::OnBossDead() {
    constexpr double kSlowSeconds = 5;
    const int exp = Utils::GetBossExp();
    PlayerDataManager::AddMidBossKillCnt(1);
    ZTGame::ins->AddExp(exp);
    ZTSound::PlaySingleSound("sfx_monster_boss_death");
    Utils::CloverAddExp(exp);
    Utils::StartNewEarthQuake(0.5, 0, 0.15);
    Utils::CreateFxAt("FX_BossDeath", GetCenterPos());
    if (StageIs(eStageType::Wave)) OnWaveBossDead();
    if (StageIs(eStageType::Relics)) return;

    const std::function<void()> tell = CountMiddleBoss();
    if (SlowMotion(0, 0, kSlowSeconds, Ease::Linear)) After(kSlowSeconds + 0.35, tell).Real();
    else tell();
}

void Enemy::OnWaveBossDead() {
    if (Utils::BossesAreOpen()) ZTGame::ins->AddSkillPoint(this);
    ZTSound::StopBgm();
    ZTSound::PlaySound("sfx_boss_won");  // the next stage brings the music back
    OnWaveEnemyDead();
    Deeds::Count(Deed::boss_kill_count);
}
