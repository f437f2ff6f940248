// A toast: fades in, stays for a moment and fades out, all in real time. Its templates are in ui/Toasts.xml.
#pragma once

#include <string_view>

#include "engine/scene/Scene.h"

class Group;
class Particles;
class Text;

class AlertText : public Component {
public:
    // Takes the place of the one that is showing, and stays `intervalTime` longer than usual.
    void ShowAlert(std::string_view key, bool isLocalizedKey = true, float intervalTime = 0);
    void HideAlert();
    void AfterFrame() override;

private:
    double oneLine = 0;  // the text's width without a break
    Group* group{};
    Text* alertText{};
    Optional<Particles> fxShow;
    SCENE(Component, group, alertText, fxShow)
};
