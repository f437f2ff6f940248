/*
 * Builds the debug menu's battle tools: clearing and summoning monsters, healing the hero, timing
 * damage and setting the day. The summoning commands take number and count from `Config()` at the
 * moment they run.
 */
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "debug/entries/Entries.h"
#include "stage/loop/WaveDungeon.h"

namespace Debug {
namespace {

const std::string kMonsters = "몬스터 테스트 모드", kMeter = "DPS 테스트";

std::string TestName(const std::string& kind) {
    // Number 0 is read as 1: `Enemy` becomes `Enemy1` for both 0 and 1, and `Enemy7` for 7.
    return kind + std::to_string(Config().monsterIdx == 0 ? 1 : Config().monsterIdx);
}

// Number 0 stands for a batch of the first kind, as large as the wave would make it.
void CreateMonster() {
    // Clamped before the cast, so a negative count becomes 0 and a huge one INT32_MAX instead of
    // wrapping.
    const std::optional<int> count(int(std::clamp<int64_t>(Config().monsterCreateCount, 0, INT32_MAX)));
    WaveDungeon::ins->SummonMonster(TestName("Enemy"), Config().monsterIdx == 0 ? std::nullopt : count);
}

void CreateBoss(const char* kind) { WaveDungeon::ins->SummonBoss(TestName(kind)); }

void Heal() {
    Entity& hero = *ZTEntity::GetHeroEntity();
    hero._hp = hero.GetMaxHp();
    hero.RefreshHpBar();
}

}  // namespace

Entries ToolEntries() {
    return {
        {"RemoveMonster", kMonsters, [] { ZTEntity::ins->EnemyAllKill(); }},
        {"CreateMonster", kMonsters, CreateMonster},
        {"CreateBossMonster", kMonsters, With(CreateBoss, "Boss")},
        {"CreateMainBossMonster", kMonsters, With(CreateBoss, "BossEq")},
        {"Heal", kMonsters, Heal},
        {"StartDps", kMeter, [] { Config().StartDps(); }},
        {"EndDps", kMeter, [] { Config().EndDps(); }},
        {"SetToday", "시간 테스트", [] { Config().SetToday(); }},
    };
}

}  // namespace Debug
