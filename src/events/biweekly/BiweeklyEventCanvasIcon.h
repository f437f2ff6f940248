// The picture on the HUD's button of the biweekly event: the board's grand reward, and a mark while points count
// double.
#pragma once

#include "engine/canvas/Widgets.h"

class BiweeklyEventCanvasIcon : public Component {
public:
    void Initialize();  // also brings the event's red dots up to date

private:
    void Created() override;

    Image* imageGrand{};
    Node* imageBoost{};
    SCENE(Component, imageGrand, imageBoost)
};
