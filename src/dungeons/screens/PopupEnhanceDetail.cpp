#include "core/NumberText.h"
#include "data/Localize.h"
#include "dungeons/screens/FloorBuffs.h"
#include "dungeons/screens/PopupDungeonDetail.h"
#include "engine/scene/Template.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/Motions.h"

// The scroll dungeon's panel: the floors from the best one passed upwards, and the chosen floor's buffs and pay.
class PopupEnhanceDetail : public DungeonPanel {
    void Created() override {
        DungeonPanel::Created();
        buttonReset->OnEventSubCurrency += [this](CurrencyButton&) { OnClickReset(); };
    }

    void Shown() override {
        DungeonPanel::Shown();
        RefreshUI();
    }

    void OnSwept() override { RefreshUI(); }
    void RefreshUI() { OnClickButton(Dungeons::GetFirstListedFloor()); }

    void OnClickButton(int floor) {
        ShowEntry(eDungeon::Scroll, floor);
        for (int listed = Dungeons::GetFirstListedFloor(); DungeonButton * cell : floors) {
            cell->UpdateView(dungeon, listed, listed == floor);
            cell->label->text = LevelName(dungeon, listed);
            cell->button->onClick.Set([this, listed] { OnClickButton(listed); });
            listed++;
        }
        txtSelectFloor->text = LevelName(dungeon, floor);
        txtRewardCnt->text = DungeonPrize::Of(dungeon, floor).amount;
        buffs->Show(Dungeons::ChooseFloor(floor));
        buttonReset->UpdateButton(Dungeons::kRedrawGems);
    }

    void OnClickReset() {
        if (!Dungeons::RedrawFloor(selected)) return;
        OnClickButton(selected);
        Pulse(buffs->node, 1.06, 0.06, 0.12);
    }

    std::vector<DungeonButton*> floors;
    Text *txtSelectFloor{}, *txtRewardCnt{};
    FloorBuffs* buffs{};
    CurrencyButton* buttonReset{};
    SCENE(DungeonPanel, floors, txtSelectFloor, txtRewardCnt, buffs, buttonReset)
};
COMPONENT(PopupEnhanceDetail)
