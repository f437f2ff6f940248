#include "growth/skins/CellCostume.h"

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/SkinRecords.h"
#include "growth/skins/CostumeViews.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(CellCostume)

void CellCostume::Init(const SkinSpecData& costume) {
    spec = &costume;
    costumeIcon->Init(costume);
    costumeSetView->Init(spec);
    txtName->text = ToLocalizedString(costume.key);
    txtStats1->text = Costumes::EffectText(costume.stat_key_1, costume.stat_value_1);
    txtStats2->text = Costumes::EffectText(costume.stat_key_2, costume.stat_value_2);
    txtStats2->node->SetActive(!txtStats2->text.empty());
    ShowOnly(offerRoots, int(CurrentOffer()));

    const float share = Costumes::QuestShare(costume);
    sldQuest->SetValue(share);
    txtMission->text =
        Format(ToLocalizedString("skin_disscountMissionPer"), Format("<color=yellow>{0:#0.#}%</color>", share * 100));
}

CellCostume::Offer CellCostume::CurrentOffer() const {
    if (PlayerDataManager::GetSkinDataSet().IsHaveSkin(spec->id))
        return Costumes::IsWorn(*spec) ? Offer::Unequip : Offer::Equip;
    if (Costumes::IsOfferedByEvent(*spec)) return Offer::GoToEvent;
    return Costumes::IsForSale(*spec) ? Offer::Buy : Offer::HowToGet;
}

void CellCostume::RefreshPreview(int previewedId) {
    previewMark->SetActive(spec->id == previewedId && !Costumes::IsWorn(*spec));
}
