// The panel that sells a costume at its full price, or at the lower one once its challenge has earned that.
#pragma once

#include "engine/canvas/Widgets.h"

class CostumeIcon;
class CurrencyButton;
class PopInPanel;
struct SkinSpecData;

class CostumeBuyDetail : public Component {
public:
    void Init(const SkinSpecData& costume);  // opens it
    void Close();

    ControlNotice<const SkinSpecData&, bool> onBuy;  // true: at the discount

private:
    void Created() override;
    void RefreshUI();

    PopInPanel* popIn{};
    CostumeIcon* costumeIcon{};
    Text *txtName{}, *txtQuestDesc{}, *txtQuestCnt{};
    Slider* sldQuest{};
    CurrencyButton *buyFull{}, *buySale{};
    Node *promise{}, *saleLock{};
    SCENE(Component, popIn, costumeIcon, txtName, txtQuestDesc, txtQuestCnt, sldQuest, buyFull, buySale, promise,
          saleLock)

    const SkinSpecData* spec = nullptr;
};
