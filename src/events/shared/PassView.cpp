/*
 * Draws an event's pass and carries out what the player does with it. PassView holds the rules and
 * the look; each claim, chest opening, purchase or expired chest day ends in its Refresh, which
 * updates the record and then redraws the board, the chest and the top bar from it. The chest and
 * the purchase panel don't call the view: they raise notices it has subscribed to. The rules are
 * kept by pointer or reference throughout, so they must outlive all three.
 */
#include "events/shared/PassView.h"

#include "core/NumberText.h"
#include "data/Announce.h"
#include "engine/scene/Resources.h"
#include "events/model/BiweeklyEventRewardBase.h"
#include "shop/model/Buying.h"
#include "shop/passes/RewardStrip.h"
#include "shop/store/VipTag.h"
#include "ui/rewards/CellReward.h"
#include "ui/stack/PopupModel.h"
#include "ui/widgets/CommonButton.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PassChest)
COMPONENT(PassBuyPanel)
COMPONENT(PassSourceLine)
COMPONENT(PassView)

// ---- The chest

void PassChest::Initialize(const EventPass& pass, const PassLook& look) {
    using enum ChestRewardState;
    const ChestRewardState state = pass.GetChestState();
    const EventPass::Chest terms = pass.ChestTerms();
    const PassRecord& record = pass.Record();
    picture->sprite = look.chest;
    pointIcon->sprite = look.point;
    description->text = pass.ChestDescription();
    marker->SetActiveState(state != Lock);
    stateOff->SetActive(state == Lock);
    stateOn->SetActive(state == NeedMorePoint || state == Full);
    stateMax->SetActive(state == AlreadyGetMax);
    rays->SetActive(state == Full);
    buttonOpen->SetState(state == Full ? CommonButton::State::Enabled : CommonButton::State::Disabled);

    // Terms without a reward hide the cell, and the optional is read only when it holds one.
    reward->node->SetActive(terms.reward.has_value());
    if (terms.reward) reward->InitEventCoin(*terms.reward, false, false, false, look.coinScale);
    sliderPoints->SetValue(Ratio(record._obscuredChestPoint, terms.price));
    textPoints->text = Format("{0:,}/{1:,}", record._obscuredChestPoint, terms.price);
    // Shows how many are left, not how many were taken: 2 of 5 taken gives 3/5, and a count above
    // the maximum stays at 0.
    textLeftCount->text = Format("{0:,}/{1:,}", std::max(terms.dailyMax - record._chestRewardCount, 0), terms.dailyMax);

    // Once the event has ended no new day begins.
    const bool dayRuns = record.CheckChestDueDateValid();
    today->SetActive(dayRuns && state != Lock);
    // The tick reads the record through the reference each time, so it follows changes without a
    // new Initialize. When no day runs, an earlier tick has to be stopped, or it would go on
    // reporting the expiry.
    if (dayRuns) TickWhileShown(node, [this, &pass] { ShowLeftTime(pass.Record()); });
    else StopTicking(node);
}

void PassChest::ShowLeftTime(const PassRecord& record) {
    // On expiry the notice leads to PassView's Refresh, which brings the record up to date and
    // initializes the chest again; that either restarts the tick or stops it.
    if (record.CheckChestDueDateValid()) textLeftTime->text = Utils::GetLeftTimeString(record.GetChestLeftTimeToEnd());
    else OnChestLeftTimeExpired();
}

// ---- The purchase

PassBuyPanel& PassBuyPanel::Of(Node& window) {
    // A panel already built below this window is used again, so several views in one window share
    // it.
    const auto built = window.GetBelow<PassBuyPanel>();
    return built.empty() ? *Resources::Build("events/PassBuy", window)->Get<PassBuyPanel>() : *built.front();
}

void PassBuyPanel::Created() {
    buttonPurchase->onClick += [this] { OnClickPurchase(); };
}

void PassBuyPanel::Open(const EventPass& rules, const PassLook& look) {
    const ShopSpecData* product = rules.Product();
    // Without a product the panel stays as it was and only the alert appears; everything below may
    // rely on the product.
    if (!product) return Announce::Alert("shop_notLiveProduct");
    pass = &rules;
    node->SetActive(true);
    title->text = look.name;
    title->color = look.nameColor;
    badge->sprite = look.badge;
    pointIcon->sprite = look.point;
    chestIcon->sprite = look.chest;

    std::vector<RewardData> contents = BiweeklyEventRewardBase::RewardsOf(*product);
    // The product's contents may hold points of either event; the first such entry is shown, so
    // 1500 reads +1,500, and none reads +0.
    const auto points = std::ranges::find_if(contents, [](const RewardData& reward) {
        return reward.itemType == eItemType::BiweeklyEventPoint || reward.itemType == eItemType::SeasonEventPoint;
    });
    txtPoints->text = Format("+{0:N0}", points == contents.end() ? 0 : points->cnt);
    rewards->Show(rules.PaidRewards());
    ShowCountdown(
        txtClaimTime, [this] { return pass->End(); }, ClaimTimeText);
    vipTag->Show(*product);
    txtPrice->text = PriceText(*product);
    buttonPurchase->node->SetActive(!rules.Record().IsPayedUser());
    goBought->SetActive(rules.Record().IsPayedUser());
}

