/*
 * Runs the stone's defence as a count of waves and a count of deaths. EveryFrame gathers game time
 * until a wave is due, and the wave's monsters come through portals with the stone as their
 * target. Watched monsters report their deaths to CallBackDeath, which clears the stage at the
 * last one, while the stone's own death leads to OnStoneFell and a failed stage. The play flag
 * keeps a won run from being failed afterwards.
 */
#include "battle/field/Ticket.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/Enemy.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "data/Localize.h"
#include "dungeons/modes/Stone.h"
#include "engine/base/Random.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "rules/Bonus.h"
#include "rules/MonsterFormulas.h"
#include "rules/Relic.h"
#include "rules/RewardFormulas.h"
#include "stage/hud/CvsInGame.h"
#include "stage/hud/InGameSlider.h"
#include "stage/loop/SummoningMode.h"
#include "stage/loop/ZTGame.h"
#include "stage/scenery/Follower.h"

// Ten waves march on a stone. It must still stand when the last monster falls.
class StoneDungeon : public SummoningMode {
    static constexpr int kWaves = 10, kMonstersOfWave = 10, kStoneHp = 10000;
    static constexpr double kWaveSeconds = 5;
    static constexpr auto kBar = eInGameSliderType::Stone;

    static int Gems() { return Utils::GetStoneDungeonReward(ZTGame::ins->_diff); }

    void Init() override {
        Play();
        // Starts full, so the first wave comes on the first counted frame and not five seconds in.
        summonTime = kWaveSeconds;
        summonCnt = 0;
        // 10 waves of 10 make 100 deaths. Monsters still to come are included, so killing an early
        // wave quickly cannot end the run.
        monstersLeft = kWaves * kMonstersOfWave;
        RefreshWaveText();
        hud->SetActive(true);
        CvsInGame::SetActiveSlider(kBar, true);
        if (InGameSlider* bar = CvsInGame::GetSlider(kBar)) bar->SetSubDescText(NumberText(Gems()));

        const int64_t hp = kStoneHp + Bonus::Of(Relic::GemStoneHealth).Whole();
        _stone = Utils::CreateMonster("Stone", hp, 0, {0, 2.69})->node->Get<Stone>();
        _stone->CallBackDeath.Add(this, [this](Entity&) { OnStoneFell(); });
        if (Follower::ins) Follower::ins->guarded = _stone->node;
    }

    void Stop() override {
        // A win has already cleared play, so the sliders are hidden here only when the run stops
        // without one.
        if (play) CvsInGame::AllSlderHide();
        SummoningMode::Stop();
        hud->SetActive(false);
        // Goes round Death, so CallBackDeath is not raised and stopping does not count as a fall.
        if (_stone) _stone->RemoveObject();
    }

    void EveryFrame() override {
        if (play && _stone && summonCnt < kWaves) UpdateSummon();
    }

    void UpdateSummon() {
        summonTime += Clock::gameFrame;
        if (summonTime < kWaveSeconds) return;
        // The surplus is dropped, not carried over: at 5.02 seconds the next wave still waits a
        // full five.
        summonTime = 0;
        summonCnt++;
        RefreshWaveText();
        _stone->RefreshHpBar();
        // The delays run from 0 to 0.9, so a wave trickles in rather than appearing at once.
        for (int i = 0; i < kMonstersOfWave; i++) Later(i * 0.1, [this] { StoneSummonEnemy(); });
    }

    void StoneSummonEnemy() {
        const int side = Random::Coin() ? 1 : -1;
        const Vec3 place{side * Random::Real(8, 12), Random::Real(-5, 5)};
        OpenPortal(place, kMonsterPortal, [=, this] {
            // The difficulty counts from 0 and the monster formulas are given a level from 1.
            const auto level = uint64_t(ZTGame::ins->_diff + 1);
            Entity& monster = *Utils::CreateMonster("Enemy8", Utils::GetMonsterHp(stageType, level, false),
                                                    Utils::GetMonsterAtkDamage(stageType, level, false), place);
            // The stone is looked up when the portal opens, not when the wave was scheduled.
            monster.node->Get<Enemy>()->SetStoneTarget(_stone.Get());
            Watch(monster);
        });
    }

    void RefreshWaveText() {
        txtWave->text = Format("{0}: {1}/{2}", ToLocalizedString(TextKey::kWave), summonCnt, kWaves);
    }

    // The stone stays in view until the stage changes.
    void CallBackDeath(Entity&) override {
        if (--monstersLeft > 0 || !_stone) return;
        // Cleared before the result is reported, so that a later fall of the stone is ignored by
        // OnStoneFell.
        play = false;
        ZTGame::ins->StageClear(false, false, int(ZTEntity::GetHeroEntity()->GetHpPer() * 100), Gems());
    }

    void OnStoneFell() {
        if (!play) return;
        // The monsters are released from the stone before the two-second pause that precedes the
        // failure.
        for (const auto& monster : ZTEntity::ins->_enemyTeamList)
            if (Enemy* enemy = monster ? monster->node->Get<Enemy>() : nullptr) enemy->SetStoneTarget(nullptr);
        Later(2, [this] { ZTGame::ins->OnFailStage(stageType, "fail", -1, -1); });
    }

    Node* hud{};
    Text* txtWave{};
    SCENE(Dungeon, hud, txtWave)

    Ticket<Stone> _stone;
    double summonTime = 0;  // since the last wave
    int summonCnt = 0;      // waves begun
    int monstersLeft = 0;   // of all waves
};
COMPONENT(StoneDungeon)
