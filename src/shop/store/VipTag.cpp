#include "shop/store/VipTag.h"

#include "core/NumberText.h"
#include "engine/scene/Template.h"
#include "shop/model/ShopSpecs.h"

COMPONENT(VipTag)

void VipTag::Show(const ShopSpecData& product) {
    node->SetActive(product.VipPoints() > 0);
    points->text = "+" + Utils::GetThousandCommaText(product.VipPoints());
}
