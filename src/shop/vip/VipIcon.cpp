#include "shop/vip/VipIcon.h"

#include "core/NumberText.h"
#include "rules/SkinFormulas.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(VipIcon)

void VipIcon::Created() {
    if (vip != -1) Init(vip);
}

void VipIcon::Init(int32_t level) {
    txtVip->text = NumberText(level);
    ShowOnly(goIcon, Utils::GetVipIcon(level) - 1);
}
