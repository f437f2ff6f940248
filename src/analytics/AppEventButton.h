// Counts what buttons the player presses.
#pragma once

#include <string>

#include "analytics/AnalyticsEvent.h"
#include "engine/scene/Scene.h"

// Counts the clicks of the button on its node. An empty `buttonDesc` switches it off. Ready for use, though no template
// has one today: the code behind a button counts by itself, with `LogButtonInteractionDetail`.
class AppEventButton : public Component {
public:
    inline static bool eventEnabled = false;  // an option of the server

    void FirstFrame() override;

private:
    std::string buttonDesc, category, subCategory;
    SCENE(Component, buttonDesc, category, subCategory)
};

namespace AppEventDataContainer {

// For example ("upgrade_pet", "pet", "upgrade"): the button, its screen, the part of the screen.
void LogButtonInteractionDetail(Analytics::Text buttonDesc, Analytics::Text category, Analytics::Text subCategory);
std::string TakeButtonInteractions();  // the counts as JSON, which then begin anew; "" when there are none

}  // namespace AppEventDataContainer
