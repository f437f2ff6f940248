// The page on which event coins are spent: costumes by weapon class and part, and currencies. The template
// events/Exchange.
#pragma once

#include <array>
#include <vector>

#include "events/model/SeasonExchange.h"
#include "events/season/EventViewBase.h"

class EventCostumeDetail;
class EventExchangeItem;
class EventExchangeViewItem;
class HeroPreview;
class SelectGroup;

class EventExchangeView : public EventViewBase {
public:
    void UpdateView() override;
    void GotoTab(int weaponID, int typeID);

private:
    void Created() override;
    ExchangeType Page() const;
    int Part() const;

    void RefreshData();
    void ListOffers();
    void BindCostume(EventExchangeViewItem& cell, const SeasonExchange::Offer& offer);
    void UpdateSkinAmount();
    bool BuyCostume(const SeasonExchange::Offer& offer, SeasonExchange::From from);

    // ---- The hero who tries things on
    void RefreshSkin(bool reset);  // reset: back in what is worn
    void ShowPreview(int skinId);

    SelectGroup *viewTypes{}, *selectSection{};  // the pages, by ExchangeType; the parts
    std::vector<Text*> arrTextAmount;            // of each part
    Node *goSkinContent{}, *goJewelContent{}, *emptyNote{};
    EventExchangeViewItem* costumeCell{};
    EventExchangeItem* currencyCell{};
    EventCostumeDetail* detail{};
    HeroPreview* spineHero{};
    Button* buttonReset{};
    SCENE(EventViewBase, viewTypes, selectSection, arrTextAmount, goSkinContent, goJewelContent, emptyNote, costumeCell,
          currencyCell, detail, spineHero, buttonReset)

    std::vector<EventExchangeViewItem*> listItem;  // those shown
    std::array<int, 4> listSelectSkinIdx{};        // tried on, by part from 1
};
