#include "shop/screens/PopupShop.h"

#include "engine/scene/Template.h"

COMPONENT(PopupShop)

void PopupShop::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("shop: the tabs of its window");
}
