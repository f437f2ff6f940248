// The cells of the exchange and its detail panel. Their templates are in events/ExchangeParts.
#pragma once

#include "engine/canvas/Widgets.h"

class CostumeIcon;
class CostumeSetView;
class PopInPanel;
struct SeasonEventExchangeSpecData;

// A button with a price in event coins. It takes presses also when it is off, so that the rule can say why.
class EventCoinButton : public Button {
public:
    void Show(const SeasonEventExchangeSpecData& offer, bool inStock = true);

private:
    Text* textPrice{};
    SCENE(Button, textPrice)
};

class EventExchangeViewItem : public Component {  // a costume
public:
    void SetData(const SeasonEventExchangeSpecData& offer);
    void UpdateSkinPreview(int previewedId);

    Button *buttonPreview{}, *buttonDetail{}, *buttonHave{};
    EventCoinButton* buttonBuy{};

private:
    CostumeIcon* icon{};
    CostumeSetView* costumeSetView{};
    Text *textName{}, *textStats1{}, *textStats2{};
    Node* goPreview{};
    SCENE(Component, buttonPreview, buttonDetail, buttonHave, buttonBuy, icon, costumeSetView, textName, textStats1,
          textStats2, goPreview)

    const SeasonEventExchangeSpecData* data = nullptr;
};

class EventExchangeItem : public Component {  // a currency
public:
    virtual void Setting(const SeasonEventExchangeSpecData& offer);
    virtual bool Buy() const;

    EventCoinButton* buttonBuy{};

protected:
    Image* iconImg{};
    Text *textName{}, *textReward{}, *textLeft{};
    SCENE(Component, buttonBuy, iconImg, textName, textReward, textLeft)

    const SeasonEventExchangeSpecData* data = nullptr;
};

class EventExchangeViewItemForHeroFest : public EventExchangeItem {  // a currency without a limit
public:
    void Setting(const SeasonEventExchangeSpecData& offer) override;
    bool Buy() const override;
};

class EventCostumeDetail : public Component {
public:
    void SetData(const SeasonEventExchangeSpecData& offer);  // and opens

    const SeasonEventExchangeSpecData* Data = nullptr;
    EventCoinButton* buttonBuy{};
    PopInPanel* popIn{};

private:
    CostumeIcon* icon{};
    Text* textName{};
    SCENE(Component, buttonBuy, popIn, icon, textName)
};
