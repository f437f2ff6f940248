// The coupon entry, for any window: <use template="shop/CouponEntry"/>.
#pragma once

#include "engine/canvas/Widgets.h"

class CouponUI : public Component {
private:
    void Created() override;
    void Shown() override { UpdateView(); }
    void UpdateView();
    void OnEventConsumeCoupon();

    Node* entry{};
    Button* buttonConsumeCoupon{};
    TextInput* codeInputField{};
    SCENE(Component, entry, buttonConsumeCoupon, codeInputField)
};
