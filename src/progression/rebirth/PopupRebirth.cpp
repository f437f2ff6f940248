#include "progression/rebirth/PopupRebirth.h"

#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "progression/model/Rebirth.h"
#include "rules/RushFormulas.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupHolder.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Ticker.h"

COMPONENT(PopupRebirth)
COMPONENT(PopupRebirthTutorial)

using Player = PlayerDataManager;

static constexpr char kExplained[] = "rebirth_tutorial";

static void Explain() { PopupManager::Open(PopupType::PopupRebirthTutorial); }

void PopupRebirth::Created() {
    buttonInfo->onClick += Explain;
    buttonRebirth->onClick += [this] { OnClickRebirth(); };
}

void PopupRebirth::OnOpened() {
    PopupModel::OnOpened();
    txtRebirthLevel->text = Format(ToLocalizedString(TextKey::kRebirthOpensAtStage), Rebirth::MinimumStage());
    if (PlayerPrefEx::getInt(kExplained) == 0) Explain();
}

// The fight goes on behind the window, so all of its figures may change.
void PopupRebirth::EveryFrame() {
    if (ZTGame::rushLock) return;
    stageReached->text = Format(ToLocalizedString(TextKey::kStageReached), Player::GetNowBestStage());
    rewardText->text = NumberText(Rebirth::Stones(), "N0");
    txtStartStage->text = Format(ToLocalizedString(TextKey::kRebirthStartStage), Utils::RebirthStartStage());
    txtGold->text = NumberText(Player::GetCurrency(CurrencyType::GOLD), "N0");
    alertRect->SetActive(!Rebirth::IsFarEnough());
    goTimeWait->SetActive(Rebirth::IsWaiting());
    if (Rebirth::IsWaiting())
        txtTime->text = Utils::GetClockText(Timer::GetRemainedSpan(Player::GetPlayerData().GetReturnTime()));
    buttonRebirth->style = Rebirth::IsAllowed() ? "primary" : "unaffordable";
}

void PopupRebirth::OnClickRebirth() {
    if (!Rebirth::IsAllowed() || !ZTGame::ins->Rebirth()) return GameUIManager::ShowAlert("not_return");
    ZTSound::PlaySound("sfx_scene_change");
    ZTSound::StopBgm();
    CloseWhenReleased();
}

Routine PopupRebirth::CloseWhenReleased() {
    co_await Until([] { return !PopupHolder::current; });
    Close();
}

void PopupRebirthTutorial::Created() {
    buttonOk->onClick += [this] { Close(); };
}

void PopupRebirthTutorial::OnOpened() {
    PopupModel::OnOpened();
    const int minutes = Rebirth::WaitSeconds() / 60 % 60;
    txt1->text = Format(ToLocalizedString("popup_return_detail_text3"), Rebirth::MinimumStage());
    txt2->text = Format(ToLocalizedString("popup_return_detail_text4"), minutes);
    PlayerPrefEx::setInt(kExplained, 1);
}
