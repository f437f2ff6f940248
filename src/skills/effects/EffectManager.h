// Decorations that follow the player's weather option, also while they are shown.
#pragma once

#include <vector>

#include "engine/scene/Scene.h"

class EffectObject : public Component {
public:
    void CheckFx() const;
    void Created() override;
    void Shown() override { CheckFx(); }

private:
    Optional<Node> goRoot;  // what is switched; without it, its own node
    SCENE(Component, goRoot)
};

class EffectManager {
public:
    static void Push(EffectObject* object);
    static void RefreshObject();  // the option has changed

private:
    inline static std::vector<Ref<EffectObject>> _objs;
};
