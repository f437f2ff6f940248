/*
 * Runs a timed fight against the master of the chosen weapon class. `Init` shows the hud, starts
 * play and summons the boss; from then on `EveryFrame` adds up the time used. The boss's death,
 * the time limit and the exit button each report their own result and call `Stop`, which gives
 * back the presets and ends the boss's steps. `play` and the ticket `boss` are what these paths
 * test before they act.
 */
#include "dungeons/master/MasterDungeon.h"

#include "battle/field/Positions.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "data/Announce.h"
#include "data/GameSession.h"
#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/master/MasterDungeonBoss.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "growth/model/ReinforceStatSystem.h"
#include "rules/DungeonStatSystem.h"
#include "rules/MonsterFormulas.h"
#include "rules/TimingFormulas.h"
#include "stage/hud/BossTimer.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/BottomBar.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(MasterDungeon)

void MasterDungeon::Created() {
    buttonMasterDungeonExit->onClick += [this] { OnClickExit(); };
}

// The presets put on here stay on through the fight; `Stop` restores them, but only after a fight
// that was really played.
void MasterDungeon::OnEnterMasterDungeon() {
    CvsInGame::HidePackageGroup();
    CvsInGame::ResetInput();
    MasterTrial::PutOnPresets();
}

void MasterDungeon::Init() {
    hud->SetActive(true);
    ReinforceStatSystem::OnUpdateEquipInfo();
    BottomBar::UpdateAuto();
    Play();
    const int weapon = int(MasterTrial::Weapon());
    // Weapon classes count from 1 and the portraits from 0, so class 3 shows `portraits[2]`.
    ShowOnly(portraits, weapon - 1);
    masterNameText->text = ToLocalizedString(Format("master_name_{0}", weapon));
    SummonBoss();
}

// A master is as strong as the bosses of the stages that its level names.
void MasterDungeon::SummonBoss() {
    // Health and attack look up separate reference stages for the same level, so one can be tuned
    // without moving the other.
    const auto stage = [](std::string key) {
        return uint64_t(SpecDataManager::GetOptionValue(key + NumberText(GameSession::_masterDungeonLevel)));
    };
    const Vec3 place = Utils::EndPosCheck(ZTEntity::GetHeroEntity()->GetPosition() + Vec3(5, 0));
    ShowEffect("FXReturn", {.at = place});
    Entity* unit =
        Utils::CreateMonster(Format("BossMaster{0}", int(MasterTrial::Weapon())),
                             Utils::GetMonsterHp(eStageType::Wave, stage("REF_HP_MASTER_STAGE_"), true),
                             Utils::GetMonsterAtkDamage(eStageType::Wave, stage("REF_ATK_MASTER_STAGE_"), true), place);
    Watch(*unit);
    CvsInGame::SetActiveBossHpBar(true);
    CvsInGame::RefreshBossHpBar(unit);
    boss = unit->node->Get<MasterDungeonBoss>();
    boss->OnStartBattle();
    // The display begins with the full limit, while `_bossTimer` begins at `TimerStart`, which
    // need not be 0. With a limit of 60 and a start of 10, the next frame corrects the display to
    // about 50.
    timer->Begin(Utils::GetMasterBossMaxTime());
    _bossTimer = MasterTrial::TimerStart();
}

void MasterDungeon::EveryFrame() {
    if (!play || !boss) return;
    const float limit = Utils::GetMasterBossMaxTime();
    _bossTimer += Clock::gameFrame;
    timer->SetRemaining(limit - float(_bossTimer), limit);
    // Exactly reaching the limit already counts as a loss. The boss's health is read for the
    // report before `Stop` ends the battle.
    if (_bossTimer < limit) return;
    ZTGame::ins->OnFailStage(stageType, "time_out", BossHpPercent(), 0);
    Announce::Alert(TextKey::kTimeIsUp);
    Stop();
}

void MasterDungeon::OnClickExit() {
    if (!play) return;
    Stop();
    ZTGame::ins->OnFailStage(stageType, "exit", BossHpPercent(), 0);
}

// The fraction is cut off, not rounded: 0.756 gives 75, and a boss below one percent gives 0, the
// same as no boss.
int MasterDungeon::BossHpPercent() const { return boss ? int(boss->Unit().GetHpPer() * 100) : 0; }

void MasterDungeon::CallBackDeath(Entity&) {
    MasterTrial::ReportClear();
    // Comes before `EnemyAllKill`, so that the master's steps have ended and summon nothing more
    // while the field is being emptied.
    Stop();
    ZTEntity::ins->EnemyAllKill();
    ZTGame::ins->StageClear(true, false, 0, 0);
}

// Every change of stage calls this, also the one that leads here: on that one the offers stay hidden.
void MasterDungeon::Stop() {
    // Both values are taken before the base class stops. Entering, `play` is false and the session
    // already names this stage, so only the hud and timer are put away and the new presets stay
    // on. Leaving a fight, `play` is true and everything below runs.
    const bool played = play, isEntering = !played && ZTGame::ins->_stageType == stageType;
    SummoningMode::Stop();
    timer->Stop();
    hud->SetActive(false);
    if (isEntering) return;
    CvsInGame::ShowPackageGroup();
    if (!played) return;
    CvsInGame::ResetInput();
    MasterTrial::RestorePresets();
    DungeonStatSystem::OnUpdateDungeonStats();
    if (boss) boss->EndBattle();
}
