// From the press of a stick to the cooldown.
#include "skills/caster/SkillEntity.h"

#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "core/UserConfiguration.h"
#include "data/ZTSound.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "rules/BonusTotals.h"
#include "rules/Chance.h"
#include "rules/Mastery.h"
#include "rules/SkillFormulas.h"
#include "skills/caster/Aim.h"
#include "skills/caster/SkillRange.h"
#include "skills/effects/Skill4.h"
#include "skills/effects/Whirls.h"
#include "skills/model/Variants.h"
#include "stage/hud/CvsInGame.h"
#include "stage/hud/VariableJoystick.h"
#include "stage/loop/ZTGame.h"

COMPONENT(SkillEntity)

using enum eSkillType;

SkillEntity* SkillEntity::OfHero() {
    const HeroEntity* hero = ZTEntity::GetHeroEntity();
    return hero ? hero->node->Get<SkillEntity>() : nullptr;
}

void SkillEntity::Created() {
    _entity = node->Get<HeroEntity>();
    if (_entity && _entity->IsHero()) Entity::OnCooldownCut.Add(this, ResetCoolTime);
}

// ---- From press to cast

eSkillReturnType SkillEntity::SkillCheck(eSkillType type, bool isAuto) {
    using enum eSkillReturnType;
    const ZTGame* game = ZTGame::ins.Get();
    if (game && game->_stageType == eStageType::Tutorial) return None;
    if (_entity->_updateLock || (game && !game->_isPlaying)) return Cancel;
    if ((isAuto && !_entity->_target) || _coolTimeList.at(size_t(type)) > 0) return Cancel;
    return type == Skill_4 || (IsUltimate(type) && HasCard(type)) ? Use : None;
}

SkillRange* SkillEntity::CreateSkillRange(eSkillType type) { return SkillRange::CreateSkillRange(type); }

void SkillEntity::OnSkill(eInputType input, SkillRange& indicator, VariableJoystick& stick) {
    const eSkillType type = stick._skillType;
    if (input == eInputType::Up || type == Skill_2 || type == Skill_4 || type == RollingSpear)
        Release(type, indicator, stick.Direction());
}

bool SkillEntity::Release(eSkillType type, const SkillRange& indicator, Vec2 stick) {
    using Caster = SkillEntity;
    static constexpr std::array kHandlers = {
        &Caster::OnWarriorSkill1, &Caster::OnWarriorSkill2, &Caster::OnWarriorSkill3, &Caster::OnWarriorSkill4,
        &Caster::OnArcherSkill1,  &Caster::OnArcherSkill2,  &Caster::OnArcherSkill3,  &Caster::OnArcherSkill4,
        &Caster::OnRogueSkill1,   &Caster::OnRogueSkill2,   &Caster::OnRogueSkill3,   &Caster::OnRogueSkill4,
        &Caster::OnStaffSkill1,   &Caster::OnStaffSkill2,   &Caster::OnStaffSkill3,   &Caster::OnStaffSkill4};
    if (_coolTimeList.at(size_t(type)) > 0) return false;
    if (!(this->*kHandlers.at(size_t(type)))({*_entity, indicator, stick})) return false;
    UseSkill(type);
    return true;
}

bool SkillEntity::CheckDirection(Vec2 direction, double minAngle, double maxAngle, const Stick& stick) {
    const Vec2 aim = stick.Direction();
    const double across = direction.x * aim.y - direction.y * aim.x, along = direction.x * aim.x + direction.y * aim.y;
    const double angle = std::atan2(std::abs(across), along) / kDegrees;
    return angle >= minAngle && angle <= maxAngle;
}

// ---- After each cast

// Some card variants play their sound later, when they strike.
static std::string SoundOf(eSkillType type) {
    const bool soundsPlain =
        type == ChainShot || type == PoisonDash || type == RollingSpear || type == PoisonBall || type == ThunderDash;
    if (HasCard(type) && !soundsPlain) return "sfx_hero_skill_card_" + std::to_string(int(type) + 1);
    return Format("sfx_hero_skill_0{0:00}", int(type));
}

void SkillEntity::UseSkill(eSkillType type) {
    if (_entity->IsHero()) GameEventManager::SendEvent(GameEventManager::HeroActionEvent::Skill, 0);
    ZTSound::PlaySingleSound(IsUltimate(type) ? "sfx_hero_ultimateskill_active" : "sfx_hero_skill_active");
    ZTSound::PlaySound(SoundOf(type));
    CoolTimeFillMax(type);
    ApplyMasteries(type);

    if (!PlayerDataManager::GetGamePlayData().tutorialFinished) return;
    const std::string uses = "skill_use_count_temp_" + std::to_string(int(type) + 1);
    PlayerPrefEx::setInt(uses, PlayerPrefEx::getInt(uses) + 1);
    OnEventUseSkill();
}

void SkillEntity::ApplyMasteries(eSkillType type) const {
    const auto lucky = [](Mastery node) { return Owns(node) && Chance::AtLeast1To100(ValueOf(node)); };
    if (lucky(Mastery::HealOnSkill)) HealBy(0.05f);
    if (const Bonus dodge = Bonus::Of(Mastery::DodgeOnSkill))
        PushBuff(int(Mastery::DodgeOnSkill), eCCType::DodgePerNesting, 3, dodge.value);
    if (lucky(Mastery::DamageOnSkill)) PushBuff(int(Mastery::DamageOnSkill), eCCType::DamagePerUp, 4, 0.5f);
    if (lucky(Mastery::CooldownResetOnSkill)) ResetCoolTime(type, -1);
}

// ---- Cooldowns

void SkillEntity::EveryFrame() {
    for (float& seconds : _coolTimeList)
        if (seconds > 0) seconds = UserConfiguration::CoolTimeCheat() ? 0 : seconds - float(Clock::gameFrame);
}

SkillEntity::CoolTime SkillEntity::GetCoolTime(eSkillType type) const {
    return {_coolTimeList.at(size_t(type)), Utils::GetSkillCoolTime(int(type), true)};
}

void SkillEntity::CoolTimeFillMax(eSkillType type) { _coolTimeList.at(size_t(type)) = GetCoolTime(type).full; }

void SkillEntity::ResetCoolTime(eSkillType type, float cool) {
    SkillEntity* caster = OfHero();
    if (!caster) return;
    float& seconds = caster->_coolTimeList.at(size_t(type));
    seconds = cool == -1 ? 0 : seconds - cool;
}

void SkillEntity::AllSkillCoolTimeReset() {
    SkillEntity* caster = OfHero();
    if (!caster) return;
    for (const auto& object : std::exchange(caster->_skillObjList, {}))
        if (object) object->RemoveObject();
    if (CvsInGame::ins) CvsInGame::ins->_swapCoolTime = 0;
    caster->_coolTimeList = {};
}

void SkillEntity::RemoveSkillObj(const SkillModel* object) {
    std::erase_if(_skillObjList, [object](const auto& listed) { return listed.Get() == object; });
}

// ---- Relics

void SkillEntity::RelicsSkillAroundStun() {
    StartEffect<FX_AroundStun>("FX_AroundStun", {_entity->GetPosition()}, _entity);
}

void SkillEntity::RelicsSkillBring() { StartEffect<FX_Bring>("FX_Bring", {_entity->GetPosition()}, _entity); }
