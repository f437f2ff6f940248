#include "stage/hud/PopupButtonSetting.h"

#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "data/TextKeys.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "stage/hud/ButtonLayout.h"
#include "stage/hud/CvsInGame.h"
#include "ui/frame/GameUIManager.h"

COMPONENT(LayoutHandle)
COMPONENT(PopupButtonSetting)

using namespace ButtonLayout;

static constexpr double kSmallestScale = 0.5;  // at the slider's left end
static constexpr char kDescribed[] = "NEW_BUTTON_SETTING_FIRST";

static Node& RealButton(size_t index) { return *CvsInGame::ins->tsRealBtnList.at(index); }

static void Match(Node& button, const Node& model) {
    button.SetWorldPosition(model.WorldPosition());
    button.scale = model.scale;
}

void LayoutHandle::Pressed(Vec2 screen) {
    grip = Vec2(node->WorldPosition()) - Screen::ToCanvas(screen);
    onPressed();
}

void LayoutHandle::Dragged(Vec2 screen) {
    const Vec2 place = Screen::ToCanvas(screen) + grip;
    MoveWithinScreen(*node, place.x, place.y);
}

void PopupButtonSetting::Created() {
    for (LayoutHandle* handle : tsBtnList) handle->onPressed.Add(this, [this, handle] { Select(handle); });
    background->onClick += [this] { Select(nullptr); };
    sizeSlider->onChange += [this](double value) { UpdateValue(value); };
    buttonSave->onClick += [this] { SavePos(); };
    buttonReset->onClick += [this] { OnClickBaseReset(); };
}

void PopupButtonSetting::OnOpened() {
    CvsInGame::ins->controls->alpha = 0;
    ResetPos();
    goDesc->SetActive(PlayerPrefEx::getInt(kDescribed) == 0);
    PlayerPrefEx::setInt(kDescribed, 1);
}

void PopupButtonSetting::OnClosed() {
    CvsInGame::ins->controls->alpha = 1;
    PopupModel::OnClosed();
}

void PopupButtonSetting::Select(LayoutHandle* handle) {
    selected = handle;
    for (LayoutHandle* each : tsBtnList) each->marker->SetActive(each == handle);
    sizeRow->SetActive(handle);
    if (!handle) return;
    sizeSlider->SetValue(handle->node->scale.x - kSmallestScale);
    UpdateValue(sizeSlider->Value());
}

void PopupButtonSetting::UpdateValue(double value) {
    const double scale = value + kSmallestScale;
    selected->node->scale = {scale, scale, scale};
    txtSize->text = Format("{0}%", int(float(scale * 100)));
}

void PopupButtonSetting::ResetPos() {
    Select(nullptr);
    for (size_t i = 0; i < tsBtnList.size(); i++) {
        const Result result = Load(kSaved, i, *tsBtnList[i]->node);
        if (result == Result::NotStored) Match(*tsBtnList[i]->node, RealButton(i));
        if (result != Result::Unreadable) continue;
        Log::Info("The editor cannot read the saved layout of the buttons.");
        for (size_t each = 0; each < tsBtnList.size(); each++) Match(*tsBtnList[each]->node, RealButton(each));
        return;
    }
}

void PopupButtonSetting::SavePos() {
    for (size_t i = 0; i < tsBtnList.size(); i++) {
        Store(kSaved, i, *tsBtnList[i]->node);
        Match(RealButton(i), *tsBtnList[i]->node);
    }
    GameUIManager::ShowAlert(TextKey::kButtonLayoutSaved);
}

void PopupButtonSetting::OnClickBaseReset() {
    for (size_t i = 0; i < tsBtnList.size(); i++) Copy(kEditorBase, kSaved, i);
    ResetPos();
}
