// Small services of the cross-promotion client.
#pragma once

#include <span>

#include "engine/base/Geometry.h"
#include "engine/base/Notice.h"
#include "promo/crosspromotion/AdInfo.h"

namespace Quarix::CrossPromotion {

// The names are the service's, in lower case; any other text is None.
namespace AdTypeUtils {
AdType ToAdType(std::string_view name);
std::string ToArrayString(std::span<const AdType> adTypes);  // "banner,reward"
}  // namespace AdTypeUtils
namespace AdResourceTypeUtils {
AdResourceType ToAdResourceType(std::string_view name);
}

// What goes wrong here is the service's or the network's doing, so it is logged but is no fault of the program.
namespace CrossPromotionLog {
void Info(std::string_view message);
void Warning(std::string_view message);
void Error(std::string_view message);
void Debug(std::string_view message);  // only with --verbose
}  // namespace CrossPromotionLog

std::string Masked(std::string key);  // all but its last four characters are "*"

namespace CrossPromotionSprite {
std::shared_ptr<const Texture> CreateSprite(const std::string& fileNameWithPath);  // null: it is no picture
}

namespace CrossPromotionUIUtils {
// Of a canvas that was designed for this resolution; a match of 0 follows the width, 1 the height.
double GetScaleFactor(double width, double height, Vec2 referenceResolution, double matchWidthOrHeight);
Vec2 Fitted(Vec2 shape, Vec2 room);  // the largest size of these proportions
}  // namespace CrossPromotionUIUtils

struct Display {
    static Display OfDevice();
    Vec2 pixels;
    double dpi;
};

namespace DeviceDetectingUtils {
double DeviceDiagonalSizeInInches(Display display = Display::OfDevice());
bool IsTablet(Display display = Display::OfDevice());
int TimezoneOffsetMinutes();  // negative west of UTC
}  // namespace DeviceDetectingUtils

// The client's clock: real time, whatever the speed of the game, and nothing while the application is away.
namespace TimeScale {
double DeltaTime();
}

class ScreenOrientationDetector : public Component {
public:
    Notice<> screenChanged;
    void UpdateScreenSize();  // without the notice

    void Created() override { UpdateScreenSize(); }
    void EveryFrame() override;

private:
    Vec2 _screenSize;
};

}  // namespace Quarix::CrossPromotion
