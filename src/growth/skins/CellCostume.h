// One costume in the list of the costume tab, with the one thing that the player can do about it.
#pragma once

#include <vector>

#include "engine/canvas/Widgets.h"

class CostumeIcon;
class CurrencyBox;
class CostumeSetView;
struct SkinSpecData;

class CellCostume : public Component {
public:
    void Init(const SkinSpecData& costume);
    void RefreshPreview(int previewedId);

    // The tab wires these.
    Button *btnCell{}, *btnEq{}, *btnUnEq{}, *btnBuy{}, *btnGoToEvent{}, *btnHowToGet{};

private:
    enum class Offer { Unequip, Equip, Buy, GoToEvent, HowToGet };  // the order of `offerRoots`
    Offer CurrentOffer() const;
    void ShowPrice();
    void ShowChallenge();  // which lowers the price

    CostumeIcon* costumeIcon{};
    CostumeSetView* costumeSetView{};
    Text *txtName{}, *txtStats1{}, *txtStats2{}, *fullPrice{}, *txtMission{};
    CurrencyBox *price{}, *salePrice{};
    Node* challenge{};
    Slider* sldQuest{};
    std::vector<Node*> offerRoots;
    Node* previewMark{};
    SCENE(Component, btnCell, btnEq, btnUnEq, btnBuy, btnGoToEvent, btnHowToGet, costumeIcon, costumeSetView, txtName,
          txtStats1, txtStats2, fullPrice, txtMission, price, salePrice, challenge, sldQuest, offerRoots, previewMark)

    const SkinSpecData* spec = nullptr;
};
