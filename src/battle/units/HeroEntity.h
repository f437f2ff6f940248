// The player's unit. It follows the stick, or else walks to the nearest enemy and strikes with the weapon in its hand.
#pragma once

#include <vector>

#include "battle/units/Entity.h"
#include "rules/HeroOnField.h"

class Stick;

class HeroEntity : public Entity, public HeroOnField {
public:
    inline static Ref<Stick> moveJoystick;            // the screen that has the movement stick puts it here
    inline static Notice<> OnRefreshWeaponEquipInfo;  // the two weapon slots were read again
    inline static Notice<> OnWeaponChanged;           // the other of the two was taken up
    inline static Notice<> OnFalling;                 // his death begins
    Notice<> onEventAttack;                           // after each base attack

    // ---- Weapons
    void RefreshWeaponEq();  // takes the equipped weapon that is in use; throws when there is none
    void RefreshWeaponType(eWeaponClass weaponClass);
    static void RefreshSkinForce();  // of the hero on the field, if there is one

    static bool IsJoystickMove();

    // ---- As a unit
    void Created() override;
    void Destroyed() override;
    void ResetEntity() override;
    void EntityUpdate() override;
    const Stat& GetStat() const override;
    float GetHpSpd() const override;
    void Attack() override;
    bool BeHit(HitInfo& hit) override;
    void Death(bool force) override;
    void SetActiveTrail(bool active) override;

    // ---- As the rules see it
    eWeaponClass WeaponClass() const override { return _weaponType; }
    BuffSums Buffs() const override;
    bool Carries(eCCType kind) const override { return GetCnt(kind) != 0; }
    const EnhanceDungeonData* ScrollFloor() const override;

    Node* smokeTrail{};
    std::vector<Node*> goTrail;  // by weapon class
    std::vector<Node*> petSlot;  // what the companions follow
    Node *goPetFx3{}, *goPetFx13{}, *goPetCriFx{}, *goPetAttackSpdFx{}, *goPetHpUpFx{};
    SCENE(Entity, smokeTrail, goTrail, petSlot, goPetFx3, goPetFx13, goPetCriFx, goPetAttackSpdFx, goPetHpUpFx)

    eWeaponClass _weaponType = eWeaponClass::None;
    Ref<Entity> _atkCollTarget;  // the nearest enemy within reach

private:
    void OnEquipInfoChanged();
    void SetSpine();

    void OnAtkCollTriggerEnter(Entity&) override { UpdateAtkCollTarget(); }
    void OnAtkCollTriggerExit(Entity&) override { UpdateAtkCollTarget(); }
    void UpdateAtkCollTarget() { _atkCollTarget = GetTargetAtkColl(); }
    void UpdateTarget() override;
    void UpdateMove() override;
    void FaceTarget();
    void FollowStick();
    void PlayByItself();

    // ---- The base attack
    void BeginSwing();
    void PushMasteryBuffs();
    void SwingGreatsword(const HitPtr& hit, double angle);
    void ThrowRedSlash(const HitInfo& hit, double angle);
    void StabDagger(const HitPtr& hit, double angle);
    void ShootVolley(const HitPtr& hit, double angle);
    void ShootArrow(const HitPtr& hit, double angle);
    void CastOrbs(const HitPtr& hit);
    Node* Slash(std::string_view name, Node* parent, const HitPtr& hit, double angle);

    int _doubleAttackCnt = 0;  // fast swings to come
    int _attacksSinceRedSlash = 0;
};
