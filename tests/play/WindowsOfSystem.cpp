// The title, the HUD, the frame and the windows that belong to no feature.
#include "Windows.h"
#include "data/Localize.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/Overlay.h"
#include "ui/rewards/PopupReward.h"
#include "ui/windows/PopupAsk.h"
#include "ui/windows/PopupCopyData.h"
#include "ui/windows/PopupCurruncyConsume.h"
#include "ui/windows/PopupForceExit.h"
#include "ui/windows/PopupLanguage.h"
#include "ui/windows/PopupNetWorkError.h"
#include "ui/windows/PopupUpdate.h"

namespace {

template <class Panel>
Panel& Shown(std::string_view name) {
    return *Script::Show(name)->Get<Panel>();
}

std::vector<RewardData> Rewards(size_t count) {
    const RewardData kinds[] = {{eItemType::Gold, 888'888'888},
                                {eItemType::Jewel, 88'888},
                                {eItemType::EnhanceScroll, 8'888},
                                {eItemType::TranscendenceDice, 888},
                                {eItemType::RandomEquipmentSS, 1}};
    std::vector<RewardData> rewards;
    for (size_t i = 0; i < count; i++) rewards.push_back(kinds[i % std::size(kinds)]);
    return rewards;
}

void ShowRewards(size_t count) {
    GameUIManager::ShowReward(eRewardPopupType::Shop, ToLocalizedString("ui_notice_title"), "", Rewards(count));
    Script::Run("run 8");
}

void AskForAReset() {
    const std::string words = ToLocalizedString("ui_notice_title");
    PopupAsk::AskFor(
        {words, ToLocalizedString("ui_update_offered"), 1500, words, Sprite("currency_gold"), 888'888'888, {}});
}

void AskForGems() {
    Opened<PopupCurruncyConsume>(PopupType::PopupCurruncyConsume)
        .Init([] {}, 88'888, 888'888, Sprite("currency_gold"), ToLocalizedString("gold"));
}

void ShowCopyPanel() {
    auto& panel = Shown<PopupCopyData>("ui/CopyData");
    panel.SetText("0123-4567-89AB-CDEF");
    panel.Open();
}

const Views views{
    {"TitleScreen", [] {}, View::kTitleScreen},
    {"Update", [] { Shown<PopupUpdate>("ui/Update").Init(true, [] {}); }, View::kTitleScreen},
    {"UpdateForced", [] { Shown<PopupUpdate>("ui/Update").Init(false, [] {}); }, View::kTitleScreen},
    {"ForceExit", [] { Shown<PopupForceExit>("ui/ForceExit").Open(); }, View::kTitleScreen},
    {"Language", [] { Shown<PopupLanguage>("ui/Language").Open(); }, View::kTitleScreen},
    {"CopyData", ShowCopyPanel, View::kTitleScreen},
    {"NetWorkError", [] { PopupNetWorkError::Show(PopupNetWorkError::kError, "Timeout", {}); }, View::kTitleScreen},
    {"Offline", [] { PopupNetWorkError::Show(PopupNetWorkError::kOffline, "", {}); }, View::kTitleScreen},
    {"AccountBlocked", [] { Shown<Overlay>("ui/AccountBlocked").Open(); }, View::kTitleScreen},

    {"Hud", [] {}},
    {"SideMenu", [] { Script::Run("tap menuButton"); }},
    {"Toast", [] { GameUIManager::ShowAlert("alert_7", true, 5); }},
    {"RewardToast", [] { GameUIManager::ShowRewardAlert(ToLocalizedString("ui_notice_title"), Rewards(5)); }},
    {"ServerClosed", GameUIManager::OpenServerClosedPopup},
    {"NetworkStopped", GameUIManager::OpenNetworkErrorPopup},
    {"Reconnect", GameUIManager::ShowReconnect},

    {"Ask", AskForAReset},
    {"PopupCurruncyConsume", AskForGems},
    {"PopupReward", [] { ShowRewards(5); }},
    {"PopupReward_11", [] { ShowRewards(11); }},
    {"PopupReward_20", [] { ShowRewards(20); }},
    {"PopupReward_30", [] { ShowRewards(30); }},
    {"PopupReward_50", [] { ShowRewards(50); }},
};

}  // namespace
