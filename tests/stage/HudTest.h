// The HUD over a field, with a stage that only says what is being played and a caster that notes what it is asked.
#pragma once

#include "battle/BattleTest.h"
#include "skills/caster/SkillEntity.h"
#include "skills/caster/SkillRange.h"
#include "stage/hud/CvsInGame.h"
#include "stage/hud/VariableJoystick.h"
#include "stage/loop/ZTGame.h"

// Notes the time of the press in _value1 and switches its node on and off, which lets a test see
// whether an indicator is shown. Removing it only hides it, because the caster hands out the same
// range again.
struct NotedRange : SkillRange {
    void OnRefresh(Vec2, float pressedTime, bool) override {
        node->SetActive(true);
        _value1 = pressedTime;
    }
    void RemoveObject() override {
        node->SetActive(false);
        _value1 = 0;
    }
};

struct NotedCaster : SkillEntity {
    eSkillReturnType SkillCheck(eSkillType type, bool) override {
        // The cooldown is asked first, so even a skill set in atOnce is refused once it has been
        // cast.
        if (cooling.contains(int(type))) return eSkillReturnType::Cancel;
        return int(type) == atOnce ? eSkillReturnType::Use : eSkillReturnType::None;
    }
    SkillRange* CreateSkillRange(eSkillType type) override {
        range->_skillRangeType = int(type) == charged ? eSkillRangeType::Charge : eSkillRangeType::Straight;
        return range;
    }
    void OnSkill(eInputType, SkillRange&, VariableJoystick& stick) override {
        casts.push_back(int(stick._skillType));
        cooling[casts.back()] = 2.7f;
        aim = stick.Direction();
    }
    CoolTime GetCoolTime(eSkillType type) const override {
        return {cooling.contains(int(type)) ? cooling.at(int(type)) : 0, 9};
    }
    void RelicsSkillAroundStun() override { stuns++; }

    NotedRange* range = nullptr;
    int atOnce = -1, charged = -1, stuns = 0;
    std::map<int, float> cooling;  // seconds by skill type; they never run down
    std::vector<int> casts;
    Vec2 aim;
};

class HudTest : public BattleTest {
protected:
    HudTest() {
        // The stage is in place and playing before the HUD is built, so the HUD finds a running
        // game from its first moment. The caster is put in afterwards, once CvsInGame::ins exists
        // to hold it.
        ZTGame::ins = game = root.AddChild("never shown")->Add<ZTGame>();
        game->_isPlaying = true;
        Show("hud/Hud");
        caster->range = Make<NotedRange>();
        CvsInGame::ins->_skillEntity = caster;
        Frame();
    }

    ZTGame* game = nullptr;
    NotedCaster* caster = Make<NotedCaster>();
};
