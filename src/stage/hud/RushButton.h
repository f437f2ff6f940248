// The HUD's button that starts a rush. It shows the tickets, and the time until the next one.
#pragma once

#include <string_view>

#include "engine/canvas/Widgets.h"

struct RushDisplay;

class RushButton : public Component {
public:
    static constexpr std::string_view kRedDot = "Rush";  // until its first press

    static void OnClickRush();

    // With the hand. Where nothing is left to rush through it leads to the rebirth, and from there on to the rush: time
    // away would bring the hero back to his best stage.
    static void LeadThere();
    void Created() override;
    void Shown() override;

private:
    void Show(const RushDisplay& display);
    inline static bool rebirthComesFirst = false;  // he was led there, and wants to rush after it

    Button* rushButton{};
    Image* picture{};
    Text *txtRushCnt{}, *txtRushCool{};
    Node* goRushCoolBg{};
    SCENE(Component, rushButton, picture, txtRushCnt, txtRushCool, goRushCoolBg)
};
