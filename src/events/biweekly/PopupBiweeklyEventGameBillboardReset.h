// The panel in which the player chooses the kind of the grand reward, and gets a new board around it.
#pragma once

#include "engine/canvas/Widgets.h"
#include "events/model/GrandRewards.h"

class CellReward;

struct GrandKindButton : Component {
    Button* button{};
    Image* picture{};
    Text* label{};
    Node* selected{};
    SCENE(Component, button, picture, label, selected)
};

class PopupBiweeklyEventGameBillboardReset : public Component {
public:
    void Open();
    void Close() { node->SetActive(false); }
    bool IsOpen() const { return node->ActiveSelf(); }

private:
    void Created() override;
    void ChangeItemButtonClick(GrandRewards::Kind chosen);
    void ShowGrand(GrandRewards::Kind chosen);
    void ResetButtonClick();

    GrandKindButton* kind{};
    CellReward* grandCell{};
    Node *grandCard{}, *warning{};
    Image* cardSynergy{};
    Button *buttonResetAd{}, *buttonResetFree{};
    SCENE(Component, kind, grandCell, grandCard, warning, cardSynergy, buttonResetAd, buttonResetFree)

    std::optional<GrandRewards::Grand> grand;  // the last draw
};
