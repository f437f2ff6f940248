#include "stage/hud/CvsInGame.h"

#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/units/Enemy.h"
#include "battle/units/HeroEntity.h"
#include "cards/model/MonsterCardSystem.h"
#include "core/NumberText.h"
#include "core/Truncate.h"
#include "data/GameHost.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "events/biweekly/BiweeklyEventCanvasIcon.h"
#include "progression/model/Rebirth.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/offers/SpecialPackageGroup.h"
#include "skills/caster/SkillEntity.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/ButtonLayout.h"
#include "stage/hud/InGameSlider.h"
#include "stage/hud/VariableJoystick.h"
#include "stage/hud/WaveProgressRoot.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/BottomBar.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/LongPressButton.h"
#include "ui/widgets/Motions.h"

COMPONENT(CvsInGame)

void CvsInGame::Created() {
    ins = this;
    HeroEntity::moveJoystick = moveJoystick;
    for (VariableJoystick* stick : joysticks) ListenTo(*stick);
    swapButton->onClick += [] { OnClickChangeWeapon(false); };
    autoButton->onClick += [] { BottomBar::OnClickAuto(); };
    autoButton->onHeld += [] { BottomBar::OnHoldAuto(); };
    WireButtons();
    PlayerDataManager::OnUpdateBestStage.Add(this, RefreshUnlockSkill);
    PlayerDataManager::OnShopOpened.Add(this, NoteViewCheck);
    SeasonPassInfo::OnPointAdded.Add(this, RefreshSeassonPassText);
    SeasonPassInfo::OnSeasonReset.Add(this, RefreshSeassonPassText);
    PopupManager::OnOpening.Add(this, [] { ClearInput(); });
    SpecialPackageSystem::OnHistoryUpdated.Add(this, RefreshDailyRwdBtn);
    PopupManager::OnEmptied.Add(this, CheckPackageShow);
    HeroEntity::OnRefreshWeaponEquipInfo.Add(this, RefreshSkill);
    HeroEntity::OnRefreshWeaponEquipInfo.Add(this, RefreshUnlockSkill);
    HeroEntity::OnFalling.Add(this, [] { ClearInput(); });
    Enemy::OnShown.Add(this, [](Enemy& enemy) {
        if (enemy.IsBoss()) RefreshBossThum(enemy.node->name);
    });
    Entity::OnBossHealth.Add(this, [](Entity& boss) { RefreshBossHpBar(&boss); });
    WhenInitialized(this, [this] { Init(); });
}

void CvsInGame::Init() {
    for (WeaponProficiency& proficiency : PlayerDataManager::GetSkillDataSet().weaponProficiencies)
        proficiency.OnChangeWeaponProficiency.Add(this, [this] { OnLevelUpWeaponProficiency(); });
    if (const HeroEntity* hero = ZTEntity::GetHeroEntity()) _skillEntity = hero->node->Get<SkillEntity>();
    After(0.2, [this] { ButtonLayout::ButtonPositionSetting(tsRealBtnList); }).For(this);
    InitButtons();
    MonsterCardSystem::OnUpdateCardSkills.Add(this, RefreshSkill);
    // The hero may have taken up its weapon before the HUD was shown.
    RefreshSkill();
    RefreshUnlockSkill();
}

void CvsInGame::EveryFrame() {
    if (!ActionArcadeSystem::Initialized) return;
    const HeroEntity* hero = ZTEntity::GetHeroEntity();
    if (!hero || hero->IsDeath() || hero->_weaponType == eWeaponClass::None) return;
    UpdateSwap();
    UpdateAim();
    UpdateSkillCoolTime();
    UpdateBulletTime();
    UpdateAutoSkill();
}

bool CvsInGame::InStage(eStageType type) { return ZTGame::ins && ZTGame::ins->_stageType == type; }

bool CvsInGame::IsPlaying() { return ZTGame::ins && ZTGame::ins->_isPlaying; }

bool CvsInGame::MayPlayByItself() const {
    return _auto && !_isCharge && !InStage(eStageType::Master) && !ZTEntity::Suspended() &&
           !ZTEntity::GetHeroEntity()->_updateLock;
}

// ---- Bars

InGameSlider* CvsInGame::GetSlider(eInGameSliderType type) {
    return ins ? ins->inGameSlider.at(size_t(type)) : nullptr;
}

