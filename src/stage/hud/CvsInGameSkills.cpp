// The skill sticks: aiming in slowed time, casting, automatic play, cooldowns and locks.
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/PlayerPrefEx.h"
#include "data/AutoPlay.h"
#include "data/TextKeys.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "rules/CloverFormulas.h"
#include "skills/caster/SkillEntity.h"
#include "skills/caster/SkillRange.h"
#include "skills/model/SkillRecords.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/CvsInGame.h"
#include "stage/hud/VariableJoystick.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/GameUIManager.h"

namespace {

constexpr double kIndicatorDelay = 0.051;  // a tap shows no indicator
constexpr double kPressScale = 0.5;
constexpr double kBulletTimeDelay = 0.1, kBulletTimeScale = 0.1;
constexpr double kAutoSkillPeriod = 0.25;

// A game that stands still is never set going from here.
void SetTimeScale(double scale) {
    if (Clock::scale != 0) TimeScale::Set(scale);
}

void RestoreGameSpeed() { SetTimeScale(Utils::GetTimeScaleGameSpeed()); }

eWeaponClass InHand() {
    const HeroEntity* hero = ZTEntity::GetHeroEntity();
    return hero ? hero->_weaponType : eWeaponClass::None;
}

int SkillTypeOf(int stick) { return 4 * (int(InHand()) - 1) + stick; }

}  // namespace

// ---- From press to cast

void CvsInGame::ListenTo(VariableJoystick& stick) {
    stick.onPress += [this, &stick] {
        SetTimeScale(kPressScale);
        CallBackOnPointerDown(stick);
    };
    stick.onRelease += [this, &stick] { CallBackOnPointerUp(stick, true); };
}

void CvsInGame::CallBackOnPointerDown(VariableJoystick& stick) {
    if (_isCharge) return;
    DropSkillRange();
    if (!stick.Active() || !(IsPlaying() || InStage(eStageType::Tutorial))) return;
    const auto answer = _skillEntity ? _skillEntity->SkillCheck(stick._skillType, _auto) : eSkillReturnType::Cancel;
    if (answer == eSkillReturnType::Cancel) return ClearInput(&stick);

    _curStick = &stick;
    _preesTime = _clickDelay = 0;
    _skillRange = _skillEntity->CreateSkillRange(stick._skillType);
    if (_skillRange) _skillRange->node->SetActive(false);
    if (answer == eSkillReturnType::Use) CallBackOnPointerUp(stick, false);
}

void CvsInGame::CallBackOnPointerUp(VariableJoystick& stick, bool timeScale) {
    if (!stick.Active()) return;
    if (timeScale) RestoreGameSpeed();
    if (ZTEntity::GetHeroEntity()->GetCnt(eCCType::Stun) > 0) return ClearInput(&stick);
    if (InStage(eStageType::Tutorial)) {
        if (_skillEntity && SkillEntity::CheckDirection({1, 0}, 4, 16, stick)) return Cast(stick);
        const bool anyoneLeft = ZTEntity::ins->GetTarget(ZTEntity::GetHeroEntity());
        if (anyoneLeft) GameUIManager::ShowAlert(TextKey::kDragRightAndDown);
        return ClearInput(&stick);
    }
    // The indicator is that of the stick pressed last: another finger's release must not cast it along its own way.
    if (IsPlaying() && _skillRange && &stick == _curStick) Cast(stick);
}

void CvsInGame::Cast(VariableJoystick& stick) {
    if (_skillEntity && _skillRange) _skillEntity->OnSkill(eInputType::Up, *_skillRange.Get(), stick);
    ClearInput(&stick);
}

void CvsInGame::DropSkillRange() {
    if (_skillRange) _skillRange->RemoveObject();
    _skillRange = nullptr;
}

void CvsInGame::ClearInput(VariableJoystick* stick) {
    if (!ins) return;
    RestoreGameSpeed();
    ins->_preesTime = ins->_clickDelay = kIdle;
    ins->_isCharge = false;
    ins->DropSkillRange();
    if (VariableJoystick* held = std::exchange(ins->_curStick, nullptr)) held->CloseUI();
    if (!stick) return;
    stick->CloseUI();
    for (size_t i = 1; i < ins->joysticks.size(); i++)
        if (ins->joysticks[i] == stick) ins->fxSkillUnlock.at(i - 1)->node->SetActive(false);
}

bool CvsInGame::IsSkillUse() { return ins && ins->_curStick && ins->_clickDelay >= kIndicatorDelay; }

