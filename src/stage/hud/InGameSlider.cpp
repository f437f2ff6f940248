#include "stage/hud/InGameSlider.h"

#include <algorithm>

#include "core/NumberText.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "stage/loop/ZTGame.h"

COMPONENT(GameSliderColorChanger)
COMPONENT(InGameSlider)
COMPONENT(BossTopSliderComponentChanger)

namespace {

Tween& Swing(Node* bar, Vec2 to) { return JumpTo(bar, to, -100, 0.65); }

void Write(Optional<Text> widget, std::string text) {
    if (widget) widget->text = std::move(text);
}

// Counted from 0. A share on the border between two bars is the full lower one.
int BarOf(float share, int bars) { return int((share - 0.0000001f) / (1.0f / float(bars))); }

}  // namespace

void InGameSlider::SetActive(bool active) {
    if (auto* changer = node->Get<BossTopSliderComponentChanger>()) {
        node->SetActive(false);
        changer->ChangeComponents(ZTGame::ins && ZTGame::ins->_stageType == eStageType::Master);
    }
    if (active) Open();
    else Close();
}

void InGameSlider::Open() {
    Tweens::Kill(CloseId());
    StopFilling();
    ForgetCrossings();
    if (colorChanger) colorChanger->InitFill();
    Write(txtDesc, "--");
    sld->SetValue(0);
    Tweens::KillMoves(node);
    Swing(node, openPos);
    node->SetActive(true);
}

void InGameSlider::Close() {
    if (Tweens::Running(CloseId())) return;  // or it would swing into view once more
    StopRoutines();
    Sequence(node).Wait(1).Then(Swing(node, closePos)).Call([this] { node->SetActive(false); }).Real().Id(CloseId());
}

void InGameSlider::SetSubDescText(std::string text) { Write(txtSubDesc, std::move(text)); }

void InGameSlider::ForgetCrossings() {
    prevPer = 1;
    leftIter = 0;
}

void InGameSlider::StopFilling() {
    Tweens::Kill(FillId());
    StopRoutines();
}

void InGameSlider::ValueChangeSlider(float per, std::string text, int hpBarMultiple) {
    StopFilling();
    Write(txtDesc, std::move(text));
    if (hpBarMultiple < 2) {
        Write(txtLine, "");
        FillTo(per, TWEEN_TIME);
    } else if (Active()) {
        FillStack(per, hpBarMultiple);
    }
}

void InGameSlider::SetValue(float per, std::string text) {
    StopFilling();
    Write(txtDesc, std::move(text));
    sld->SetValue(per);
}

void InGameSlider::FillTo(double goal, double seconds) {
    const auto get = [slider = sld] { return slider->Value(); };
    const auto set = [slider = sld](double value) { slider->SetValue(value); };
    Change(sld->node, get, set, std::clamp(goal, 0.0, 1.0), seconds).Id(FillId());
}

// A new change stops this one, but takes over the crossings that it has not shown yet.
Routine InGameSlider::FillStack(float per, int bars) {
    const int prevIter = BarOf(std::exchange(prevPer, per), bars), curIter = BarOf(per, bars);
    Write(txtLine, "X " + NumberText(curIter + 1));
    leftIter += std::clamp(prevIter - curIter, -MAX_ITER, MAX_ITER);
    while (leftIter != 0) {
        const bool draining = leftIter > 0;
        FillTo(draining ? 0 : 1, TWEEN_TIME / std::abs(leftIter) * sld->Value());
        while (Tweens::Running(FillId())) co_await NextStep;
        leftIter += draining ? -1 : 1;
        if (colorChanger) colorChanger->ChangeFill((draining ? curIter : prevIter) == 0 && std::abs(leftIter) < 2);
        sld->SetValue(draining ? 1 : 0);
        co_await NextStep;
    }
    FillTo(per * float(bars) - float(curIter), TWEEN_TIME);
}

void GameSliderColorChanger::InitFill() {
    curFillIdx = 0;
    ChangeFill(false);
}

void GameSliderColorChanger::ChangeFill(bool isLast) {
    mainSlider->fill->Get<Visual>()->color = fillColors.at(curFillIdx);
    curFillIdx = (curFillIdx + 1) % fillColors.size();
    behindFillRect->color = isLast ? Color{0, 0, 0, 0} : fillColors[curFillIdx];
}

void BossTopSliderComponentChanger::ChangeComponents(bool isMaster) {
    sliders.at(!isMaster)->node->SetActive(false);
    sliders.at(isMaster)->node->SetActive(true);
    sliderClass->sld = sliders.at(isMaster);
    sliderClass->txtDesc = textDescs.at(isMaster);
    sliderClass->txtLine = textLines.at(isMaster);
}
