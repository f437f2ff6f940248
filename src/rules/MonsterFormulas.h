// How strong the monsters are, how many come and what they look like. The difficulty is the stage in the wave mode,
// the floor in the scroll dungeon, and elsewhere the dungeon's level, counted from 1.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "data/StageType.h"
#include "engine/base/Geometry.h"

class Entity;
class Puppet;

struct MonsterColorData {
    int32_t monsterIdx = 0, colorIdx = 0;
};

namespace Utils {

int64_t GetMonsterHp(eStageType stageType, uint64_t diffValue, bool isBoss);
int64_t GetMonsterAtkDamage(eStageType stageType, uint64_t diffValue, bool isBoss);

// The curves behind them. `isWave`: the wave table is being carried on beyond its last row.
int64_t GetWaveMonsterHp(uint64_t diffValue, bool isWave);
int64_t GetWaveMonsterDamage(uint64_t diffValue, bool isWave);
int64_t GetWaveBossDamage(uint64_t diffValue);
int64_t GetScrollDungeonHp(uint64_t diffValue);

int32_t GetWaveMonsterCnt(uint64_t stage);
std::vector<MonsterColorData> GetMonsterColorData(int32_t idx);  // the monsters of a boss's region, 1 to 7
void SetMonsterSkin(const std::string& skinName, Puppet& puppet);

// Takes a monster from its pool and puts it on the field. Defined beside that pool.
Entity* CreateMonster(std::string_view monName, int64_t hp, int64_t damage, Vec3 position);

}  // namespace Utils
