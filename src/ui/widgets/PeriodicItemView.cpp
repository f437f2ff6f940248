#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/player/PlayerDataManager.h"
#include "data/time/PeriodicItem.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"

// For developers: shows the game clock, and the seconds to the next refill and the count of one dungeon's tokens.
class PeriodicItemView : public Component {
    Text* remainedTime{};
    std::string key;
    SCENE(Component, remainedTime, key)

    void EveryFrame() override {
        if (const PeriodicItem* item =
                PlayerDataManager::playerData ? PlayerDataManager::GetDungeonToken(key) : nullptr)
            remainedTime->text =
                Format("{0}\n{1}\n{2},", Timer::TimeString(), Timer::GetRemained(item->TargetTime()), item->Count());
    }
};
COMPONENT(PeriodicItemView)
