#include "progression/rewards/PopupDailyReward.h"

#include "data/GameHost.h"
#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "progression/model/DailyLadder.h"
#include "stage/hud/CvsInGame.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/Ticker.h"

COMPONENT(PopupDailyReward)
COMPONENT(DailyRewardMark)

void PopupDailyReward::Created() {
    _btnCollect->onClick += [this] { OnClickCollect(); };
    _goClosePanel->onClick += [this] { Close(); };
    TickWhileShown(node, [this] { RefreshUI(); });  // midnight may come
}

void PopupDailyReward::OnOpened() {
    PopupModel::OnOpened();
    if (!DailyLadder::RewardOf(0)) Close();
}

void PopupDailyReward::RefreshUI() {
    const bool due = DailyLadder::IsDue();
    const auto step = size_t(DailyLadder::Collected());
    _txtMasterDesc->text = ToLocalizedString(due                          ? "daily_master_desc1"
                                             : step < DailyLadder::kRungs ? "daily_master_desc2"
                                                                          : "daily_master_desc3");
    _btnCollect->node->SetActive(due);
    _goClosePanel->node->SetActive(!due);
    for (size_t rung = 0; rung < _cells.size(); rung++) {
        const bool today = due && rung == step;
        _goCheck[rung]->SetActive(rung < step);
        _goRound[rung]->SetActive(today);
        _bgs[rung]->style = today ? styleToday : rung + 1 == _cells.size() ? styleLast : styleOther;
        const auto reward = DailyLadder::RewardOf(int32_t(rung));
        if (!reward) continue;
        _cells[rung]->Init(*reward, false, false, true);
        _cells[rung]->SetDayUI(int(rung) + 1, today);
    }
}

void PopupDailyReward::OnClickCollect() {
    if (!DailyLadder::Collect()) return;
    RefreshUI();
    CvsInGame::RefreshDailyRwdBtn();
}

void DailyRewardMark::Shown() {
    const bool due = GameHost::Initialized && DailyLadder::IsDue();
    dailyRewardCell->node->SetActive(due);
    if (due) dailyRewardCell->Init(*DailyLadder::RewardOf(DailyLadder::Collected()));
}
