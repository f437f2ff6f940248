// Stands in for the cross-promotion service: every show may display an ad, and there is one ad of each type, whose
// picture or video stands in assets/promo/media.
#pragma once

#include <string_view>

#include "engine/io/Web.h"

namespace PromotionService {
inline constexpr std::string_view kRoot = "/promotion/";
WebAnswer Answer(const WebRequest& request, std::string_view path);
}  // namespace PromotionService
