/*
 * Turns assets into what the client needs: service addresses, ad layouts and app keys. An address
 * is looked up on each call, while the layouts are defined once, at the first use.
 * InstantiateTemplate relies on that definition and therefore calls DefineTemplates itself before
 * it builds.
 */
#include "promo/crosspromotion/CrossPromotionConfig.h"

#include <mutex>

#include "core/ServiceSettings.h"
#include "engine/io/Storage.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Resources.h"

namespace Quarix::CrossPromotion {
namespace {

struct ServiceAddresses {
    std::string promotionTest, promotionLive;
    FIELDS(promotionTest, promotionLive)
};

// The member pointer picks the field: DevUrl passes promotionTest, so the text of that field is
// what ServiceSettings turns into the address.
std::string AddressOf(std::string ServiceAddresses::*service) {
    ServiceAddresses addresses;
    Resources::Load("services", addresses);
    return ServiceSettings::Get().Address(addresses.*service);
}

}  // namespace

void DefineTemplates() {
    static std::once_flag defined;
    std::call_once(defined, [] {
        for (const std::string name : {"promo/Ads", "promo/FullScreenAd", "promo/DebugTool", "promo/DebugToolAdView"})
            Blueprints::Define(name, Files::ReadAsset(name + ".xml"));
        Blueprints::Define("scenes/PromoSample", Files::ReadAsset("promo/Sample.xml"));
    });
}

std::string CrossPromotionConfig::DevUrl() { return AddressOf(&ServiceAddresses::promotionTest); }
std::string CrossPromotionConfig::LiveUrl() { return AddressOf(&ServiceAddresses::promotionLive); }

Node* CrossPromotionConfig::InstantiateTemplate(const std::string& name) {
    DefineTemplates();
    Node* node = Resources::Build(name, Scenes::Root());
    Scenes::KeepAcrossScenes(node);
    node->SetActive(true);
    return node;
}

const CrossPromotionKey* CrossPromotionKey::GetAssetInstance() {
    return Resources::Loaded<CrossPromotionKey>("QuarixCrossPromotionKey");
}

// The choice falls at compile time. The reference points into this object and lasts no longer than
// it.
const std::string& CrossPromotionKey::GetKey() const {
#ifdef __ANDROID__
    return live.androidKey;
#else
    return live.iosKey;  // also of any other platform
#endif
}

}  // namespace Quarix::CrossPromotion
