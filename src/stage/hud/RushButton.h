// The HUD's button that starts a rush. It shows the tickets, and the time until the next one.
#pragma once

#include <string_view>

#include "engine/canvas/Widgets.h"

struct RushDisplay;

class RushButton : public Component {
public:
    static constexpr std::string_view kRedDot = "Rush";  // until its first press

    static void OnClickRush();
    static void LeadThere();  // with the hand; to the rebirth, where nothing is left to rush through
    void Created() override;
    void Shown() override;

private:
    void Show(const RushDisplay& display);

    Button* rushButton{};
    Image* picture{};
    Text *txtRushCnt{}, *txtRushCool{};
    Node* goRushCoolBg{};
    SCENE(Component, rushButton, picture, txtRushCnt, txtRushCool, goRushCoolBg)
};
