// Squashes a button below the finger and lets it spring back: <button with="CommonButtonAnimation">.
#pragma once

#include "engine/base/Enum.h"
#include "engine/canvas/Input.h"

class Tween;

ENUM(eButtonSound, None, sfx_click, sfx_close, sfx_popup)

class CommonButtonAnimation : public Touchable {
public:
    void Created() override { multiplier = node->scale.x; }
    void Pressed(Vec2) override;
    void Left(Vec2) override { SpringBack(); }
    void Released(Vec2) override { SpringBack(); }
    void Lost() override { SpringBack(); }

    bool IsLocked = false;                        // a press moves nothing
    bool sameSizeTween = false;                   // it grows evenly in place of being squashed
    eButtonSound eBtnSound = eButtonSound::None;  // at the press; the button's own comes with the click
    bool muteSFX = false;
    double amount = 0.05, duration = 0.05;
    Optional<Node> root;  // what is scaled in place of its own node
    SCENE(Touchable, IsLocked, sameSizeTween, eBtnSound, muteSFX, amount, duration, root)

private:
    void SpringBack();
    Tween& BeginMotion();
    Tween& Stretch(double x, double y, double seconds);
    Node* Scaled() const { return root ? root.Get() : node; }

    double multiplier = 1;
    bool pressed = false;
};
