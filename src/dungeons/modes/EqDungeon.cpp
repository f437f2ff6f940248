#include "battle/field/Positions.h"
#include "battle/field/Ticket.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "data/Announce.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "rules/MonsterFormulas.h"
#include "rules/TimingFormulas.h"
#include "stage/hud/BossTimer.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/SummoningMode.h"
#include "stage/loop/ZTGame.h"

// One guardian against the clock.
class EqDungeon : public SummoningMode {
    static constexpr int kGuardians = 7;

    void Init() override {
        Play();
        EqSummonBoss();
    }

    void Stop() override {
        SummoningMode::Stop();
        bossEntity = nullptr;
        bossTimer->Stop();
    }

    void EveryFrame() override {
        if (bossEntity) UpdateBossTimer();
    }

    void EqSummonBoss() {
        const int diff = ZTGame::ins->_diff, x = Random::Below(-5, 5), y = Random::Below(-5, 5);
        const auto level = uint64_t(diff + 1);
        Entity* boss = Utils::CreateMonster(Format("BossEq{0}", diff % kGuardians + 1),
                                            Utils::GetMonsterHp(stageType, level, false),
                                            Utils::GetMonsterAtkDamage(stageType, level, false),
                                            Utils::EndPosCheck(ZTEntity::GetHeroEntity()->GetPosition() + Vec3(x, y)));
        CvsInGame::SetActiveBossHpBar(true);
        CvsInGame::RefreshBossHpBar(boss);
        bossTimer->Begin(Utils::GetEquipmentDungeonBossMaxTime());
        OpenPortalFor(*boss, [this, boss] {
            bossEntity = boss;
            _bossTimer = 0;
        });
    }

    void UpdateBossTimer() {
        const float limit = Utils::GetEquipmentDungeonBossMaxTime();
        _bossTimer += Clock::gameFrame;
        bossTimer->SetRemaining(limit - float(_bossTimer), limit);
        if (_bossTimer < limit) return;
        ZTGame::ins->OnFailStage(stageType, "time_out", int(bossEntity->GetHpPer() * 100), 0);
        Announce::Alert(TextKey::kTimeIsUp);
        Stop();
    }

    void CallBackDeath(Entity&) override {
        ZTGame::ins->StageClear(false, false, 0, 0);
        Stop();
    }

    BossTimer* bossTimer{};
    SCENE(Dungeon, bossTimer)

    Ticket<Entity> bossEntity;  // from its entrance on
    double _bossTimer = 0;      // since then
};
COMPONENT(EqDungeon)
