// Panels that say what a product holds before it is bought. Their templates are in shop/Details.xml.
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Widgets.h"

struct CageSpecData;
struct EquipmentSpecData;
struct Odds;
class CellProduct;
class StatUISet;

// A line for each grade, with its chance.
class ChanceTable : public Component {
public:
    void Show(const Odds& odds);

private:
    Node* line{};  // the others are its clones
    SCENE(Component, line)
};

// The chances of the gear draw.
class PopupEqSummonInfo : public ChanceTable {
    void Shown() override;
};

// The chances of a cage, and how many pets so many of them give.
class CageDetailMini : public Component {
public:
    void Init(const CageSpecData& cage, int cnt);

private:
    ChanceTable* chances{};
    Text* txtCnt{};
    SCENE(Component, chances, txtCnt)
};

class ShopCageDetail : public Component {
public:
    void Init(CellProduct& cell);  // with the cage and the price of that cell's product; shows the panel
    void OnClickBuy();

private:
    void Created() override;
    void Describe(const CageSpecData& cage);

    Optional<Image> imgCage;
    Image* imgIcon{};
    Optional<Text> txtName, txtDesc;
    Text *txtRegion{}, *txtCnt{}, *txtGrade{};
    ChanceTable* chances{};
    CellProduct* offer{};  // only shows the price
    Button* buyCage{};
    SCENE(Component, imgCage, imgIcon, txtName, txtDesc, txtRegion, txtCnt, txtGrade, chances, offer, buyCage)

    Ref<CellProduct> cellProd;
};

// A piece of gear that the player does not own.
class EquipmentDetail : public Component {
public:
    void Init(int eqId);  // at the grade of the offers that let him choose one
    void Init(const EquipmentSpecData& spec, int grade);

private:
    Text* txtName{};
    Image* imgEqIcon{};
    StatUISet* statUISet{};
    SCENE(Component, txtName, imgEqIcon, statUISet)
};
