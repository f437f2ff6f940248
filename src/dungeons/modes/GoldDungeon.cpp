#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "rules/MonsterFormulas.h"
#include "rules/RewardFormulas.h"
#include "stage/hud/CvsInGame.h"
#include "stage/hud/DropGold.h"
#include "stage/hud/InGameSlider.h"
#include "stage/loop/SummoningMode.h"
#include "stage/loop/ZTGame.h"

// Runners dash about for half a minute. Each hit and each kill counts gold, up to what the level holds.
class GoldDungeon : public SummoningMode {
    static constexpr int kRunners = 10, kGoldOfKill = 500, kSeconds = 30;
    static constexpr auto kBar = eInGameSliderType::Gold;

    static int Level() { return ZTGame::ins->_diff; }
    static int Cap() { return Utils::GetGoldDungeonReward(Level()); }

    void Init() override {
        Play();
        killCnt = ZTGame::ins->_goldStageCount = 0;
        goldStageTime = 0;
        CvsInGame::SetActiveSlider(kBar, true);
        ShowCount("");
        for (int i = 0; i < kRunners; i++) GoldSummonEnemyOne();
    }

    void Stop() override {
        if (play) CvsInGame::SetActiveSlider(kBar, false);
        SummoningMode::Stop();
    }

    void EveryFrame() override {
        if (play) UpdateGoldStage();
    }

    void UpdateGoldStage() {
        goldStageTime += Clock::gameFrame;
        if (InGameSlider* bar = CvsInGame::GetSlider(kBar))
            bar->SetValue(float(1 - goldStageTime / kSeconds), "00:" + NumberText(kSeconds - int(goldStageTime), "00"));
        if (goldStageTime >= kSeconds) EndGame();
    }

    void GoldSummonEnemyOne() {
        const int x = Random::Below(-5, 5), y = Random::Below(-5, 5);
        OpenPortal(Vec3(x, y), kMonsterPortal, [=, this] {
            const int64_t hp = Utils::GetMonsterHp(eStageType::Gold, uint64_t(Level() + 1), false);
            Entity& runner = *Utils::CreateMonster("EnemyGold", hp, 0, Vec3(x, y));
            Watch(runner);
            runner.CallBackBeHit.Clear();
            runner.CallBackBeHit.Add(this, [this](Entity& unit) { HitGoldEnemy(unit); });
        });
    }

    void HitGoldEnemy(const Entity& runner) {
        if (!play) return;
        if (auto* coin = ZTObjectPool::Take<DropGold>("DropGold")) coin->Init(runner.GetCenterPos());
        const int capBelow = Utils::GetGoldDungeonReward(Level() - 1);
        if (CountGold(int(float(capBelow / 100 + 500 * Level() + 500) * 0.01f))) EndGame();
    }

    // Each kill wins a second, so one that fills the count leaves just that second.
    void CallBackDeath(Entity&) override {
        killCnt++;
        if (CountGold(kGoldOfKill)) goldStageTime = kSeconds;
        goldStageTime = std::max(goldStageTime - 1, 0.0);
        GoldSummonEnemyOne();
    }

    // True: the count has passed the cap.
    static bool CountGold(int gold) {
        const int count = ZTGame::ins->_goldStageCount + gold;
        ZTGame::ins->_goldStageCount = std::min(count, Cap());
        ShowCount(Utils::GetThousandCommaText(ZTGame::ins->_goldStageCount));
        return count > Cap();
    }

    static void ShowCount(std::string text) {
        if (InGameSlider* bar = CvsInGame::GetSlider(kBar)) bar->SetSubDescText(std::move(text));
    }

    void EndGame() {
        HeroEntity& hero = *ZTEntity::GetHeroEntity();
        hero._updateLock = true;
        hero.SetAnimation(eState::Idle, true);
        ZTGame::ins->StageClear(false, false, killCnt, Cap());
        Stop();
    }

    double goldStageTime = 0;  // seconds gone
    int killCnt = 0;
};
COMPONENT(GoldDungeon)
