// Whether the battery saver is on. SafeMode, its screen, derives from it and switches it.
#pragma once

struct BatterySaver {
    inline static bool safeMode = false;  // no sound, no shakes, fewer saves
};
