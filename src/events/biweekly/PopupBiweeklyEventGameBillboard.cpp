/*
 * Shows the board page: Billboard::Pick decides and grants a prize at the click, and the rest is
 * presentation. The granted rewards wait in queuedRewards while RollBillboard moves a light over
 * the cells and ends on the one already won; Refresh then shows the rewards and redraws cells,
 * counter and buttons. Initialize also answers ticket changes and new boards, but leaves a running
 * roll alone. The flag Billboard::isPlaying is shared with the reset panel, which does not open
 * while it is set.
 */
#include "events/biweekly/PopupBiweeklyEventGameBillboard.h"

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "events/biweekly/PopupBiweeklyEventGameBillboardReset.h"
#include "events/model/Billboard.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyEventRewardBase.h"
#include "events/model/BiweeklyPass.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/CommonButton.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/SliderToggle.h"

COMPONENT(PopupBiweeklyEventGameBillboardCell)
COMPONENT(PopupBiweeklyEventGameBillboard)

namespace {

struct RollStep {
    double fadeIn, wait, fadeOut;  // real seconds
};
// The waits grow so that the light slows down before it stops. They add up to 2.35 seconds; the
// fades run alongside and are not awaited.
constexpr RollStep kRoll[] = {{0.02, 0.04, 0.02}, {0.02, 0.04, 0.02}, {0.02, 0.05, 0.02}, {0.02, 0.07, 0.02},
                              {0.02, 0.09, 0.02}, {0.02, 0.11, 0.02}, {0.02, 0.14, 0.03}, {0.02, 0.19, 0.04},
                              {0.03, 0.26, 0.05}, {0.05, 0.34, 0.05}, {0.05, 0.42, 0.05}, {0.05, 0.60, 0.05}};
constexpr double kLastFade = 0.05, kRestOnPrize = 0.7;

const BiweeklyEventGameBillboardData& Board() { return *Biweekly::Event()._gameBillBoard; }

}  // namespace

// ---- A cell

void PopupBiweeklyEventGameBillboardCell::Initialize(const RewardData& prize, bool isAlreadyRewarded) {
    cellReward->Init(prize, false, false, true);
    iconCheck->SetActive(isAlreadyRewarded);
    // A fade from the last roll may still be running on the border and would go on changing alpha
    // after it is set here.
    Tweens::KillAll(borderSellect->node);
    borderSellect->alpha = 0;
}

void PopupBiweeklyEventGameBillboardCell::SellectCell(double seconds) {
    // The old fade is stopped and alpha starts from 0 again, so a cell that is still fading out
    // can be lit anew.
    Tweens::KillAll(borderSellect->node);
    borderSellect->alpha = 0;
    FadeTo(borderSellect, 1, seconds).Real();
    Pulse(face, 1.1, 0.05, 0.12);
}

void PopupBiweeklyEventGameBillboardCell::UnSellectCell(double seconds) {
    Tweens::KillAll(borderSellect->node);
    borderSellect->alpha = 1;
    FadeTo(borderSellect, 0, seconds).Real();
}

void PopupBiweeklyEventGameBillboardCell::PlayRewardFx() {
    fxReward->SetActive(true);
    Pulse(face, 1.25, 0.12, 0.35);
    ZTSound::PlaySound("sfx_roll_reward");
    // The effect gets one second, longer than kRestOnPrize, so it may outlast the redraw at the
    // end of the roll; Initialize therefore leaves it alone.
    After(1, [this] { fxReward->SetActive(false); }).For(this);
}

// ---- The board

void PopupBiweeklyEventGameBillboard::Created() {
    // The flag is global and outlives the page, so a new page must not inherit it.
    Billboard::isPlaying = false;
    buttonPick->AddListener([this] { OnPickButtonClicked(); });
    buttonReset->onClick += [this] { OnResetPopupButtonClicked(); };
    buttonBoardInfo->onClick += [this] { OpenInfoPopup(); };
    skipToggle->OnSetToggle += [](bool isOn) { Billboard::isRollImadiatelyForTest = isOn; };
    InitializeOn(Biweekly::Event().OnNeedUpdateUI);
    InitializeOn(Billboard::OnResetDone);
}

void PopupBiweeklyEventGameBillboard::Hidden() { Billboard::isPlaying = false; }  // the roll has ended with the page

// The prize of a roll that was cut short is shown when the page is next filled.
void PopupBiweeklyEventGameBillboard::Initialize() {
    if (!roll) Refresh();
}

