/*
 * Translates between the service's names and the enums, logs, loads pictures, and does the
 * arithmetic of layout and of telling tablets from phones. The device checks take a Display, so
 * they can be asked about sizes other than the real screen's. A component watches the screen from
 * frame to frame and gives notice when its size changes.
 */
#include "promo/crosspromotion/Utils.h"

#include <ctime>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/io/Storage.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "promo/crosspromotion/media/Decoding.h"

namespace Quarix::CrossPromotion {

COMPONENT(ScreenOrientationDetector)

template <NamedEnum E>
static E WithLowerCaseName(std::string_view name) {
    // Only the enum's names are lowered, not the text: "banner" is found, "Banner" gives None.
    for (const EnumNames::Entry& entry : NamesOf(E{}).entries)
        if (ToLower(entry.name) == name) return E(entry.value);
    return E::None;
}

AdType AdTypeUtils::ToAdType(std::string_view name) { return WithLowerCaseName<AdType>(name); }

std::string AdTypeUtils::ToArrayString(std::span<const AdType> adTypes) {
    std::string names;
    for (const AdType type : adTypes) names += (names.empty() ? "" : ",") + ToLower(NameOf(type));
    return names;
}

AdResourceType AdResourceTypeUtils::ToAdResourceType(std::string_view name) {
    return WithLowerCaseName<AdResourceType>(name);
}

void CrossPromotionLog::Info(std::string_view message) { Log::Info(message); }
void CrossPromotionLog::Warning(std::string_view message) { Log::Info("warning: " + std::string(message)); }
void CrossPromotionLog::Error(std::string_view message) { Log::Info("error: " + std::string(message)); }
void CrossPromotionLog::Debug(std::string_view message) { Log::Debug(message); }

std::string Masked(std::string key) {
    constexpr size_t kShown = 4;
    // Of 10 characters the first 10 - 4 = 6 become stars. The min keeps the unsigned subtraction
    // from wrapping on a key of fewer than four.
    std::fill_n(key.begin(), key.size() - std::min(key.size(), kShown), '*');
    return key;
}

std::shared_ptr<const Texture> CrossPromotionSprite::CreateSprite(const std::string& fileNameWithPath) {
    try {
        // A file that cannot be read becomes an empty text, which DecodePicture refuses, so both
        // failures end in the catch below.
        return DecodePicture(Files::Read(fileNameWithPath).value_or(""));
    } catch (const std::exception& error) {
        CrossPromotionLog::Warning(fileNameWithPath + " cannot be shown: " + error.what());
        return nullptr;
    }
}

double CrossPromotionUIUtils::GetScaleFactor(double width, double height, Vec2 referenceResolution,
                                             double matchWidthOrHeight) {
    // A geometric blend of the two ratios. A screen of 1440 by 1280 on a canvas of 720 by 1280
    // with a match of 0.5 gives the root of 2 times 1, about 1.41.
    return std::pow(width / referenceResolution.x, 1 - matchWidthOrHeight) *
           std::pow(height / referenceResolution.y, matchWidthOrHeight);
}

Vec2 CrossPromotionUIUtils::Fitted(Vec2 shape, Vec2 room) {
    // The tighter side decides: 16 by 9 in a room of 320 by 320 gets min(20, 35.6) = 20, thus 320
    // by 180.
    return shape * std::min(room.x / shape.x, room.y / shape.y);
}

// The desktop's window stands for a phone, on which the 720 units of the canvas are two and a half inches.
Display Display::OfDevice() {
    constexpr double kUnitsPerInch = 720 / 2.5;
    return {Screen::Pixels(), Screen::PixelsPerUnit() * kUnitsPerInch};
}

double DeviceDetectingUtils::DeviceDiagonalSizeInInches(Display display) {
    // An unknown density gives an endless diagonal, so that in IsTablet the proportions alone
    // decide.
    return display.dpi > 0 ? display.pixels.Length() / display.dpi : INFINITY;
}

bool DeviceDetectingUtils::IsTablet(Display display) {
    constexpr double kSlimmestTablet = 2, kLargestPhoneInches = 6.5;
    const auto [shorter, longer] = std::minmax(display.pixels.x, display.pixels.y);
    // Both must hold. 1536 by 2048 pixels at 264 dpi have a ratio of 1.33 and 9.7 inches: a
    // tablet. 1080 by 2400 have 2.2 and are a phone at any density.
    return longer / shorter < kSlimmestTablet && DeviceDiagonalSizeInInches(display) > kLargestPhoneInches;
}

int DeviceDetectingUtils::TimezoneOffsetMinutes() {
    const auto now = std::time_t(Clock::Date());
    std::tm local{};
    localtime_r(&now, &local);
    // tm_gmtoff counts seconds east of UTC, with summer time included: 19800 gives 330.
    return int(std::nearbyint(double(local.tm_gmtoff) / 60));
}

double TimeScale::DeltaTime() { return Loop::Paused() ? 0 : Clock::realFrame; }

void ScreenOrientationDetector::UpdateScreenSize() { _screenSize = Screen::Pixels(); }

void ScreenOrientationDetector::EveryFrame() {
    if (_screenSize == Screen::Pixels()) return;
    // Listeners run while _screenSize still holds the old size; it is renewed only after them.
    screenChanged();
    UpdateScreenSize();
}

}  // namespace Quarix::CrossPromotion
