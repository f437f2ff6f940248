#include "stage/scenery/EasyZoom.h"

#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "engine/canvas/FreeWheel.h"
#include "engine/canvas/Input.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "stage/hud/CvsInGame.h"

COMPONENT(EasyZoom)

static constexpr double kPixelsPerWheelLine = 40;

void EasyZoom::Created() {
    Input::onFreeWheel.Add(this, [this](double lines) { Zoom(lines * kPixelsPerWheelLine); });
}

void EasyZoom::PhysicsStep() {
    if (Input::TouchCount() != 2) return distance.reset();
    const double now = (Input::Touch(0) - Input::Touch(1)).Length();
    if (distance) Zoom(now - *distance);
    distance = now;
}

// A flight sets the camera itself.
void EasyZoom::Zoom(double spread) {
    if (!CvsInGame::ins || CvsInGame::IsSkillUse() || ZTEntity::Suspended()) return;
    cam->size = std::clamp(cam->size - spread * speed, camMinSize, camMaxSize);
}
