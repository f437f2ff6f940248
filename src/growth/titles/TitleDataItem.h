// Shows one title: its badge and, where there is room, its name.
#pragma once

#include <memory>

#include "engine/scene/Scene.h"

class Image;
class Text;
class TitleData;

class TitleDataItem : public Component {
public:
    void SetTitleDataRestrictSize(std::shared_ptr<TitleData> title, double width);  // of the badge; empty: no title
    void UpdateView();

    std::shared_ptr<TitleData> CurrentTitleData;

private:
    Image* iconImage{};
    Optional<Text> nameText;
    SCENE(Component, iconImage, nameText)
};
