/*
 * Adds each listener to the inner button, beside earlier ones.
 */
#include "shop/screens/PurchaseButton.h"

#include "engine/scene/Template.h"

COMPONENT(PurchaseButton)

void PurchaseButton::AddListener(std::function<void()> action) { button->onClick += std::move(action); }
