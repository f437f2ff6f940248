/*
 * Registers the shop window's component; its opening starts with the base window's step.
 */
#include "shop/PopupShop.h"

#include "engine/Template.h"

COMPONENT(PopupShop)

void PopupShop::OnOpened() {
    PopupModel::OnOpened();
    NotBuilt("shop: the tabs of its window");
}