bool CvsInGame::IsCharging() const { return _skillRange && _skillRange->_skillRangeType == eSkillRangeType::Charge; }

void CvsInGame::UpdateAim() {
    if (_preesTime != kIdle) _preesTime += Clock::gameFrame;
    if (!_curStick || !_skillRange) return;
    if (IsSkillUse()) _skillRange->OnRefresh(_curStick->Direction(), float(_preesTime), _isCharge);
    if (!_isCharge || _skillRange->_value1 < 1) return;
    _isCharge = false;
    CallBackOnPointerUp(*_curStick, false);
}

void CvsInGame::UpdateBulletTime() {
    if (_clickDelay == kIdle) return;
    _clickDelay += Clock::gameFrame;
    if (_clickDelay >= kBulletTimeDelay && _skillRange && !IsCharging() && !HeroEntity::IsJoystickMove())
        SetTimeScale(kBulletTimeScale);
}

// ---- Automatic play

void CvsInGame::UpdateAutoSkill() {
    if (!MayPlayByItself() || HeroEntity::IsJoystickMove()) return;
    _autoSkillTick += Clock::gameFrame;
    if (!IsPlaying() || _curStick || ZTEntity::ins->_enemyTeamList.empty() || _autoSkillTick < kAutoSkillPeriod) return;
    for (const int stick : Utils::AUTO_SKILL_LIST.at(size_t(InHand()) - 1)) {
        if (!TryAutoSkill(stick)) continue;
        _autoSkillTick = 0;
        return;
    }
}

bool CvsInGame::TryAutoSkill(int index) {
    VariableJoystick& stick = *joysticks.at(size_t(index));
    if (stick.locked || !AutoPlay::Allows(AutoPlay::SkillKey(SkillTypeOf(index) + 1))) return false;
    CallBackOnPointerDown(stick);
    if (IsCharging()) _isCharge = true;
    else CallBackOnPointerUp(stick, false);
    return bool(_skillRange);
}

// ---- What the sticks show

void CvsInGame::UpdateSkillCoolTime() {
    const HeroEntity& hero = *ZTEntity::GetHeroEntity();
    HeroOnField::IsAllSkillCoolTime = true;
    for (VariableJoystick* stick : joysticks) {
        const auto cool = _skillEntity ? _skillEntity->GetCoolTime(stick->_skillType) : SkillEntity::CoolTime();
        if (cool.remaining <= 0) HeroOnField::IsAllSkillCoolTime = false;
        stick->RefreshCoolTime(hero._updateLock && !InStage(eStageType::Tutorial), cool.remaining, cool.full);
    }
}

void CvsInGame::RefreshSkill() {
    if (!ins || InHand() == eWeaponClass::None) return;
    for (size_t i = 0; i < ins->joysticks.size(); i++) {
        VariableJoystick* stick = ins->joysticks[i];
        const auto type = eSkillType(SkillTypeOf(int(i)));
        // The aim was taken for the other weapon's skill; and a stick that is now locked would tell no release.
        if (type != stick->_skillType && (stick->Held() || stick == ins->_curStick)) ClearInput(stick);
        stick->ChangeSkillType(type);
    }
}

void CvsInGame::RefreshUnlockSkill() {
    if (!ins) return;
    RefreshDailyRwdBtn();
    const bool autoOpen = !BottomBar::IsAutoLocked();
    ins->goAutoBtnLock->SetActive(!autoOpen);
    ins->goAutoBtnTxt->SetActive(autoOpen);
    if (autoOpen && !PlayerPrefEx::getInt("AUTO_BTN_NOTI")) ActionArcadeSystem::SetNotification(BottomBar::kAutoDot, 1);

    const std::vector<Skill*> skills = PlayerDataManager::GetActiveSkillList(InHand());
    for (size_t i = 1; i < skills.size(); i++) {
        const bool locked = skills[i]->level == 0;
        ins->skillLock.at(i - 1)->SetActive(locked);
        ins->joysticks.at(i)->locked = locked;
    }
}

// Levels 2 to 4 each teach the skill of the stick with that number.
void CvsInGame::OnLevelUpWeaponProficiency() {
    RefreshUnlockSkill();
    const int level = PlayerDataManager::GetWeaponProficiency(InHand()).level;
    if (level < 2 || level > 4) return;
    Particles* effect = fxSkillUnlock.at(size_t(level - 2));
    effect->node->SetActive(true);
    effect->Play();
}
