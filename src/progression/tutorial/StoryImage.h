// The story that opens the first run: seven moving pictures with a few captions each. A press, Enter or Space
// turns the page.
#pragma once

#include <functional>
#include <vector>

#include "engine/canvas/Widgets.h"

class StoryImage : public Touchable {
public:
    std::function<void()> OnStoryEnd;  // after the last page, or at the skip button

    void Created() override;
    void FirstFrame() override { UpdateView(); }
    void EveryFrame() override;
    void Pressed(Vec2) override;

private:
    void UpdateView();
    void End() const;

    Puppet* skeleton{};
    std::vector<Node*> cuts;  // the figures and sparks of each, in front of the picture
    Node* touchAlert{};
    Text* storyText{};
    Button* buttonSkipStory{};
    SCENE(Component, skeleton, cuts, touchAlert, storyText, buttonSkipStory)

    int cutIndex = 1, subIndex = 1;
};
