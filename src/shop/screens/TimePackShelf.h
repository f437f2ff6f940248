// The two time packs with the countdown of their cycle, and the pet pack: shop/TimePacks.
#pragma once

#include <vector>

#include "engine/canvas/Widgets.h"
#include "shop/screens/ShopSection.h"

class CageDetailMini;
class PackageRoot;

class TimePackShelf : public ShopSection {
public:
    void UpdateView() override { PackageSettingUI(); }

private:
    void Created() override;
    void PackageSettingUI();
    void ShowSlot(int slot);
    void ShowPetPack();

    std::vector<PackageRoot*> packageRoots;  // by slot
    PackageRoot* packPet{};
    CageDetailMini* cageDetailMini{};
    Button* petPackInfo{};
    Text* txtPackEndTime{};
    SCENE(ShopSection, packageRoots, packPet, cageDetailMini, petPackInfo, txtPackEndTime)
};
