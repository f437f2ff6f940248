#include "stage/loop/WaveDungeon.h"

#include <algorithm>
#include <numeric>

#include "battle/field/Positions.h"
#include "battle/field/ZTEntity.h"
#include "battle/hits/Amounts.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/Enemy.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "core/UserConfiguration.h"
#include "data/TextKeys.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "progression/model/Rebirth.h"
#include "progression/model/WorldData.h"
#include "progression/model/WorldMap.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/Bonus.h"
#include "rules/Chance.h"
#include "rules/MonsterFormulas.h"
#include "rules/Relic.h"
#include "rules/SkinSkill.h"
#include "rules/TimingFormulas.h"
#include "stage/hud/BossTimer.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/Gimmick.h"
#include "stage/loop/Ladder.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/windows/PopupReview.h"
#include "ui/windows/SafeMode.h"

COMPONENT(WaveDungeon)

namespace {

using Player = PlayerDataManager;

HeroEntity& Hero() { return *Ref(ZTEntity::GetHeroEntity()); }

Vec3 Around(Vec3 center, int reach) {
    const int x = Random::Below(-reach, reach), y = Random::Below(-reach, reach);
    return Utils::EndPosCheck(center + Vec3(x, y));
}

MonsterColorData AnyOfRegion() { return Random::Pick(Utils::GetMonsterColorData(ZTGame::ins->_targetBossIdx)); }

bool AtWall() { return Player::GetStage() == Rebirth::kWall && Player::GetReturnCnt() <= 1; }

// The wall is too high before the first rebirth, and low after it.
int64_t ScaledAtWall(int64_t amount, std::string_view stat) {
    if (!AtWall() || UserConfiguration::MonsterTestMode()) return amount;
    const std::string key = Format("RETURNING_TUTORIAL_BOSS_STAT_MULTIPLIER_{0}_{1}", Player::GetReturnCnt() + 1, stat);
    return Truncate<int64_t>(float(amount) * float(SpecDataManager::GetOptionValue(key)) * 0.01f);
}

struct BossPlan {
    std::string name, skin;
    int64_t hp, damage;
    Vec3 place;
};

BossPlan PlanRegionBoss(const WaveRewardSpecData& row) {
    return {Format("BossEq{0}", row.monster_id), "", row.hp, row.atk, Hero().GetPosition() + Vec3(8, 0)};
}

BossPlan PlanStageBoss(uint64_t stage) {
    const Vec3 place = Around(Hero().GetPosition(), 10);
    const MonsterColorData look = AnyOfRegion();
    return {Format("Boss{0}", look.monsterIdx), Format("Skin{0}", look.colorIdx),
            ScaledAtWall(Utils::GetMonsterHp(eStageType::Wave, stage, true), "HP"),
            ScaledAtWall(Utils::GetMonsterAtkDamage(eStageType::Wave, stage, true), "ATK"), place};
}

// One with each boss: first on bosses, then on the charms. Each is asked for until it was seen.
void TeachAboutBosses() {
    const bool knowsBosses = Player::CheckDialogueHistory(Dialogue::kFirstBoss);
    TutorialManager::Teach(knowsBosses ? Dialogue::kGimmicks : Dialogue::kFirstBoss);
}

constexpr double kFallSeconds = 1.5;  // the player watches a boss fall before anything is told

// His greeting is asked for until it was heard. It belongs to the story's first round of the lands.
void MeetRegionBoss(const std::string& name) {
    const bool first = Player::IsFirstEncounter(name);
    if (first) Player::AddEncounterHistory(name);
    if (SafeMode::safeMode || (!first && Player::CheckDialogueHistory(Dialogue::kEnding))) return;
    if (first) PopupManager::CloseAll();
    GameEventManager::SendEvent(GameEventManager::TriggerEvent::EncounterBoss, name);
}

}  // namespace

bool WaveDungeon::StageHasBoss() {
    const uint64_t stage = Player::GetStage();
    return ZTGame::IsBossStage(stage) || Ladder::RewardBoss(stage, Player::GetBestStage()) || AtWall();
}

