// The pets that strengthen the hero. SoulN belongs to the species N.
#include <algorithm>

#include "battle/hits/Amounts.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "pets/companions/SoulEntity.h"

// A shield, which goes with the pet.
class Soul2 : public SoulEntity {
public:
    // Ends the shield with the pet. The base's Hidden is not called, but OnWaveEnd clears the
    // count just the same.
    void Hidden() override { OnWaveEnd(); }

private:
    void OnAction() override {
        SoulEntity::OnAction();
        const auto shield = std::make_shared<HitInfo>();
        // Each true comparison adds 1: one below A, two at A and S, three at SS.
        shield->_shieldCnt = 1 + (_petGrade >= A) + (_petGrade >= SS);
        // A percentage of the hero's full hit points: 20 from C and 5 from A make 250 of 1000.
        shield->_shield = Product(_entity->GetMaxHp(), float(Power() + From(A)) / 100);
        HeroHolder()->PushCnt(eCCType::Shield, 1);
        HeroHolder()->PushHitInfo(eCCType::Shield, shield);
        ZTSound::PlaySingleSound("sfx_soul_shield");
    }
    void OnWaveEnd() override {
        SoulEntity::OnWaveEnd();
        // Hidden can come before there is a hero, hence the test.
        if (HeroHolder()) HeroHolder()->PopCnt(eCCType::Shield, -1);
    }
};

// ---- Timed buffs. The pet and the hero glow while one counts.

class BuffingSoul : public SoulEntity {
public:
    void EveryFrame() override {
        SoulEntity::EveryFrame();
        // Follows the hero's own count at every frame, so the glow ends with the buff, whatever
        // ended it.
        if (HeroHolder()) Glow(HeroHolder()->GetCnt(Gift()._ccType) != 0);
    }
    void Hidden() override {
        SoulEntity::Hidden();
        // HeroFx() needs the hero, who may be missing until SetUp.
        if (_entity) Glow(false);
    }

    Node* goFx{};
    SCENE(SoulEntity, goFx)

protected:
    virtual Buff Gift() const = 0;
    virtual Node& HeroFx() const = 0;

private:
    void Refreshed() override { ShortenThreshold(); }
    void OnAction() override {
        SoulEntity::OnAction();
        HeroHolder()->PushBuff(Gift());
    }
    void Glow(bool on) {
        goFx->SetActive(on);
        HeroFx().SetActive(on);
    }
};

class Soul5 : public BuffingSoul {
    Buff Gift() const override {
        // Here condition is the duration and condition_value the highest count; in Soul15
        // condition_value is the duration.
        return {._rNo = Buff::PetAttackSpeed,
                ._ccType = eCCType::PetAtkSpeedNesting,
                ._duration = float(Row(B).condition),
                ._value1 = float(Power()),
                ._maxCnt = int(Row(B).condition_value)};
    }
    Node& HeroFx() const override { return *_entity->goPetAttackSpdFx; }
};

class Soul15 : public BuffingSoul {
    Buff Gift() const override {
        return {._rNo = Buff::PetCriticalDamage,
                ._ccType = eCCType::PetCriticalDmg,
                ._duration = Row(B).condition_value,
                ._value1 = float(Power()),
                ._maxCnt = 1};
    }
    Node& HeroFx() const override { return *_entity->goPetCriFx; }
};

// The hero grows for a while, with more hit points and all of them restored. It runs out also when the pet has left.
class Soul10 : public SoulEntity {
public:
    Node* goFx{};
    SCENE(SoulEntity, goFx)

private:
    void OnAction() override {
        // A second start would restore the hit points again while the first still runs.
        if (_scaleUp || _entity->IsDeath()) return;
        SoulEntity::OnAction();
        SetBuff(true);
        // Only after SetBuff, so that the raised maximum is the one restored.
        _entity->_hp = _entity->GetMaxHp();
        _entity->RefreshHpBar();
        ScaleTo(_entity->node, 1.15, 0.43);
        ScaleXTo(HpBarRoot(), _petGrade >= SS ? 1.5 : 1.35, 0.43);
        if (_petGrade >= SS) ScaleYTo(HpBarRoot(), 1.3, 0.43);
        HeroHolder()->PushCnt(eCCType::PetHp, 1);
        // With 5 seconds in the C row and 3 from A it lasts 8.
        After(Row(C).condition_value + float(From(A)), [this] { EndBuff(); }).For(this);
    }
    void OnWaveEnd() override {
        SoulEntity::OnWaveEnd();
        EndBuff();
    }
    void EndBuff() {
        // The timer and the wave's end both come here, also when there is nothing to undo.
        if (!_scaleUp || !HeroHolder()) return;
        HeroHolder()->PopCnt(eCCType::PetHp, -1);
        SetBuff(false);
        // Comes after SetBuff(false): with the maximum back at 1000, 1200 points become 1000 and
        // 700 stay.
        _entity->_hp = std::min(_entity->_hp, _entity->GetMaxHp());
        _entity->RefreshHpBar();
        ScaleTo(_entity->node, 1, 0.35);
        // Resets both axes, so it also undoes the extra height of SS.
        ScaleTo(HpBarRoot(), 1, 0.5);
    }
    void SetBuff(bool on) {
        _scaleUp = on;
        goFx->SetActive(on);
        _entity->goPetHpUpFx->SetActive(on);
        // A Power() of 30 is stored as 0.3.
        _entity->_petMaxHpBuff = on ? float(Power()) / 100 : 0;
    }
    Node* HpBarRoot() const { return _entity->hpBar->node->Find("tsRoot"); }

    bool _scaleUp = false;
};

COMPONENT(Soul2)
COMPONENT(Soul5)
COMPONENT(Soul10)
COMPONENT(Soul15)
