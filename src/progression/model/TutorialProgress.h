// What rules may know of the tutorial. TutorialManager derives from it and keeps it up to date.
#pragma once

#include <string>

struct TutorialProgress {
    static constexpr int kShopStep = 26;  // teaches the gear draw, which is free meanwhile
    static constexpr const char* kGatherTutorialShown = "gather_same_grade_tutorial";  // a preference: 1 once taught

    inline static bool isTutorialMode = false;  // the first run's story is being told
    inline static int lastStep = 0;             // of the dialogue that was started last
    inline static std::string LastCurrent;      // the target that it pointed at last
};
