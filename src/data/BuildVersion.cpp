/*
 * Reads the build's two version texts from a resource and turns them into a number for comparing
 * and a name for showing.
 */
#include "data/BuildVersion.h"

#include "core/NumberText.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Resources.h"

struct BundleVersionCodeConfig {
    std::string BundleVersion, BuildVersion;
    FIELDS(BundleVersion, BuildVersion)
};

// Returns a copy, so that a missing resource simply yields two empty texts.
static BundleVersionCodeConfig Versions() {
    const auto* config = Resources::Loaded<BundleVersionCodeConfig>("QuarixBundleVersionConfig");
    return config ? *config : BundleVersionCodeConfig();
}

int32_t BuildVersion::BUNDLE_VERSION() {
    int32_t number = 0;
    if (const std::string text = Versions().BundleVersion; !text.empty()) ParseValue(text, number);
    return number;
}

std::string Utils::SetBuildName(bool needSpecVersion) {
    const auto [bundle, build] = Versions();
    // The short pattern has no place for the last two values, so they are dropped.
    return Format(needSpecVersion ? "GPLive{0}_{1}_{2}_{3}" : "GPLive{0}_{1}", bundle, build,
                  SpecDataManager::SpecVersion(), SpecDataManager::LanVersion());
}
