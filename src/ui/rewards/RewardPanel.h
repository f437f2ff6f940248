// The root of a template that a feature adds to one showing of the reward window (RewardExtra). It is built for that
// showing, and destroyed at its end.
#pragma once

#include <any>

#include "engine/scene/Scene.h"

class RewardPanel : public Component {
public:
    virtual void ShowSubject(const std::any& subject) = 0;
};

template <class Subject>
class RewardPanelOf : public RewardPanel {
public:
    virtual void Show(const Subject& subject) = 0;
    void ShowSubject(const std::any& subject) final { Show(std::any_cast<const Subject&>(subject)); }
};
