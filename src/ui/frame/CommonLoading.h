// The overlay that swallows touches while the game waits for the server.
#pragma once

#include <functional>

#include "engine/scene/Scene.h"

class CommonLoading : public Component {
public:
    inline static Ref<CommonLoading> ins;
    static constexpr double kNoLimit = -1;

    // After `duration` real seconds it hides by itself and calls back, unless another call has come since.
    static void SetActive(bool active, double duration = kNoLimit, std::function<void()> callBack = {});
    // For a little longer than the transport waits, so that no answer reaches a player who has gone back to the game.
    static void CoverRequest(std::function<void()> callBack = {});
    static bool IsShown() { return ins && ins->goLoading->Active(); }

    void Created() override { ins = this; }

private:
    Node* goLoading{};
    SCENE(Component, goLoading)
};
