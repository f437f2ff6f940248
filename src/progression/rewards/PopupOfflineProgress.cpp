#include "progression/rewards/PopupOfflineProgress.h"

#include "ads/BuyForAd.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/canvas/IgnorePresses.h"
#include "engine/scene/Template.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/hud/WaveProgressRoot.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/FreeMoment.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/TweenEx.h"
#include "ui/windows/SafeMode.h"

COMPONENT(PopupOfflineProgress)

constexpr double kCountingSeconds = 1.5;

static PopupOfflineProgress& Window() {
    return *PopupManager::GetPopup<PopupOfflineProgress>(PopupType::OfflineProgress);
}

static void CountUp(Text* text, uint64_t from, uint64_t to) {
    if (from == to && from > 0) return;
    Tweens::KillAll(text->node);
    text->text = NumberText(from, ",");
    TweenEx::DOTextUInt(text, from, to, kCountingSeconds).Real();
}

void PopupOfflineProgress::OpenWhenRewardIsReady(Mortal* owner) {
    // It greets whoever comes back, and stops the time for all that was going on. But under a locked input nobody could
    // press its buttons, so nothing would ever go on; and a rush adds its stages to those that it left.
    OfflineRewardSystem::CanBeTaken = [] { return ZTGame::ins && !Busy::IsFlying(); };
    OfflineRewardSystem::OnRewardReady.Add(owner, [](const OfflineReward& reward) {
        Window().SetData(reward);
        if (!Window().IsOpened()) PopupManager::Open(PopupType::OfflineProgress);
    });
}

void PopupOfflineProgress::Created() {
    normalRewardButton->onClick += [this] { Close(); };
    const auto payMore = [] {
        Pay(true);
        Window().Close();
    };
    adRewardButton->onClick += [payMore] {
        BuyForAd("offlineReward", {.available = OfflineRewardSystem::IsWaiting,
                                   .grant = payMore,
                                   .unavailableAlert = "ui_alert_already_claimed_wave_reward"});
    };
    toastPopupButton->onClick += [this] { toastPopup->Open(); };
}

void PopupOfflineProgress::OnOpened() {
    PopupModel::OnOpened();
    Input::IgnorePresses();
    TimeScale::Hold(this);
    TutorialManager::HideDialogueCanvas();  // or its next row would close this window
    ZTSound::PlaySound("sfx_item_spawn");
    ZTSound::PlaySound("sfx_etc_coin_loop", 1, kCountingSeconds);
}

void PopupOfflineProgress::OnClickBackKey() {
    if (toastPopup->IsOpen()) toastPopup->Close();
    else Close();
}

// Whatever closes it, be it the back key, pays.
void PopupOfflineProgress::OnClosed() {
    PopupModel::OnClosed();
    TimeScale::Release(this);
    TutorialManager::ShowDialogueCanvas();
    Pay(false);
    OfflineRewardSystem::UpdateSystem(true);
}

void PopupOfflineProgress::SetData(const OfflineReward& reward) {
    if (!IsOpened()) shown = {};
    stageClearSec->text =
        Format(ToLocalizedString(TextKey::kSecondsPerStage), NumberText(reward.secondPerStage, "##.#"));
    maxReached->SetActive(reward.isMaxReached);
    elapsedTimeText->text = Utils::GetClockText(reward.elapsedTime);
    stageRise->SetActive(reward.stageAfter > reward.stageBefore);
    stageBefore->text = NumberText(reward.stageBefore, "N0");
    stageAfter->text = NumberText(reward.stageAfter, "N0");
    CountUp(goldRewardText, shown.gold, reward.gold);
    CountUp(skillPointRewardText, shown.skillPoint, reward.skillPoint);
    for (Node* ofStones : {skillPointGain, bonusStones}) ofStones->SetActive(reward.skillPoint > 0);
    CountUp(expText, uint64_t(shown.exp), uint64_t(reward.exp));
    expGain->SetActive(PlayerDataManager::GetLevel() < KZ::PlayerData::MaxHeroLevel());
    bonus->text =
        Format(ToLocalizedString(TextKey::kOfflineBonus), NumberText(OfflineRewardSystem::AdBonusFactor(), "##.##"));
    SafeMode::OnSafeModeTouch(false);
    shown = reward;
}

void PopupOfflineProgress::Pay(bool adWatched) {
    const auto paid = OfflineRewardSystem::Take(adWatched);
    if (!paid) return;
    GameUIManager::SpawnFXGet("gold", adWatched ? 45 : 30, Window().goldRewardText->node);
    if (paid->skillPoint > 0) GameUIManager::SpawnFXGet("skill_point", 5, Window().skillPointRewardText->node);
    ZTGame::ins->AddExp(paid->exp);  // a level waits for the coins
    ZTGame::ins->RestartStage();
    WaveProgressRoot::RefreshUI();
}
