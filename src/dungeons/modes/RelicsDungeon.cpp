#include "dungeons/modes/RelicsDungeon.h"

#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/hits/Amounts.h"
#include "battle/units/Entity.h"
#include "core/NumberText.h"
#include "data/spec/FixedTables.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/screens/FloorBuffs.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "rules/Bonus.h"
#include "rules/DungeonStatSystem.h"
#include "rules/MonsterFormulas.h"
#include "rules/Relic.h"
#include "stage/hud/BossTimer.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"

COMPONENT(RelicsDungeon)

static constexpr double kSummonSeconds = 2;
static constexpr size_t kCrowd = 20;  // beyond it no more monsters come

void RelicsDungeon::Created() {
    ins = this;
    buttonExit->onClick += [this] { OnClickExit(); };
    DungeonStatSystem::OnBuffsLocked.Add(this, [this](bool locked) { buffs->SetLocked(locked); });
}

void RelicsDungeon::Init() {
    Play();
    maxTime = float(SpecDataManager::GetOptionValue("SCROLL_DUNGEON_MAXTIME"));
    time = point = 0;
    bossEntity = nullptr;
    updateDuration = kSummonSeconds;

    hud->SetActive(true);
    timer->Begin(maxTime);
    CvsInGame::SetActiveSlider(eInGameSliderType::Relics, true);
    ShowPoints();
    if (const EnhanceDungeonData* floor = ZTGame::ins->ScrollFloor()) buffs->Show(*floor);
    DungeonStatSystem::OnUpdateDungeonStats();
}

void RelicsDungeon::Stop() {
    SummoningMode::Stop();
    if (PopupManager::IsOpened(PopupType::PopupDungeonExit)) PopupManager::Close(PopupType::PopupDungeonExit);
    timer->Stop();
    hud->SetActive(false);
    DungeonStatSystem::OnUpdateDungeonStats();
}

void RelicsDungeon::OnClickExit() {
    if (play) PopupManager::Open(PopupType::PopupDungeonExit);
}

void RelicsDungeon::ExitDungeon() {
    if (!play) return;
    Stop();
    ZTGame::ins->OnFailStage(stageType, "exit", -1, -1);
}

void RelicsDungeon::EveryFrame() {
    if (!play) return;
    time += Clock::gameFrame;
    timer->SetRemaining(maxTime - float(time), maxTime);
    UpdateSummon();
}

void RelicsDungeon::UpdateSummon() {
    updateDuration += Clock::gameFrame;
    if (updateDuration < kSummonSeconds) return;
    updateDuration = 0;
    if (ZTEntity::ins->_enemyTeamList.size() <= kCrowd) SummonMonster();
    if (!bossEntity || bossEntity->IsDeath()) Summon(true);
}

// The size is drawn anew before each monster, which makes five the likeliest.
void RelicsDungeon::SummonMonster() {
    for (int summoned = 0; summoned < Random::Within(4, 6); summoned++) Summon(false);
}

void RelicsDungeon::Summon(bool isBoss) {
    using Utils::MAP_SIZE;
    const int side = Random::Coin() ? -1 : 1;
    const Vec3 place{side * Random::Real(5, MAP_SIZE.x), Random::Real(-MAP_SIZE.y, MAP_SIZE.y)};
    OpenPortal(place, isBoss ? kBossPortal : kMonsterPortal, [=, this] {
        const auto floor = uint64_t(ZTGame::ins->_diff + 1);
        const auto eased = [](int64_t amount, Relic relic) { return Product(amount, 1 - Bonus::Of(relic).Share()); };
        Entity* monster = Utils::CreateMonster(
            isBoss ? Format("BossEq{0}", Random::Within(1, 5)) : Format("Enemy{0}", Random::Within(1, 10)),
            eased(Utils::GetMonsterHp(stageType, floor, isBoss), Relic::ScrollMonstersFrailer),
            eased(Utils::GetMonsterAtkDamage(stageType, floor, isBoss), Relic::ScrollMonstersWeaker), place);
        Watch(*monster);
        if (isBoss) bossEntity = monster;
    });
}

void RelicsDungeon::CallBackDeath(Entity& monster) {
    point +=
        SpecDataManager::GetOptionValue(monster.IsBoss() ? "SCROLL_DUNGEON_BOSS_EXP" : "SCROLL_DUNGEON_MONSTER_EXP");
    ShowPoints();
    if (point < maxPoint) return;
    Stop();
    ZTEntity::ins->EnemyAllKill();
    ZTGame::ins->StageClear(time < maxTime, false, -1, -1);
}

void RelicsDungeon::ShowPoints() const {
    const int shown = std::min(point, maxPoint);
    CvsInGame::ValueChangeSlider(eInGameSliderType::Relics, float(shown) / maxPoint,
                                 NumberText(shown * 100 / maxPoint) + "%");
}
