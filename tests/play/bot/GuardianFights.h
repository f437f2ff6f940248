// Times the fights with the guardians, for the diary.
#pragma once

#include "engine/scene/Node.h"

class GuardianFights : public Component {
public:
    static void Watch();  // from now on
    void AfterFrame() override;

private:
    uint64_t stage = 0;  // of the running fight; 0: there is none
    double seconds = 0;
    int defeats = 0;  // before it
};
