// The block of a package, and the pictures of what an offer lets the player choose from: shop/Cells.xml.
#pragma once

#include <vector>

#include "data/player/RewardData.h"
#include "engine/canvas/Widgets.h"

class CellProduct;
class CellReward;
class Grid;
class VipTag;

class PackageRoot : public Component {
public:
    void Init(const std::vector<RewardData>& rewardDatas, int32_t specId);  // as many as it has cells; shows the block
    void RefreshVipUI(int32_t specId);

    Optional<CellProduct> cellProduct;

private:
    std::vector<CellReward*> cellRewards;
    Optional<Grid> rewardGrid;  // its cells shrink for a long list
    Node* goPurchaseComplete{};
    Text* txtPackageTitle{};
    Optional<VipTag> vipTag;
    SCENE(Component, cellProduct, cellRewards, rewardGrid, goPurchaseComplete, txtPackageTitle, vipTag)
};

class PackageEqCell : public Component {
public:
    void Init(int32_t id);

    int32_t eqId = 0;  // a row
    Image* imgEqIcon{};
    Button* btn{};
    SCENE(Component, imgEqIcon, btn)
};

class PackagePetCell : public Component {
public:
    void Init(int32_t petIdx);

    int32_t petId = 0;
    Image* imgPet{};
    Button* btn{};
    SCENE(Component, imgPet, btn)
};
