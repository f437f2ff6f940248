/*
 * Runs one row of the training window, which raises a stat with gold or, in the relic state, its
 * permanent level. SetData must come first, then SetState chooses the button and draws the row.
 * Presses pay and redraw at once, but their report waits so that a quick run of them is sent
 * together.
 */
#include "growth/training/ReinforceUIElement.h"

#include <cmath>
#include <stdexcept>
#include <utility>

#include "core/NumberText.h"
#include "data/Stat.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "growth/model/Training.h"
#include "growth/model/TrainingRecords.h"
#include "rules/Bonus.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PaidAction.h"

COMPONENT(ReinforceUIElement)

void ReinforceUIElement::Created() {
    // Both buttons share one handler, which learns the currency from the button that was pressed.
    for (CurrencyButton* button : {goldButton, relicButton})
        button->OnEventSubCurrency += [this](CurrencyButton& pressed) { OnClickLevelUp(pressed.GetCurrencyType()); };
}

void ReinforceUIElement::SetState(eElementState state) {
    Report();  // a report is of one kind of level
    State = state;
    goldButton->node->SetActive(!IsPermanent());
    relicButton->node->SetActive(IsPermanent());
    RefreshDiscount();
    UpdateView();
}

void ReinforceUIElement::RefreshDiscount() {
    // The discount applies to relic levels only, so the label stays hidden in the gold state even
    // when the bonus is there.
    const float percent = Bonus::Cached().permanent_training_reduce_costs;
    discount->SetActive(percent > 0 && IsPermanent());
    discountText->text = Format("{0}% OFF", std::round(percent));
}

void ReinforceUIElement::UpdateView() {
    if (!BindedData) throw std::logic_error("Binded data is NULL");
    levelText->text = Format("Lv.{0:,}", IsPermanent() ? BindedData->RebirthLevel() : BindedData->Level());
    const uint64_t value = BindedData->GetValue(int(State));
    valueText->text = ValueText(value);
    // The next value is today's plus one level's worth, and its bonus is worked out anew: from 100
    // with 5 per level, the text is built for 105.
    nextText->text = ValueText(value + BindedData->ValuePerLevel());
    goldButton->UpdateButton(BindedData->GetLevelUpCost(goldButton->GetCurrencyType()));
    relicButton->UpdateButton(BindedData->GetRebirthLevelUpCost(relicButton->GetCurrencyType()));
}

// With a share of 0.25, a value of 200 reads 200 followed by a small green +50. A value of 3 would
// add only 0.75, so it is shown alone rather than with a rounded bonus. With no share at all the
// value itself takes the plus sign.
std::string ReinforceUIElement::ValueText(uint64_t value) const {
    if (BindedData->BonusShare() == 0) return Format("+{0:N0}", value);
    const float bonus = float(value) * BindedData->BonusShare();
    if (bonus < 1) return NumberText(value, "N0");
    return Format("{0:N0}<size=20><color=#85FF62>+{1:N0}</color></size>", value, bonus);
}

void ReinforceUIElement::OnClickLevelUp(CurrencyType currency) {
    // Captures by reference, so it must be run before this method returns.
    const auto levelUp = [&] {
        return IsPermanent() ? PlayerDataManager::TryRebirthLevelUpReinforceData(BindedData->key, currency)
                             : PlayerDataManager::TryLevelUpReinforceData(BindedData->key, currency);
    };
    PaidAction(this, "sfx_etc_levelup", levelUp, [this] {
        (IsPermanent() ? relicEffect : goldEffect)->Play();
        Pulse(picture, 1.2, 0.05, 0.12);
        UpdateView();
    });
    unreported = true;
    // A press cancels the waiting report and starts the half second again: presses at 0, 0.3 and
    // 0.6 seconds lead to one report at 1.1.
    Tweens::Kill(ReportId());
    After(0.5, [this] { Report(); }).Id(ReportId()).For(this).Real();
}

void ReinforceUIElement::Report() {
    // Clears the mark and tests its old value in one step. The timer, a change of state and the
    // closing window can each call this, and only the first call after a press sends anything.
    if (!std::exchange(unreported, false)) return;
    Tweens::Kill(ReportId());
    Training::ReportLevelUps(BindedData->key, IsPermanent());
}

// The stat's key keeps the timers of the rows apart, so a press on one does not cancel another's
// report.
std::string ReinforceUIElement::ReportId() const { return "reinforce_result_" + BindedData->key; }
