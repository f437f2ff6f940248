// Lets the player zoom the battle's camera with two fingers, or with the mouse wheel.
#pragma once

#include <optional>

#include "engine/scene/Scene.h"

class Camera;

class EasyZoom : public Component {
public:
    void Created() override;
    void PhysicsStep() override;

private:
    void Zoom(double spread);  // by so many pixels between the fingers

    Camera* cam{};
    double speed = 0.5;  // of the camera's size, for each pixel
    double camMinSize = 0, camMaxSize = 0;
    SCENE(Component, cam, speed, camMinSize, camMaxSize)

    std::optional<double> distance;  // between the fingers in the last step, if there were two
};
