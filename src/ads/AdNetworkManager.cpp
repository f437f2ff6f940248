/*
 * Plays rewarded advertisements and pays what was offered for them. An offer is stored under the
 * number of its showing, the network is given that number, and an outcome polled in a later frame
 * brings it back, so a late reward still finds its own offer. Players who are free of
 * advertisements skip all of this and are paid at once.
 */
#include "ads/AdNetworkManager.h"

#include <utility>

#include "ads/AdNetworkMediation.h"
#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "analytics/maker/WrenEvent.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "rules/HeroStatSystem.h"
#include "ui/frame/CommonLoading.h"

COMPONENT(AdNetworkManager)

static void AlertNoAd() { Announce::Alert(TextKey::kDidNotWork); }

void AdNetworkManager::AdNetworkInit() {
    adNetwork = std::make_unique<AdNetworkMediation>(this, mediation);
    adNetwork->Init();
}

void AdNetworkManager::Destroyed() {
    if (adNetwork) adNetwork->DestroyBanner();
}

// Either source is enough. Both may be asked for before they exist, so the hero stats are tested
// for null and the player's record is read only once the game is initialized.
bool AdNetworkManager::IsAdFree() {
    if (HeroStatSystem::Instance && HeroStatSystem::Instance->Value().ad_remove >= 1) return true;
    return GameHost::Initialized && PlayerDataManager::GetPlayerData().IsFreeAds();
}

void AdNetworkManager::ShowRewardAVIAd(CloseHandler closeHandler, const std::string& where) {
    if (IsAdFree()) {
        if (closeHandler) closeHandler(true);
        return;
    }
    IAdNetwork* network = Network();
    if (network && network->IsRewardedVideoReady()) return Instance->Show(std::move(closeHandler), where);
    AlertNoAd();
    // Asks for a load, so that a later tap may succeed. The handler of this tap is dropped
    // uncalled.
    if (network) network->RequestRewardedVideo();
}

void AdNetworkManager::Show(CloseHandler closeHandler, const std::string& where) {
    constexpr double kSecondsToAppear = 1;
    constexpr size_t kMostUnpaid = 8;  // those that were left early never get their reward
    CommonLoading::SetActive(true, kSecondsToAppear);
    // Numbers start at 1, so the 0 of an outcome without a reward matches no offer. The map is
    // sorted by number, so its first entry is the oldest: with 1 to 8 unpaid, showing 9 drops
    // offer 1.
    unpaid[++showings] = {std::move(closeHandler), where};
    if (unpaid.size() > kMostUnpaid) unpaid.erase(unpaid.begin());
    adNetwork->ShowRewardedVideo(where, showings);
    if (where.empty()) return;
    AppEventManager::AttributionCustomEvent::RewardedAdComplete();  // outside reports count starts by this name
    QuarixAnalyticsManagerWrapper::LogRewardAdsImpression(where);
    NewAppEvent::AdStart(where);
}

void AdNetworkManager::HandleShowResult(AdOutcome outcome) {
    if (outcome.state == AdNetworkState::None) return;
    CommonLoading::SetActive(false);
    if (outcome.state == AdNetworkState::Failed) AlertNoAd();
    if (outcome.state == AdNetworkState::Rewarded) PayReward(outcome.showing);
}

void AdNetworkManager::PayReward(int showing) {
    // Taking the entry out before the handler runs means that a showing pays once, even if the
    // handler starts another advertisement. A number whose offer was dropped ends here.
    const auto entry = unpaid.extract(showing);
    if (!entry || !entry.mapped().eventAdClose) return;
    const Offer& offer = entry.mapped();
    offer.eventAdClose(true);
    WrenEvent::ReportAdImpression(EnumAdType::rewarded);
    if (offer.where.empty()) return;
    QuarixAnalyticsManagerWrapper::LogRewardAdsFinished(offer.where);
    NewAppEvent::AdRewarded(offer.where);
}

// ---- The banner

void AdNetworkManager::CreateBanner() {
    if (Network()) Network()->CreateBanner();
}

void AdNetworkManager::HideBanner() {
    if (Network()) Network()->HideBanner();
}

void AdNetworkManager::DestoryBanner() {
    if (Network()) Network()->DestroyBanner();
}
