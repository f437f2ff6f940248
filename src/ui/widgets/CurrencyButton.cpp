/*
 * Joins a price box to a button, and passes presses on to listeners after thinning them out by
 * game time.
 */
#include "ui/widgets/CurrencyButton.h"

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "ui/widgets/LongPressButton.h"

COMPONENT(CurrencyButton)

void CurrencyButton::TemplateFilled() {
    // A LongPressButton already raises onLongPress at the press itself, so listening to onClick
    // too would count a short tap twice.
    auto* repeating = dynamic_cast<LongPressButton*>(commonButton);
    (repeating ? repeating->onLongPress : commonButton->onClick) += [this] { OnClickSubCurrency(); };
    if (addButton) addButton->onClick += [this] { OnClickAddCurrency(); };
}

void CurrencyButton::UpdateButton(uint64_t cost, CommonButton::State state) {
    using enum CommonButton::State;
    currencyBox->ShowPrice(cost);
    commonButton->SetState(state != None ? state : CanPay(GetCurrencyType(), cost) ? Enabled : Disabled);
}

void CurrencyButton::OnClickSubCurrency() {
    // A press that comes too early leaves lastInteracted alone, so quick tapping cannot postpone
    // the next one that counts.
    if (lastInteracted && Clock::game - *lastInteracted < minDelay) return;
    lastInteracted = Clock::game;
    OnEventSubCurrency(*this);
}
