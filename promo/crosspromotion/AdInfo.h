// The records that travel between the parts of the cross-promotion client and out to its host.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Fields.h"
#include "engine/scene/Scene.h"

class Texture;

namespace Quarix::CrossPromotion {

using ::SceneAccess;  // or the friend that SCENE names would be a new class of this namespace

ENUM(AdType, None, Banner, Interstitial, Reward)
ENUM(AdResourceType, None, Image, Video)
ENUM(AdErrorType, NetworkError, NetworkResultEmpty, NetworkResultException, NoAdData, NoAdResource, NotSupportResource,
     ResourceNotPrepared, TimeOutVideoPrepare)

struct AdInfo {
    int32_t Id = 0;
    std::string DestinationName, LandingType;
    std::string LadingDestination;      // the address that a click opens
    std::string ImpressionPostbackUrl;  // told of each impression; may be empty
    AdType PlacementType = AdType::None;
    int32_t SkippableTime = 0;  // seconds until the skip button; of a banner: until the next one is asked for
    bool StartAsMute = false;
    AdResourceType ResourceType = AdResourceType::None;
    std::string ResourceUrl;
    FIELDS(Id, DestinationName, LandingType, LadingDestination, ImpressionPostbackUrl, PlacementType, SkippableTime,
           StartAsMute, ResourceType, ResourceUrl)

    double RefreshTime() const { return SkippableTime; }
    std::string IdText() const { return std::to_string(Id); }
};

struct ErrorInfo {
    AdErrorType ErrorType = AdErrorType::NetworkError;
    std::string Message;
};

struct AdErrorInfo {
    CrossPromotion::AdType AdType = CrossPromotion::AdType::None;
    AdErrorType ErrorType = AdErrorType::NetworkError;
    std::string Message;
    FIELDS(AdType, ErrorType, Message)
};

// Of a hundred shows of each type, so many may display an ad.
struct AdPlacementRatio {
    int32_t BannerRatio = 0, InterstitialRatio = 0, RewardRatio = 0;

    int32_t Of(AdType type) const {
        return type == AdType::Banner ? BannerRatio : type == AdType::Reward ? RewardRatio : InterstitialRatio;
    }
};

// What a view needs to show an ad: a decoded picture, or else the file or address of a picture or video.
struct AdResource {
    std::shared_ptr<const Texture> sprite = {};
    std::string path = {};
};

using Action = std::function<void()>;
using ResourceCallback = std::function<void(const AdResource&)>;
using AdErrorCallback = std::function<void(const AdErrorInfo&)>;

}  // namespace Quarix::CrossPromotion
