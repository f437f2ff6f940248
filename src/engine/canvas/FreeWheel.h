#pragma once

#include "engine/base/Notice.h"

namespace Input {
inline Notice<double> onFreeWheel;  // the mouse wheel was turned over no control, by so many lines upward
}
