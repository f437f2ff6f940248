// How the hero looks during a rebirth or a rush: it gathers its strength, leaps, and flies out of the field.
#pragma once

#include <vector>

#include "engine/scene/Scene.h"

class HeroEntity;
class Tween;

// The effects of one kind of flight.
class FlightEffects : public Component {
public:
    Node *gathering{}, *launch{}, *wake{}, *speedLines{};
    SCENE(Component, gathering, launch, wake, speedLines)
};

class HeroFlight : public Component {
public:
    enum class Kind { Rebirth, Rush };

    void TakeOff(Kind kind);
    Tween& Fly(double height, double distance, double seconds);  // a negative distance leads to the left
    void Surge();                                                // forward for a moment, and back
    void Land();

    void AfterFrame() override;

private:
    void ShowGroundParts(bool shown);

    HeroEntity* hero{};
    Node* heroRing{};
    FlightEffects *goReturnFx{}, *goRushFx{}, *goRushFxOld{};
    SCENE(Component, hero, heroRing, goReturnFx, goRushFx, goRushFxOld)

    FlightEffects* effects = nullptr;  // of the flight that is under way
    int groundLayer = 0;               // of the hero
};
