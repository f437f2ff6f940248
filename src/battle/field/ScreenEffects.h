// Camera shakes, pooled effects, and the weather that the player can switch off.
#pragma once

#include <string_view>

#include "engine/scene/Scene.h"

namespace Utils {

inline bool earthQuake = false;  // a shake owns the camera
inline Vec3 shake;               // added to the camera's place

// For `dur` real seconds after `delay`, by up to `factor` each way. Nothing happens when the player has switched shakes
// or weather off, or in battery-saver mode.
void StartNewEarthQuake(double dur, double delay, double factor);                      // not during another shake
void StartNewEarthQuakeRepeat(double dur, double delay, double factor, double minus);  // weaker by `minus` each step

Node* CreateFx(std::string_view name, Node* parent = nullptr);  // shown at its parent's place; null: no such effect
Node* CreateFxAt(std::string_view name, Vec3 place);

}  // namespace Utils

class PlayerOptionFx : public Component {
public:
    void Shown() override;

private:
    Node* goRoot{};  // the weather effects
    SCENE(Component, goRoot)
};
