// Carries layers of a background along with the hero, each by its own share of the way, so that they seem far or near.
#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "engine/scene/Scene.h"

class OrthoParallax : public Component {
public:
    struct Layer {
        std::vector<Node*> tsBgs;
        double speedOverCam = 0;
        FIELDS(tsBgs, speedOverCam)
    };

    void Shown() override { Scroll(0); }
    void AfterFrame() override;

private:
    void Scroll(double heroX);

    std::vector<Layer> BGLayers;
    SCENE(Component, BGLayers)
};
