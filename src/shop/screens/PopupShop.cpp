#include "shop/screens/PopupShop.h"

#include "data/player/PlayerRecords.h"
#include "engine/scene/Template.h"

COMPONENT(PopupShop)

void PopupShop::Created() { ShopProduct::OnPacksRenewed.Add(this, UpdateView); }

void PopupShop::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("shop: the tabs of its window");
}
