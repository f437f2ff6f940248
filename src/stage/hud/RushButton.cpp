#include "stage/hud/RushButton.h"

#include "core/GameEventManager.h"
#include "core/PlayerPrefEx.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "progression/model/MissionObjective.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/RushFormulas.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/FreeMoment.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/PopupManager.h"

COMPONENT(RushButton)

using Player = PlayerDataManager;

void RushButton::Created() {
    rushButton->onClick += OnClickRush;
    Utils::OnUpdateRush.Add(this, [this](const RushDisplay& display) { Show(display); });
    GameEventManager::RegisterEventHandler(GameEventManager::TriggerEvent::ReturningCount, this, [](auto&) {
        if (std::exchange(rebirthComesFirst, false)) LeadThere();
    });
}

void RushButton::Shown() {
    if (GameHost::Initialized) Utils::UpdateRushCool();
}

void RushButton::Show(const RushDisplay& display) {
    picture->look = display.count == 0 ? Look::Grey : Look::Normal;
    txtRushCnt->text = display.countText;
    txtRushCnt->color = display.countColor;
    txtRushCool->text = display.coolText;
    goRushCoolBg->SetActive(!display.coolText.empty());
}

void RushButton::LeadThere() {
    rebirthComesFirst = Player::GetPlayerData().IsCurMaxStage();
    if (rebirthComesFirst) GameUIManager::ShowAlert("temp10");
    Navigator::ins->StartNavigate(WayToRush());
}

void RushButton::OnClickRush() {
    // A lesson that is about to begin keeps the hero where he is. During a boss's fight no lesson begins, so he may go.
    if (ZTGame::rushLock || (TutorialManager::IsDialogueReserved() && !Busy::FightsBoss())) return;
    PlayerPrefEx::setInt("RUSH_BTN_NOTI", 1);
    GameHost::SetNotification(kRedDot, false);
    if (Player::GetPlayerData().IsCurMaxStage()) return GameUIManager::ShowAlert("temp10");
    if (Player::GetPlayerData().rushCnt < 1) return PopupManager::Open(PopupType::RushAd);
    ZTGame::ins->Rush();
}