void PassBuyPanel::OnClickPurchase() {
    // The paid track is bought once, so a press that comes after that does nothing.
    if (pass->Record().IsPayedUser()) return;
    OnPurchaseBegins();
    // The answer may come after the panel is gone, hence the Ref and not a plain this. OnBought is
    // raised before the panel closes, and through it the view redraws.
    BuyForMoney(*pass->Product(), [panel = Ref<PassBuyPanel>(this)] {
        if (!panel) return;
        panel->OnBought();
        panel->Close();
    });
}

// ---- The page

void PassView::Created() {
    board->onTap += [this](PassCell cell) { OnClickCell(cell); };
    chest->OnChestLeftTimeExpired += [this] { Refresh(); };
    chest->buttonOpen->AddListener([this] {
        pass->OpenChest();
        Refresh();
    });
    buttonAllClaim->onClick += [this] {
        // Claims by the steps of the last Refresh, the ones the player sees.
        pass->ClaimEverything(steps);
        Refresh();
    };
    for (Button* button : {buttonBuy, buttonBenefit}) button->onClick += [this] { BuyPanel().Open(*pass, look); };
    buttonInfo->onClick += [this] { OpenInfoPopup(); };
}

PassBuyPanel& PassView::BuyPanel() {
    // The subscription is made only when the panel is first fetched; adding it at each call would
    // repeat the refresh for one purchase.
    if (!buyPanel) {
        buyPanel = &PassBuyPanel::Of(*node->GetAbove<PopupModel>()->node);
        buyPanel->OnBought.Add(this, [this] { Refresh(); });
    }
    return *buyPanel.Get();
}

void PassView::Show(EventPass& rules, PassLook eventLook) {
    pass = &rules;
    look = std::move(eventLook);
    Refresh();
}

void PassView::Refresh() {
    // The record must be current before anything is read from it, and steps must be set before the
    // top bar, which takes the last step from their number.
    pass->BringUpToDate();
    steps = pass->Steps();
    board->Show(steps);
    chest->Initialize(*pass, look);
    InitializeTopBar();
    buttonBuy->node->SetActive(!pass->Record().IsPayedUser());
    buttonBenefit->node->SetActive(pass->Record().IsPayedUser());
    buttonAllClaim->node->SetActive(pass->IsExistClaimAble());
    OnRefreshed();
}

void PassView::InitializeTopBar() {
    const int32_t step = pass->Record()._step, points = pass->Record()._obscuredPoint, last = int32_t(steps.size());
    const int32_t need = pass->StepNeed();
    pointIcon->sprite = look.point;
    textCurStep->text = NumberText(std::min(step, last));
    // With 30 steps, step 28 shows 29 as the next. Step 29 shows the chest instead of a number but
    // still counts points; from step 30 on the text is MAX and the slider full.
    textNextStep->text = step + 1 < last ? NumberText(step + 1) : "";
    chestStep->sprite = look.chest;
    chestStep->node->SetActive(step + 1 >= last);
    textCurPoint->text = step < last ? Format("{0:,}/{1:,}", points, need) : "MAX";
    sliderCurPoint->SetValue(step < last ? Ratio(points, need) : 1);
    boost->SetActive(pass->IsBoostMode());
}

void PassView::OnClickCell(const PassCell& cell) {
    // A locked cell leads to the purchase panel; of the other states only a claimable one reacts.
    if (cell.state == PassCellState::Locked) return BuyPanel().Open(*pass, look);
    if (cell.state != PassCellState::Claimable) return;
    pass->Claim(cell);
    Refresh();
}

void PassView::OpenInfoPopup() {
    BindCells(sourceLine, pass->PointSources(), [this](PassSourceLine& line, const EventPass::PointSource& source) {
        line.label->text = source.name;
        line.amount->text = NumberText(source.points, ",");
        line.icon->sprite = look.point;
    });
    info->Open();
}
