// The panel that shows how long a boss may still take. Its figures redden, and it trembles in the last quarter.
#pragma once

#include "engine/scene/Scene.h"

class Slider;
class Text;

class BossTimer : public Component {
public:
    void Begin(float limit);  // shows it
    void SetRemaining(float seconds, float limit);
    void Stop();  // hides it

private:
    Text* txtBossTime{};
    Slider* sldBossTimer{};
    Node* tsTimer{};
    Color startColor, endColor;
    bool fills = false;  // the bar shows the time that has passed
    SCENE(Component, txtBossTime, sldBossTimer, tsTimer, startColor, endColor, fills)
};
