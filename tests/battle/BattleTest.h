// A field with the hero at its origin, who stands still until a test lets it loose, and has no luck and no growth.
#pragma once

#include "BonusTable.h"
#include "PlayerTest.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Tween.h"
#include "rules/MonsterFormulas.h"

class BattleTest : public PlayerTest {
protected:
    BattleTest() { EnterField(); }

    // A new one, in place of any earlier with all that was on it.
    void EnterField() {
        if (field) field->Destroy();
        Frame();
        Tweens::Clear();
        (field = Resources::Build("units/Battle", root))->SetActive(true);
        hero = ZTEntity::GetHeroEntity();
        hero->node->SetActive(true);
        hero->_stats = {.attack_damage = 100, .attack_speed = 40, .hp = 1000, .critical_power = 200, .move_speed = 5};
        hero->ResetEntity();
        hero->RefreshWeaponEq();
        hero->_updateLock = true;
        Frame();
    }

    // Has entered the field and is on its way.
    Entity* Monster(std::string_view name, Vec3 place, int64_t hp = 1000, int64_t damage = 10) {
        Entity* monster = Utils::CreateMonster(name, hp, damage, place);
        Run(0.1);
        return monster;
    }
    // Neither walks nor strikes.
    Entity* Dummy(Vec3 place = {8, 0}, int64_t hp = 1000, std::string_view name = "Enemy1") {
        Entity* dummy = Utils::CreateMonster(name, hp, 10, place);
        dummy->_stats.move_speed = dummy->_stats.attack_speed = 0;
        Run(0.1);
        return dummy;
    }

    static void Equip(int series, int slot) {
        const auto item = std::make_shared<EquipmentItem>(series, 1, 0);
        Player::GetEquipmentInventory().AddEquipment(item, "test", "gift");
        Player::GetEquipmentInventory().TryEquipItem(item, slot);
    }
    static constexpr int kBow = 4;

    HitPtr Hit(int64_t damage) const { return std::make_shared<HitInfo>(HitInfo{._entity = hero, ._damage = damage}); }
    static int64_t Lost(const Entity* unit) { return unit->GetMaxHp() - unit->_hp; }
    static int Live(std::string_view item) { return ZTObjectPool::Live(item); }

    BonusTable bonuses;
    Node* field = nullptr;
    HeroEntity* hero = nullptr;
};
