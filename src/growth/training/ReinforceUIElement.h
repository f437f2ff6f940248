// One stat in the training window: its level, what that adds, and the button that buys the next.
#pragma once

#include "data/player/CurrencyType.h"
#include "engine/canvas/Widgets.h"

class CurrencyButton;
class Particles;
class ReinforceData;

class ReinforceUIElement : public Component {
public:
    enum class eElementState { Gold, Relic };

    void SetData(const ReinforceData& data) { BindedData = &data; }
    void SetState(eElementState state);
    void UpdateView();
    void Report();  // the presses that are not reported yet, if there are any

private:
    void Created() override;

    bool IsPermanent() const { return State == eElementState::Relic; }
    void RefreshDiscount();
    std::string ValueText(uint64_t value) const;  // with the bonus that other growth adds to it
    void OnClickLevelUp(CurrencyType currency);
    std::string ReportId() const;

    Text *levelText{}, *valueText{}, *nextText{}, *discountText{};
    CurrencyButton *goldButton{}, *relicButton{};
    Particles *goldEffect{}, *relicEffect{};
    Node *picture{}, *discount{};
    SCENE(Component, levelText, valueText, nextText, discountText, goldButton, relicButton, goldEffect, relicEffect,
          picture, discount)

    const ReinforceData* BindedData = nullptr;
    eElementState State = eElementState::Gold;
    bool unreported = false;  // a press
};
