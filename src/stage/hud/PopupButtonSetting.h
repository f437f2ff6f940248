// The editor of the HUD's layout: the player drags and scales copies of the controls, and saves them.
#pragma once

#include "ui/stack/PopupModel.h"

class LayoutHandle : public Touchable {
public:
    void Pressed(Vec2 screen) override;
    void Dragged(Vec2 screen) override;

    Notice<> onPressed;
    Node* marker{};
    SCENE(Touchable, marker)

private:
    Vec2 grip;  // from the finger to its middle
};

class PopupButtonSetting : public PopupModel {
public:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void Select(LayoutHandle* handle);  // null: none
    void UpdateValue(double value);
    void ResetPos();
    void SavePos();
    void OnClickBaseReset();

    std::vector<LayoutHandle*> tsBtnList;  // in the order of the HUD's `tsRealBtnList`
    Blocker* background{};
    Node *sizeRow{}, *goDesc{};
    Slider* sizeSlider{};
    Text* txtSize{};
    Button *buttonSave{}, *buttonReset{};
    SCENE(PopupModel, tsBtnList, background, sizeRow, goDesc, sizeSlider, txtSize, buttonSave, buttonReset)

    LayoutHandle* selected = nullptr;
};