void WaveDungeon::Init() {
    if (UserConfiguration::MonsterTestMode()) return;
    specReward.reset();
    killCount = summonCnt = 0;
    summonTime = summonCoolTime = 0;
    Play();
    isBoss = StageHasBoss();
    if (isBoss) ZTSound::PlayBgm(ZTGame::kBossMusic);
    else CvsInGame::SetActiveWaveBar(true);
    maxSummonCnt = isBoss ? 1 : Utils::GetWaveMonsterCnt(Player::GetStage());
    ShowMonstersLeft();

    if (const Bonus zeal = Bonus::Of(Relic::DamageAtWaveStart); zeal && Chance::Above1To1000(zeal.Thousandths()))
        Hero()._ccEntity->PushBuff({Buff::DamageAtWaveStart, eCCType::DamagePerUp, 10, 0.2f});
    if (isBoss && Utils::BossesAreOpen()) PlaceGimmicks();
}

void WaveDungeon::Stop() {
    SummoningMode::Stop();
    bossTimerEnabled = false;
    bossTimer->Stop();
}

void WaveDungeon::EveryFrame() {
    if (play && bossTimerEnabled) UpdateBossTimer();
    if (play && summonTime) UpdateSummon();
}

void WaveDungeon::UpdateBossTimer() {
    const float limit = Utils::GetBossMaxTime();
    _bossTimer += Clock::gameFrame;
    _elapsed += Clock::gameFrame;
    bossTimer->SetRemaining(limit - float(_bossTimer), limit);
    if (_bossTimer < limit) return;
    ZTGame::ins->OnFailStage(eStageType::Wave, "time_out", -1, -1);
    GameUIManager::ShowAlert(TextKey::kTimeIsUp);
    Stop();
}

// Once the hero has emptied the field, batches are ordered in every frame until the first of them is there.
void WaveDungeon::UpdateSummon() {
    *summonTime += Clock::gameFrame;
    const bool fieldEmptied = killCount > 0 && ZTEntity::ins->_enemyTeamList.empty();
    if (*summonTime < summonCoolTime && !fieldEmptied) return;
    if (isBoss) {
        summonTime.reset();
        SummonBoss();
    } else {
        summonTime = 0;
        SummonMonster();
        summonCoolTime = Random::Real(2.5, 6.5);
    }
}

void WaveDungeon::SummonMonster(const std::string& forcedName, std::optional<int> count) {
    const Vec3 center = Around(Hero().GetPosition(), 10);
    const int batch = Random::Within(3, 4) + int(std::min<uint64_t>(Player::GetStage() / 50, 7));
    const int regular = play ? std::min(batch, maxSummonCnt - summonCnt) : batch;
    for (int left = count.value_or(regular); left > 0; left--) {
        const Vec3 place = Around(center, 5);
        summonCnt++;
        OpenPortal(place, kMonsterPortal, [=, this] { EnterMonster(forcedName, place); });
    }
}

void WaveDungeon::EnterMonster(const std::string& forcedName, Vec3 place) {
    if (!play && !UserConfiguration::MonsterTestMode()) return;
    const uint64_t stage = Player::GetStage();
    const MonsterColorData look = AnyOfRegion();
    Entity* monster = Utils::CreateMonster(forcedName.empty() ? Format("Enemy{0}", look.monsterIdx) : forcedName,
                                           Utils::GetMonsterHp(eStageType::Wave, stage, false),
                                           Utils::GetMonsterAtkDamage(eStageType::Wave, stage, false), place);
    Utils::SetMonsterSkin(Format("Skin{0}", look.colorIdx), *monster->spine);
    Watch(*monster);
}

