// The player's name, level and title.
#pragma once

#include "engine/scene/Scene.h"

class Text;
class TitleDataItem;

class UserProfileUI : public Component {
public:
    void UpdateView();

private:
    void Created() override;

    Text *userNicknameText{}, *userLevelText{};
    TitleDataItem* userTitleDataItem{};
    SCENE(Component, userNicknameText, userLevelText, userTitleDataItem)
};
