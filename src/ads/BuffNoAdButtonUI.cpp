/*
 * Shows a countdown button while bought time without advertisements runs. It starts following the
 * player's record once the game is initialized, then refreshes on a change of that time and on a
 * regular tick, which also hides the button when the time runs out.
 */
#include "ads/BuffNoAdButtonUI.h"

#include "core/Timer.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "ui/widgets/Ticker.h"

COMPONENT(BuffNoAdButtonUI)

static bool IsFreeAds() { return GameHost::Initialized && PlayerDataManager::GetPlayerData().IsFreeAds(); }

void BuffNoAdButtonUI::Created() {
    noAdButton->onClick += [] {
        if (IsFreeAds()) Announce::Alert("ad_package_buff_activated_alert1");
    };
    // Loading replaces the record, and its listeners with it.
    if (GameHost::Initialized) FollowRecord();
    else GameHost::OnGameInitialized.Add(this, [this] { FollowRecord(); });
}

void BuffNoAdButtonUI::FollowRecord() {
    PlayerDataManager::GetShopProduct().OnFreeAdsTimeUpdated.Add(this, [this] { RefreshUI(); });
    TickWhileShown(node, [this] { RefreshUI(); });
}

void BuffNoAdButtonUI::RefreshUI() {
    const bool wanted = IsFreeAds() && ShopProduct::IsFreeAdAble();
    noAdButton->node->SetActive(wanted);
    if (!wanted) return;
    // The record holds the moment of the end, not a duration: an end at 5000 seen at 4400 leaves
    // 600 seconds.
    const double left = PlayerDataManager::GetShopProduct()._freeAdsTime - Timer::TimeSecond();
    textTime->text = Utils::GetLeftTimeString(TimeSpan::Seconds(left));
}
