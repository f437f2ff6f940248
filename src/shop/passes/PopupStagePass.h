// The stage pass's window, and its button on the HUD.
#pragma once

#include "ui/rewards/PassBoard.h"
#include "ui/stack/PopupModel.h"

class PopInPanel;

class StagePassButton : public Component {
private:
    void Created() override;
    void Init();
    void UpdateView();

    Text* caption{};
    SCENE(Component, caption)
};

class PopupStagePass : public PopupModel {
public:
    // Needs no window, so the shop's pass row can hand it over as a plain callback.
    static void OnClickBuy();

private:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;

    void UpdateView();
    void OnPurchaseComplete();
    static void OnClickCell(const PassCell& cell);
    // Takes a list, so that a tapped cell and the button for all share one path.
    static void Claim(std::vector<PassCell> cells);

    PassBoard* board{};
    Text* txtBestStage{};
    Button *buttonBuy{}, *buttonAllClaim{}, *buttonInfo{};
    // fxUnlock goes on when a purchase completes with the window open, and off on closing.
    Node *goBought{}, *fxUnlock{};
    PopInPanel* info{};
    SCENE(PopupModel, board, txtBestStage, buttonBuy, buttonAllClaim, buttonInfo, goBought, fxUnlock, info)
};
