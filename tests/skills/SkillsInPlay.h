// The running game, with a hero who knows all sixteen skills.
#pragma once

#include "StageTest.h"
#include "core/PlayerPrefEx.h"
#include "skills/CastTest.h"
#include "skills/model/SkillRecords.h"
#include "stage/hud/CvsInGame.h"

class SkillsInPlay : public StageTest {
protected:
    SkillsInPlay() {
        BootAt(11);
        Player::GetGamePlayData().tutorialFinished = true;
        for (int id = 1; id <= 16; id++) Player::GetSkill(id)->level = 1;
    }

    static void Take(int weaponClass) {
        Hero().RefreshWeaponType(eWeaponClass(weaponClass));
        CvsInGame::RefreshSkill();
        CvsInGame::RefreshUnlockSkill();
    }
    static int Uses(int id) { return PlayerPrefEx::getInt("skill_use_count_temp_" + std::to_string(id)); }
};
