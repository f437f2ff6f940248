// Links into the game, as the device hands them over: at the launch, or while the game runs.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Notice.h"

namespace DeepLinks {

inline std::string waiting;  // the newest link, until it is taken
inline Notice<> OnOpened;

inline void Open(std::string_view url) {
    if (url.empty()) return;
    waiting = url;
    OnOpened();
}

}  // namespace DeepLinks