void WaveDungeon::SummonBoss(const std::string& forcedName) {
    specReward.reset();
    if (!UserConfiguration::MonsterTestMode())
        specReward = Ladder::RewardBoss(Player::GetStage(), Player::GetBestStage());
    const BossPlan plan = specReward ? PlanRegionBoss(*specReward) : PlanStageBoss(Player::GetStage());
    CvsInGame::SetActiveBossHpBar(true);
    bossTimer->Begin(Utils::GetBossMaxTime());

    Entity* boss = Utils::CreateMonster(forcedName.empty() ? plan.name : forcedName, plan.hp, plan.damage, plan.place);
    CvsInGame::RefreshBossHpBar(boss);
    boss->_stats.move_speed *= 1 - Bonus::Of(SkinSkill::BossesSlower).Share();
    // Unlike a dungeon's guardian, a stage's boss feels "Bosses deal less damage" twice: here, and as it enters. The
    // pace of the stages was measured with that.
    boss->node->Get<Enemy>()->Weaken();
    OpenPortalFor(*boss, [this, boss, skin = forcedName.empty() ? plan.skin : ""] { EnterBoss(*boss, skin); });
}

void WaveDungeon::EnterBoss(Entity& boss, const std::string& skin) {
    _bossTimer = _elapsed = 0;
    bossTimerEnabled = true;
    if (!skin.empty()) Utils::SetMonsterSkin(skin, *boss.spine);

    if (specReward && isBoss) MeetRegionBoss(boss.node->name);
    if (Utils::BossesAreOpen()) TeachAboutBosses();
}

void WaveDungeon::CallBackDeath(Entity& unit) {
    if (specReward) RewardBossDefeat(*specReward);
    if (!isBoss || unit.IsBoss()) killCount++;
    if (!isBoss) CvsInGame::RefreshWaveBar(float(killCount) / float(maxSummonCnt));
    if (killCount >= maxSummonCnt) Clear();
    ShowMonstersLeft();
}

bool WaveDungeon::FightsBoss() const { return (play && isBoss) || Clock::real < _fallEnds; }

void WaveDungeon::Clear() {
    WaveClearInfo info{._isBossWave = isBoss};
    if (isBoss) _fallEnds = Clock::real + kFallSeconds;
    if (bossTimerEnabled) {
        info._remainedBossTime = Utils::GetBossMaxTime() - float(_bossTimer);
        info._elapsedBossTime = float(_elapsed);
    }
    ZTGame::ins->StageClear(info, -1, -1);
    Stop();
    ZTEntity::ins->EnemyAllKill();
}

void WaveDungeon::ShowMonstersLeft() const { CvsInGame::SetWaveBarSubText(NumberText(maxSummonCnt - killCount)); }

void WaveDungeon::RewardBossDefeat(const WaveRewardSpecData& boss) {
    if (!Player::IsRewardedWave(boss.id))
        After(kFallSeconds,
              [showing = WorldMap::ClaimBossWaveReward(WorldData(boss))] {
                  GameUIManager::ShowWhenFree([showing] { GameUIManager::ShowReward(showing); });
              })
            .Real()
            .For(this);
    PopupReview::AskWhenCalm();
}

std::vector<Vec3> ScatterGimmicks(Vec3 center, int count) {
    constexpr int kMostRedraws = 16;
    const auto draw = [center] {
        const double aside = Random::Real(5, 8.5) * (Random::Coin() ? -1 : 1);
        return Vec3(center.x + aside, center.y + Random::Real(-5, 5));
    };
    std::vector<Vec3> places;
    while (std::ssize(places) < count) {
        Vec3 place = draw();
        for (const Vec3 earlier : places) {
            if (Distance(place, earlier) >= 3) continue;
            for (int redraws = 0; redraws < kMostRedraws && Distance(place, earlier) < 4; redraws++) place = draw();
        }
        places.push_back(place);
    }
    return places;
}

void WaveDungeon::PlaceGimmicks() {
    std::vector<int> types(Gimmick::kTypes);
    std::iota(types.begin(), types.end(), 0);
    const int count = SpecDataManager::GetOptionValue("Gimmick_CNT") + Bonus::Cached().add_gimmick_cnt;
    for (const Vec3 place : ScatterGimmicks(node->WorldPosition(), std::min(count, Gimmick::kTypes))) {
        const int type = Random::Pick(types);
        std::erase(types, type);
        Gimmick::Drop(type, 1.11, place);
    }
}
