// A balloon that follows a figure and closes by itself. Its time stands still while the player cannot be watching,
// unless it does not wait for a reader.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class Label;

class SpeechBubble : public Component {
public:
    void Show(std::string text, float duration, float scale, bool waitsForReader = true);  // forgets `OnClose`
    void Hide();  // back to the pool, without `OnClose`
    void Created() override;
    void AfterFrame() override;

    Ref<Node> follower;
    Vec3 transformModifier{0, 0.5};
    std::function<void()> OnClose;

private:
    Routine CountDown(double seconds, bool waitsForReader);

    Label* textMesh{};
    SCENE(Component, textMesh)

    double lineHeight = 0;  // the template's
    double width = 0;       // of the line, in units of the world
};