void PopupBiweeklyEventGameBillboard::Refresh() {
    // This comes first because InitializeButtons keeps the pick button disabled, and the reset
    // panel refuses to open, while the flag is set.
    Billboard::isPlaying = false;
    // The exchange empties the queue before anything is shown, so a further Refresh cannot show
    // the same rewards twice. They were granted in Pick; this only displays them.
    if (!queuedRewards.empty()) BiweeklyEventRewardBase::StaticShowRewardFromList(std::exchange(queuedRewards, {}));
    Biweekly::CheckNotification();
    InitializeBoardCell();
    InitializeButtons();
    // An open panel is left as it is, since Open would go back to the first kind and draw a new
    // grand reward.
    if (Billboard::CheckNeedReset() && !resetPopup->IsOpen()) resetPopup->Open();
}

void PopupBiweeklyEventGameBillboard::InitializeBoardCell() {
    for (size_t idx = 0; idx < prizes.size(); idx++) {
        // PrizeOf finds a cell by its _idx while the line below reads the list by position, so the
        // two must agree. Without a grand reward there is no valid board and each slot is hidden.
        const auto prize = Board().HasGrandReward() ? Billboard::PrizeOf(int32_t(idx)) : std::nullopt;
        prizes[idx]->node->SetActive(prize.has_value());
        if (prize) prizes[idx]->Initialize(*prize, Board()._boardList.at(idx)._isRewarded);
    }
    textPrizesLeft->text = Format("{0}/{1}", Billboard::PrizesLeft(), Board()._boardList.size());
}

void PopupBiweeklyEventGameBillboard::InitializeButtons() {
    const bool usable = !Billboard::CheckNeedReset() && !Billboard::CheckNeedCurrency() && !Billboard::isPlaying;
    buttonPick->SetState(usable ? CommonButton::State::Enabled : CommonButton::State::Disabled);
    textNeedCurrency->text = NumberText(Billboard::Cost(), ",");
    textNeedCurrency->color = Billboard::CheckNeedCurrency() ? colorLacking : colorEnough;
    if (skipToggle->Value() != Billboard::isRollImadiatelyForTest)
        skipToggle->SetValue(Billboard::isRollImadiatelyForTest);
}

void PopupBiweeklyEventGameBillboard::OnPickButtonClicked() {
    if (const auto win = Billboard::Pick()) {
        // The player owns these already. They are kept only to be shown once the light has
        // stopped.
        queuedRewards = win->granted;
        InitializeButtons();
        roll = RollBillboard(win->idx);
    } else if (!Billboard::isPlaying && Billboard::CheckNeedReset()) {
        resetPopup->Open();
    }
}

void PopupBiweeklyEventGameBillboard::OnResetPopupButtonClicked() {
    if (Billboard::isPlaying) Announce::Alert("biweekly_billboard_alert_rolling");
    else resetPopup->Open();
}

void PopupBiweeklyEventGameBillboard::OpenInfoPopup() {
    // The texts rely on this order: {0} cost of a pick, {1} chest price, {2} gems per ticket, {3}
    // the most gems.
    infoText->text =
        Format(Biweekly::ThemeText("popup_board_info_description"), Billboard::Cost(),
               BiweeklyPass::Get().ChestTerms().price, Biweekly::GemsPerTicket(), Biweekly::MostGemsForTickets());
    boardInfo->Open();
}

Routine PopupBiweeklyEventGameBillboard::RollBillboard(int32_t wonIdx) {
    const auto cell = [this](int32_t idx) { return prizes.at(size_t(idx)); };
    // When the pick took the last prize the board is already full and there is nothing left to
    // roll over, so the light goes straight to the won cell.
    if (!Billboard::isRollImadiatelyForTest && !Board().IsFull()) {
        int32_t lit = -1;
        for (const RollStep& step : kRoll) {
            ZTSound::PlaySound("sfx_roll");
            if (lit != -1) cell(lit)->UnSellectCell(step.fadeOut);
            // Pick has already marked the won cell, so it must be passed in to stay among the
            // candidates. It can come up twice running; SellectCell then cuts off the fade-out
            // begun just above.
            lit = Billboard::GetRandomIdx(lit, wonIdx);
            cell(lit)->SellectCell(step.fadeIn);
            co_await RealSeconds(step.wait);
        }
        cell(lit)->UnSellectCell(kLastFade);
    }
    cell(wonIdx)->SellectCell(kLastFade);
    cell(wonIdx)->PlayRewardFx();
    co_await RealSeconds(kRestOnPrize);
    Refresh();
}
