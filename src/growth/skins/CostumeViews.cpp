/*
 * Draws the two reusable parts of a costume's display. One puts the costume's picture over the
 * background and letter of its grade; the other lists the bonuses of its set and colours them by
 * how many pieces the player owns. Both are filled by Init and keep no reference to the spec row.
 */
#include "growth/skins/CostumeViews.h"

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(CostumeIcon)
COMPONENT(CostumeSetView)

namespace {
constexpr int kUniqueGrade = 7;
}

void CostumeIcon::Init(const SkinSpecData& spec) {
    imgIcon->sprite = GameResourceManager::GetSkinIcon(spec.id);
    imgBgGrade->sprite = GameResourceManager::GetSkinBgIcon(spec.grad);
    imgGradeLetter->sprite = GameResourceManager::GetGradeAlfabatIcon(spec.grad);
}

// A null costume, or one without a set, hides the node, and the early return keeps the code below
// from dereferencing null.
void CostumeSetView::Init(const SkinSpecData* specSkin) {
    node->SetActive(specSkin && SpecDataManager::HaveSkinSet(*specSkin));
    if (!node->ActiveSelf()) return;

    const auto set = specSkin->GetSetSpecList();
    // Bonuses light up by count, not by which pieces are owned: with 2 owned, the rows at index 0
    // and 1 are lit and the one at index 2 is not.
    const auto owned = size_t(Costumes::OwnedOfSet(specSkin->stat_3_set_id));
    const bool unique = specSkin->grad == kUniqueGrade;
    const std::string name = ToLocalizedString(Format("costume_set_name_{0}", specSkin->stat_3_set_id));
    setTitle->text =
        Format(ToLocalizedString("costume_set_cnt_title"),
               Format("<color={0}>{1}</color>", unique ? "#FFF3EB" : "#DA9A6B", name),
               Format("<color={0}>({1}/{2})</color>", owned > 0 ? "#FFD57E" : "#9c817d", owned, set.size()));
    uniqueFrame->SetActive(unique);

    for (size_t i = 0; i < bonuses.size(); i++) {
        // A row is hidden when the set has fewer pieces than there are rows, or when its piece
        // carries no bonus, written as an empty key or "0".
        bonuses[i]->SetActive(i < set.size() && !set[i]->stat_key_3.empty() && set[i]->stat_key_3 != "0");
        if (!bonuses[i]->ActiveSelf()) continue;
        bonusTitles.at(i)->text = Format(ToLocalizedString("costume_set_title"), i + 1);
        bonusTitles.at(i)->color = i < owned ? colorTitleOn : colorTitleOff;
        bonusTexts.at(i)->text = Costumes::EffectText(set[i]->stat_key_3, set[i]->stat_value_3);
        bonusTexts.at(i)->color = i < owned ? colorDescOn : colorDescOff;
    }
}
