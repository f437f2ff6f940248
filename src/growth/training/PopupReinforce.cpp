/*
 * Runs the training window, whose rows serve both the gold and the relic tab. Opening binds the
 * rows to the player's training data, selects the gold tab and listens for currency changes;
 * closing sends what is still unreported and stops listening. A change of tab goes through
 * UpdateView, which switches the state of the rows, while a change of currency only redraws them.
 */
#include "growth/training/PopupReinforce.h"

#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "growth/model/RelicRules.h"
#include "growth/model/Training.h"
#include "growth/model/TrainingRecords.h"
#include "growth/training/ReinforceUIElement.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/PowerTextUI.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/Ticker.h"
#include "ui/windows/PopupAsk.h"

COMPONENT(PopupReinforce)

namespace {
constexpr int kGoldTab = 1, kRelicTab = 2;
}

void PopupReinforce::Created() {
    // Asked through a callback, so the lock follows the rules as they are at that time. A locked
    // tab answers with the alert.
    tabs->IsLocked = [](int tab) { return tab == kRelicTab && !RelicRules::IsRelicReinforceAvailable(); };
    tabs->OnSelectLocked += [](int) { Announce::Alert("alert_relic_reinforce_locked"); };
    tabs->OnEventChangeIndex += [this] { UpdateView(); };
    buttonReset->onClick += [this] { OnClickReset(); };
    buttonInfo->onClick += [this] { info->Open(); };
}

void PopupReinforce::OnOpened() {
    PowerTextUI::UpdateLatestHeroForce();
    PopupModel::OnOpened();
    const auto trained = PlayerDataManager::GetReinforceDataSet().Trained();
    // The rows need their data before the tab is selected below, because a row throws when it is
    // drawn without any. There must be at least as many rows as trained stats, or at() throws.
    for (size_t i = 0; i < trained.size(); i++) rows.at(i)->SetData(*trained[i]);
    UpdateTabState(true);
    // One action can change currencies several times, and gold also comes in from outside this
    // window. The named once-per-frame task folds such a burst into a single redraw.
    PlayerDataManager::OnUpdateCurrency.Add(
        this, [this](CurrencyType) { OncePerFrame(this, "rows", [this] { UpdateRows(); }); });
    GameHost::SetNotification(Training::kRedDot, false);
}

void PopupReinforce::OnClosed() {
    PopupModel::OnClosed();
    // A row holds its report back for half a second after a press, so closing within that time has
    // to send it here.
    for (ReinforceUIElement* row : rows) row->Report();
    Training::ReportSpentGold();
    PlayerDataManager::OnUpdateCurrency.Remove(this);
}

void PopupReinforce::UpdateTabState(bool isTabGold) { tabs->ForceMove(isTabGold ? kGoldTab : kRelicTab); }

// Setting the state of a row also sends its pending report, which is why currency changes go
// through UpdateRows instead.
void PopupReinforce::UpdateView() {
    using State = ReinforceUIElement::eElementState;
    const bool isGold = tabs->CurrentSelectedTabIndex == kGoldTab;
    relicLock->SetActive(!RelicRules::IsRelicReinforceAvailable());
    description->text = ToLocalizedString(isGold ? "training_desc_gold" : "training_desc_relic");
    goldContent->SetActive(isGold);
    relicContent->SetActive(!isGold);
    for (ReinforceUIElement* row : rows) row->SetState(isGold ? State::Gold : State::Relic);
}

void PopupReinforce::UpdateRows() {
    for (ReinforceUIElement* row : rows) row->UpdateView();
}

void PopupReinforce::OnClickReset() {
    const uint64_t stones = PlayerDataManager::GetReinforceDataSet().accUsedStone;
    // With no stones spent there is nothing to refund, so the player gets an alert and no
    // question.
    if (stones == 0) return Announce::Alert("popup_Permanent_Training_Reset_fail");
    const uint64_t gems = Training::ResetPrice();
    // The result tells the dialog whether the reset went through; the rows are redrawn only if it
    // did.
    const auto reset = [this] {
        if (!PlayerDataManager::GetReinforceDataSet().TryReset()) return false;
        UpdateView();
        return true;
    };
    // The price and the refund shown are those read at the press, not read again while the
    // question is open.
    PopupAsk::AskFor({.title = ToLocalizedString("Permanent_Training_Reset_Popup_Title"),
                      .content = Format(ToLocalizedString("Permanent_Training_Reset_Popup_Desc"), gems, stones),
                      .gems = gems,
                      .refundLabel = ToLocalizedString("Permanent_Training_Reset_Popup_Point_Index"),
                      .refundIcon = GameResourceManager::GetCurrencyIcon(CurrencyType::REINFORCE_STONE),
                      .refund = stones,
                      .reset = reset});
}
