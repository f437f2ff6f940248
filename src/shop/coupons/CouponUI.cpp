/*
 * Passes the typed code to Coupons and shows the entry only while coupons are offered, which is
 * checked again at each showing.
 */
#include "shop/coupons/CouponUI.h"

#include "engine/scene/Template.h"
#include "shop/model/Coupons.h"

COMPONENT(CouponUI)

void CouponUI::Created() {
    buttonConsumeCoupon->onClick += [this] { OnEventConsumeCoupon(); };
}

void CouponUI::UpdateView() { entry->SetActive(Coupons::IsOffered()); }

void CouponUI::OnEventConsumeCoupon() {
    // The answer may come after the field is gone, hence the Ref and its test. Unjudged codes stay
    // for another try.
    Coupons::Redeem(codeInputField->text, [input = Ref<TextInput>(codeInputField)] {
        if (input) input->text.clear();
    });
}
