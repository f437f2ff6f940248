// The question window of all screens:
//
//     PopupAsk& ask = PopupAsk::Get();
//     ask.SetTitle(title).SetCotentText(text).SetOnEventOK(buy, yes).SetOnEventNO([&ask] { ask.Close(); }, no);
//     PopupManager::Open(PopupType::Ask);
//     ask.ShowCostRect(CurrencyType::GEM, 1500);
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "data/player/CurrencyType.h"
#include "ui/stack/PopupModel.h"

// A reset that costs gems and gives back what was spent. Its texts are already in the player's language.
struct PaidReset {
    std::string title, content;
    uint64_t gems = 0;
    std::string refundLabel;
    Sprite refundIcon;
    uint64_t refund = 0;
    std::function<bool()> reset;  // pays and resets; false: refused, and the question stays open
};

class PopupAsk : public PopupModel {
public:
    using Action = std::function<void()>;
    static PopupAsk& Get();
    static void AskFor(PaidReset question);  // opens the window

    // These hold until they are set again. A button without an action is hidden; closing is the action's business.
    PopupAsk& SetTitle(std::string text);
    PopupAsk& SetCotentText(std::string text);
    PopupAsk& SetOnEventOK(Action action, std::string label = "");
    PopupAsk& SetOnEventNO(Action action, std::string label = "");

    // Opening hides these two lines, so they come after it.
    PopupAsk& ShowCurrencyRect(std::string desc, CurrencyType type, std::string amountText);
    PopupAsk& ShowCurrencyRect(std::string desc, Sprite sprite, std::string amountText);
    PopupAsk& ShowCostRect(CurrencyType type, uint64_t amount);

private:
    void Created() override;
    void OnOpened() override;

    Node *popupRect{}, *currencyRect{}, *costRect{};
    Text *title{}, *content{}, *currencyDesc{}, *currencyAmount{}, *costAmount{};
    Image *currencyIcon{}, *costIcon{};
    Button *buttonPositive{}, *buttonNegative{};
    SCENE(PopupModel, popupRect, currencyRect, costRect, title, content, currencyDesc, currencyAmount, costAmount,
          currencyIcon, costIcon, buttonPositive, buttonNegative)

    Action onOK, onNO;
};
