// Shows one title: its badge and, where there is room, its name, its bonus and who bears it.
#pragma once

#include <memory>

#include "engine/scene/Scene.h"

class Image;
class Text;
class TitleData;

class TitleDataItem : public Component {
public:
    enum class eState { None, Locked, Unlocked, Equipped };

    void SetTitleData(std::shared_ptr<TitleData> title);                            // empty: no title
    void SetTitleDataRestrictSize(std::shared_ptr<TitleData> title, double width);  // of the badge
    void UpdateView();

    std::shared_ptr<TitleData> CurrentTitleData;
    eState CurrentState = eState::None;

private:
    void UpdateState();

    Image* iconImage{};
    Optional<Text> nameText, playerNicknameText;
    OptionalList<Text> descTexts;
    SCENE(Component, iconImage, nameText, playerNicknameText, descTexts)
};
