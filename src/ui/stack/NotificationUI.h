// The badge of one red dot: <use template="ui/RedDot" key="hero/skin"/>. Without a key its owner calls UpdateView.
#pragma once

#include <string>
#include <vector>

#include "data/NotificationSystem.h"
#include "engine/base/Notice.h"
#include "engine/scene/Scene.h"

class NotificationUI : public Component {
public:
    void UpdateView(bool on);
    void CheckEnabled();  // shows what the dot of `key` says now
    void Hide();          // puts its dot out too, unless that stands for others

    // These show another dot, but the badge goes on listening to the one that it was registered with.
    void SetKey(std::string path);
    void SetKeyMultiple(const std::vector<std::string>& paths);  // the first that is on

    void RegisterEvent();  // listens to the dot of `key`, and to no other; by itself once the game is initialised
    void UnRegisterEvent();

    void Created() override;

    ControlNotice<> onShow, onHide;
    std::string key;
    Optional<Node> notiImage;  // what is shown and hidden; none: its own node
    SCENE(Component, key, notiImage)

private:
    Ref<Notification> heard;
    bool lit = false;
};

// Makes `rect` pop in and throb whenever its node is shown.
class NotificationUIIcon : public Component {
    void Shown() override;
    void Hidden() override;

    bool tween = true;
    Node* rect{};
    SCENE(Component, tween, rect)
};
