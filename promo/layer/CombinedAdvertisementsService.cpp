/*
 * Offers several ad sources as one, trying them from the greatest weight down. Register creates
 * one CombinedAdvertisement per ad type, which keeps the running show in _fallbackInfo and its
 * place in the list in _currentServiceIndex. When a source declines, by callback or by event,
 * OnFallback moves on to the next. The show ends with a source's result, or with a failure when
 * the list is used up.
 */
#include "promo/layer/CombinedAdvertisementsService.h"

#include <algorithm>

#include "promo/crosspromotion/CrossPromotionCallbacks.h"
#include "promo/layer/QCrossPromotionAds.h"

namespace Quarix::Ads {

// Loading starts right here, so registering a type also fetches its first ad.
CombinedAdvertisement::CombinedAdvertisement(const WeightedServices& services, AdType adType)
    : _advertisementsServices(services), _adType(adType) {
    // The cross-promotion source declines through its client's event.
    if (const auto type = ToQCrossPromotionAdType(adType); type != CrossPromotion::AdType::None)
        CrossPromotion::CrossPromotionCallbacks.Of(type).OnFallbackEvent.Add(this, [this] { OnFallback(); });
    LoadAd();
}

void CombinedAdvertisement::LoadAd() {
    for (const auto& source : _advertisementsServices) source.Service->LoadAd(_adType);
}

void CombinedAdvertisement::Close() {
    for (const auto& source : _advertisementsServices) source.Service->CloseAds(_adType);
}

void CombinedAdvertisement::Show(ResultCallback resultCallback, const AdEventData& adEventData) {
    // The index still points at the source that was tried last. A banner on display is closed to
    // make room for the new one, whereas a full-screen ad whose show is still pending makes the
    // new request fail.
    if (IAdvertisementsService* last = CurrentService(); last && last->IsAdsShowing(_adType)) {
        const bool fullScreen = _adType == AdType::Interstitial || _adType == AdType::Reward;
        if (!fullScreen) last->CloseAds(_adType);
        else if (_fallbackInfo) return ReportFailure(resultCallback, _adType);
    }
    // The show ends before the caller hears of it, so that the caller may begin the next one.
    const auto ended = [self = Ref(this), resultCallback](bool success, bool canceled, AdType adType) {
        if (self) self->_fallbackInfo.reset();
        if (resultCallback) resultCallback(success, canceled, adType);
    };
    _fallbackInfo = {ended, adEventData};
    // Each show starts again from the heaviest source, even if that one declined the last time.
    _currentServiceIndex = 0;
    TryCurrentService();
}

IAdvertisementsService* CombinedAdvertisement::CurrentService() const {
    if (_currentServiceIndex >= _advertisementsServices.size()) return nullptr;
    return _advertisementsServices[_currentServiceIndex].Service.get();
}

void CombinedAdvertisement::TryCurrentService() {
    const CrossPromotionFallbackInfo show = *_fallbackInfo;  // a copy: the result clears it
    // The reference is checked on the call, so a source that declines after this object is gone
    // does no harm.
    const auto declined = [self = Ref(this)] {
        if (self) self->OnFallback();
    };
    // Past the end of the list the failure goes through the wrapped callback, which also clears
    // _fallbackInfo and so ends the show.
    if (IAdvertisementsService* service = CurrentService())
        service->Show(_adType, show.resultCallback, declined, show.adEventData);
    else ReportFailure(show.resultCallback, _adType);
}

void CombinedAdvertisement::OnFallback() {
    // The event can also arrive while no show is pending, and must not start one.
    if (!_fallbackInfo) return;
    // With two sources, a decline at index 0 leads to index 1; a decline there gives 2, where
    // CurrentService returns null and the show fails.
    _currentServiceIndex++;
    TryCurrentService();
}

void CombinedAdvertisementsService::AddService(int32_t weight, std::shared_ptr<IAdvertisementsService> service) {
    _advertisementsServices.push_back({weight, std::move(service)});
    // Heaviest first, and equal weights keep the order in which they were added: 1, 3, 3 becomes
    // 3, 3, 1.
    std::ranges::stable_sort(_advertisementsServices, std::greater(), &CombinedAdvertisementServiceInfo::Weight);
}

void CombinedAdvertisementsService::Initialize() {
    for (const auto& source : _advertisementsServices) source.Service->Initialize();
}

bool CombinedAdvertisementsService::IsAvailable() const {
    return std::ranges::any_of(_advertisementsServices,
                               [](const auto& source) { return source.Service->IsAvailable(); });
}

// One ready source is enough. Show does not consult this, so a source that is not ready has to
// decline before the next gets its turn.
bool CombinedAdvertisementsService::IsAdReady(AdType adType) const {
    return std::ranges::any_of(_advertisementsServices,
                               [=](const auto& source) { return source.Service->IsAdReady(adType); });
}

bool CombinedAdvertisementsService::IsAdsShowing(AdType adType) const {
    return std::ranges::any_of(_advertisementsServices,
                               [=](const auto& source) { return source.Service->IsAdsShowing(adType); });
}

void CombinedAdvertisementsService::Register(AdType adType, const std::string& adUnit) {
    // The sources register first, because creating the combined ad below already asks them to
    // load. A repeated registration keeps the existing entry.
    for (const auto& source : _advertisementsServices) source.Service->Register(adType, adUnit);
    if (adType != AdType::None && !adUnit.empty()) _adsTable.try_emplace(adType, _advertisementsServices, adType);
}

void CombinedAdvertisementsService::LoadAd(AdType adType) {
    if (_adsTable.contains(adType)) _adsTable.at(adType).LoadAd();
}

void CombinedAdvertisementsService::Show(AdType adType, ResultCallback resultCallback, const AdEventData& adEventData) {
    // An unavailable service or an unregistered type is answered with a failure at once, without
    // trying a source.
    if (IsAvailable() && _adsTable.contains(adType)) _adsTable.at(adType).Show(std::move(resultCallback), adEventData);
    else ReportFailure(resultCallback, adType);
}

void CombinedAdvertisementsService::CloseAds(AdType adType) {
    if (_adsTable.contains(adType)) _adsTable.at(adType).Close();
}

Rect CombinedAdvertisementsService::GetBannerSize() const {
    // The first source in weight order that shows a banner decides; with none on display the
    // result is an empty rectangle.
    for (const auto& source : _advertisementsServices)
        if (source.Service->IsAdsShowing(AdType::Banner)) return source.Service->GetBannerSize();
    return {};
}

DateTime CombinedAdvertisementsService::GetWatchedTime(AdType) const {
    // Callers must ask a single source instead, as this throws for every type.
    throw std::logic_error("The combined service has no watched time.");
}

}  // namespace Quarix::Ads
