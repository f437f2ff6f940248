#include "shop/vip/VipPointUI.h"

#include "core/NumberText.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "shop/model/VipRules.h"
#include "shop/vip/VipIcon.h"

COMPONENT(VipPointUI)

PointGauge::Standing VipPointUI::Current() const {
    return {PlayerDataManager::GetVipLevel(), PlayerDataManager::GetVipPoint()};
}

int32_t VipPointUI::Need(int32_t grade) const { return VipRules::Need(grade + 1); }

bool VipPointUI::IsTop(int32_t grade) const { return grade + 1 >= SpecDataManager::GetVipSpecDataLength(); }

void VipPointUI::OnShowBegins() { ZTSound::PlaySound("sfx_add_vip"); }

void VipPointUI::ShowGrade(int32_t grade, bool justReached) {
    const int32_t level = grade + 1;
    fromIcon->Init(level);
    toIcon->Init(level + 1);
    toIcon->node->SetActive(!IsTop(grade));
    toText->text = IsTop(grade) ? "Max" : "";
    questText->text = Format("VIP {0}", level);
    if (justReached && grade == Current().grade) ZTSound::PlaySound("sfx_victory");
}
