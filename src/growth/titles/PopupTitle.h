// The window of the titles: the ladder of one weapon class, and the title that the player shows.
#pragma once

#include <memory>

#include "ui/stack/PopupModel.h"

class EffectiveScroll;
class SelectGroup;
class TitleData;
class TitleDataItem;

class PopupTitle : public PopupModel {
    void Created() override;
    void OnOpened() override;

    void ListLadder();
    void ShowEquipped();

    SelectGroup* selectGroup{};
    EffectiveScroll* titleList{};
    TitleDataItem* currentEquippedTitle{};
    Node* titleStateText{};  // in place of it
    SCENE(PopupModel, selectGroup, titleList, currentEquippedTitle, titleStateText)
};

class TitleDataCell : public Component {
public:
    void UpdateView(const std::shared_ptr<TitleData>& title);

private:
    void Created() override;
    void GoToDungeon() const;

    TitleDataItem* titleDataItem{};
    Text* floorText{};
    Button *equipButton{}, *unequipButton{}, *navigateButton{};
    Node* equippedFrame{};
    SCENE(Component, titleDataItem, floorText, equipButton, unequipButton, navigateButton, equippedFrame)
};
