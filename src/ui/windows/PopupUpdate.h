// Offers a newer version of the game, or insists on it. A panel of the title screen (ui/Update).
#pragma once

#include <functional>

#include "engine/scene/Scene.h"

class Button;

class PopupUpdate : public Component {
public:
    void Init(bool showCancelBtn, std::function<void()> callBack);  // shows it; `callBack`: the player goes on without

private:
    void Created() override;
    void OnClickCallBack();

    Node *offered{}, *forced{};  // the two explanations
    Button *update{}, *later{};
    SCENE(Component, offered, forced, update, later)

    std::function<void()> goOn;
};
