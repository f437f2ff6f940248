/*
 * Fills and runs the question window. The setters store an action, write the texts and return the
 * window, so that calls can be chained; a click then runs whatever action is stored at that
 * moment. AskFor builds a whole question from these parts, in the order that opening demands:
 * texts and actions first, then Open, then the lines for cost and refund.
 */
#include "ui/windows/PopupAsk.h"

#include "core/NumberText.h"
#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/CurrencyBox.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(PopupAsk)

static void Offer(Button* button, const PopupAsk::Action& action, std::string label) {
    button->node->SetActive(action != nullptr);
    button->text = std::move(label);
}

// Takes a copy: an action may ask the next question.
static void Run(PopupAsk::Action action) {
    if (action) action();
}

PopupAsk& PopupAsk::Get() { return *PopupManager::GetPopup<PopupAsk>(PopupType::Ask); }

void PopupAsk::AskFor(PaidReset question) {
    PopupAsk& ask = Get();
    // Only the reset is moved out of the question; its texts and amounts are still needed below.
    // The window is held by reference, as the click comes long after AskFor has returned.
    const auto confirm = [&ask, reset = std::move(question.reset)] {
        if (reset()) ask.Close();
    };
    ask.SetTitle(question.title).SetCotentText(question.content);
    ask.SetOnEventOK(confirm, ToLocalizedString(TextKey::kReset)).SetOnEventNO(nullptr);
    PopupManager::Open(PopupType::Ask);
    ask.ShowCostRect(CurrencyType::GEM, question.gems);
    ask.ShowCurrencyRect(question.refundLabel, question.refundIcon, NumberText(question.refund, "N0"));
}

void PopupAsk::Created() {
    // The handler reads onOK at the click, so it is attached once and the setters only have to
    // replace the member.
    buttonPositive->onClick += [this] { Run(onOK); };
    buttonNegative->onClick += [this] { Run(onNO); };
}

void PopupAsk::OnOpened() {
    currencyRect->SetActive(false);
    costRect->SetActive(false);
    // Takes back the "unaffordable" style that ShowCostRect may have left from an earlier
    // question.
    buttonPositive->style = "primary";
    PopIn(popupRect, 0.15).Real();
}

PopupAsk& PopupAsk::SetTitle(std::string text) {
    title->text = std::move(text);
    return *this;
}

PopupAsk& PopupAsk::SetCotentText(std::string text) {
    content->text = std::move(text);
    return *this;
}

PopupAsk& PopupAsk::SetOnEventOK(Action action, std::string label) {
    // The assignment yields the member itself, so Offer judges the button by the action just
    // stored and not by the emptied parameter.
    Offer(buttonPositive, onOK = std::move(action), std::move(label));
    return *this;
}

PopupAsk& PopupAsk::SetOnEventNO(Action action, std::string label) {
    Offer(buttonNegative, onNO = std::move(action), std::move(label));
    return *this;
}

PopupAsk& PopupAsk::ShowCurrencyRect(std::string desc, CurrencyType type, std::string amountText) {
    return ShowCurrencyRect(std::move(desc), GameResourceManager::GetCurrencyIcon(type), std::move(amountText));
}

PopupAsk& PopupAsk::ShowCurrencyRect(std::string desc, Sprite sprite, std::string amountText) {
    currencyRect->SetActive(true);
    currencyDesc->text = std::move(desc);
    currencyIcon->sprite = sprite;
    currencyAmount->text = std::move(amountText);
    return *this;
}

PopupAsk& PopupAsk::ShowCostRect(CurrencyType type, uint64_t amount) {
    const bool affordable = CanPay(type, amount);
    costRect->SetActive(true);
    costIcon->sprite = GameResourceManager::GetCurrencyIcon(type);
    costAmount->text = NumberText(amount, "N0");
    costAmount->color = CostColor(affordable);
    // Only the look changes with the balance. The action stays set, so it is the one to refuse
    // when the gems are short.
    buttonPositive->style = affordable ? "primary" : "unaffordable";
    return *this;
}
