#include "growth/model/TitleStatSystem.h"

#include "stage/hud/CvsInGame.h"

float TitleStatSystem::GetWeaponAttackDamagePerOnCoolTime() {
    return CvsInGame::IsAllSkillCoolTime ? attackDamagePerOnCoolTimeDic.at(InHand()) : 0;
}