void CvsInGame::SetActiveSlider(eInGameSliderType type, bool active) {
    if (ins) GetSlider(type)->SetActive(active);
}

void CvsInGame::ValueChangeSlider(eInGameSliderType type, float per, std::string text) {
    constexpr int kMasterBars = 30;
    const bool stacked = type == eInGameSliderType::Boss && InStage(eStageType::Master);
    if (ins) GetSlider(type)->ValueChangeSlider(per, std::move(text), stacked ? kMasterBars : 1);
}

void CvsInGame::SetWaveBarSubText(std::string text) {
    if (ins) GetSlider(eInGameSliderType::Wave)->SetSubDescText(std::move(text));
}

void CvsInGame::AllSlderHide() {
    if (!ins) return;
    for (InGameSlider* bar : ins->inGameSlider) bar->SetActive(false);
}

void CvsInGame::RefreshWaveBar(float per) {
    per = std::clamp(per, 0.0f, 1.0f);
    ValueChangeSlider(eInGameSliderType::Wave, per, NumberText(Truncate<int>(per * 100)) + "%");
}

void CvsInGame::RefreshBossHpBar(Entity* boss) {
    if (!ins) return;
    const float share = std::clamp(boss->GetHpPer(), 0.0f, 1.0f);
    if (share >= 1) GetSlider(eInGameSliderType::Boss)->ForgetCrossings();
    ValueChangeSlider(eInGameSliderType::Boss, share,
                      Utils::GetDamageText(boss->GetHp()) + " / " + Utils::GetDamageText(boss->GetMaxHp()));
}

void CvsInGame::RefreshBossThum(std::string_view name) {
    if (!ins) return;
    const std::string figure = GameResourceManager::GetSkeleton(name);
    ins->bossThum->node->SetActive(!figure.empty());
    if (!figure.empty()) ins->bossThum->SetData(figure);
}

// ---- The title and the buttons

void CvsInGame::RefreshDungeonTitleUI(eStageType stageType) {
    if (!ins) return;
    PostViewCheck();
    CheckPackageShow();
    ins->goBottomRoot->SetActive(stageType != eStageType::Relics);
    ins->goStageRoot->SetActive(stageType != eStageType::Wave);
    for (InGameSlider* bar : ins->inGameSlider) bar->node->SetActive(false);  // they count what the hero has left
    WaveProgressRoot::RefreshUI();
    ShowRushButton(stageType == eStageType::Wave && PlayerDataManager::GetReturningCount() > 0 &&
                   uint64_t(PlayerDataManager::GetGamePlayData().maxReachedStage) >= Rebirth::MinimumStage());
    if (stageType != eStageType::Wave) ShowRebirthButton(false);
    RefreshDailyRwdBtn();
    if (ZTGame::ins) ins->txtStageCount->text = StageTitle(stageType, ZTGame::ins->_diff + 1);
}

// The largest part of the room that the control leaves: all of it, if the control stands elsewhere.
static Rect Beside(const Rect& room, const Rect& control) {
    const double right = room.x + room.width, top = room.y + room.height;
    const double endsLeft = std::min(control.x, right), beginsRight = std::max(control.x + control.width, room.x);
    const double endsBelow = std::min(control.y, top), beginsAbove = std::max(control.y + control.height, room.y);
    return std::ranges::max({Rect(room.x, room.y, endsLeft - room.x, room.height),
                             Rect(beginsRight, room.y, right - beginsRight, room.height),
                             Rect(room.x, room.y, room.width, endsBelow - room.y),
                             Rect(room.x, beginsAbove, room.width, top - beginsAbove)},
                            {}, [](const Rect& part) { return part.width * part.height; });
}

Rect CvsInGame::Room() {
    if (!ins) return {0, 0, Screen::CanvasSize().x, Screen::CanvasSize().y};
    Rect room = ins->room->Bounds();
    for (const Node* control : ins->tsRealBtnList) room = Beside(room, control->Bounds());
    return room;
}

void CvsInGame::ShowAutoButton(bool shown) {
    if (ins) ins->buttonAutoRoot->SetActive(shown);
}

void CvsInGame::BottomHeroIconScaleTween() {
    if (tsSkillStoneDropPos) Pulse(tsSkillStoneDropPos.Get(), 1.25, 0.05, 0.05);
}

void CvsInGame::GoldIconScaleTween() {
    if (tsGoldDropPos) Pulse(tsGoldDropPos.Get(), 1.25, 0.05, 0.05);
}
