// The first tab of the biweekly event: the board, and the light that rolls over it to a prize that is already granted.
#pragma once

#include "data/player/RewardData.h"
#include "engine/scene/Routine.h"
#include "events/shared/EventHub.h"

class CellReward;
class CommonButton;
class PopInPanel;
class PopupBiweeklyEventGameBillboardReset;
class SliderToggle;

class PopupBiweeklyEventGameBillboardCell : public Component {
public:
    void Initialize(const RewardData& prize, bool isAlreadyRewarded);
    void SellectCell(double seconds);  // both in real time
    void UnSellectCell(double seconds);
    void PlayRewardFx();

private:
    CellReward* cellReward{};
    Group* borderSellect{};
    Node *face{}, *iconCheck{}, *fxReward{};
    SCENE(Component, cellReward, borderSellect, face, iconCheck, fxReward)
};

class PopupBiweeklyEventGameBillboard : public EventPage {
public:
    void Initialize() override;

private:
    void Created() override;
    void Hidden() override;

    void Refresh();
    void InitializeBoardCell();
    void InitializeButtons();
    void OnPickButtonClicked();
    void OnResetPopupButtonClicked();
    void OpenInfoPopup();
    Routine RollBillboard(int32_t wonIdx);

    std::vector<PopupBiweeklyEventGameBillboardCell*> prizes;  // by their place on the board
    CommonButton* buttonPick{};
    Button *buttonReset{}, *buttonBoardInfo{};
    SliderToggle* skipToggle{};
    Text *textNeedCurrency{}, *textPrizesLeft{}, *infoText{};
    PopInPanel* boardInfo{};
    PopupBiweeklyEventGameBillboardReset* resetPopup{};
    Color colorEnough, colorLacking;
    SCENE(EventPage, prizes, buttonPick, buttonReset, buttonBoardInfo, skipToggle, textNeedCurrency, textPrizesLeft,
          infoText, boardInfo, resetPopup, colorEnough, colorLacking)

    Routine roll;
    std::vector<RewardData> queuedRewards;  // of the last pick, until the board is drawn again
};
