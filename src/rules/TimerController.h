// Refills the entry tokens, and tells the game that it went to the background or came back.
#pragma once

#include <memory>
#include <vector>

#include "data/time/PeriodicItem.h"
#include "engine/scene/Routine.h"

class TimerController : public Component {
public:
    inline static bool paused = false;  // in the background: the record is not written and no play time counts

    static void AddPeriodicEvents(std::shared_ptr<PeriodicItem> item);
    static void CheckPeriodicEvents();  // refills the earliest one when it is due

    void Created() override;

    inline static std::vector<std::shared_ptr<PeriodicItem>> periodicItems;  // by their next refill

private:
    Routine Refill();
    static void Leave();
    static void Return();
};
