// Shared by the threads that paint from the sprites' rows; Sprites::Load takes it alone.
#pragma once

#include <shared_mutex>

inline std::shared_mutex spriteRowsGuard;
