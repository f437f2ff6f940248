// Reports how far the player has come, once on a device for each step of the early stages, with the time that the step
// took. It stands in the title scene and stays; while there is none, nothing is reported.
#pragma once

#include <cstdint>

#include "core/SceneSingleton.h"
#include "engine/scene/Routine.h"

class ZTNetwork : public SceneSingleton<ZTNetwork> {
public:
    inline static bool authFinished = false;  // the sign-in has succeeded

    static void StepCheck(int32_t stage);  // the one just cleared

    void Created() override;

private:
    Routine Launch();
    Routine CountPlayTime();
};
