#include "equipment/forge/PopupEquipmentGradeUp.h"

#include <algorithm>

#include "data/Localize.h"
#include "engine/canvas/IgnorePresses.h"
#include "engine/scene/Template.h"
#include "equipment/inventory/EquipmentWidgets.h"
#include "equipment/model/Forging.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/CommonButton.h"
#include "ui/widgets/CurrencyBox.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/StatUISet.h"
#include "ui/windows/PopupAsk.h"

COMPONENT(PopupEquipmentGradeUp)

using Equipment::Item;
using Equipment::Items;

namespace {

constexpr double kEffectSeconds = 0.725;
constexpr const char* kEffectId = "equipment_merge";

std::string GradeName(const EquipmentItem& item) { return ToLocalizedString(Format("grade_{0}", item.grade)); }

}  // namespace

void PopupEquipmentGradeUp::Created() {
    mergeButton->onClick += [this] { OnClickMerge(); };
}

bool PopupEquipmentGradeUp::MayClose() const { return !Locked; }

void PopupEquipmentGradeUp::OnClosed() {
    Tweens::Kill(kEffectId);
    SetLocked(false);
    EquipmentGrowthWindow::OnClosed();
}

void PopupEquipmentGradeUp::SetLocked(bool locked) {
    Locked = locked;
    closeByBackBlock = !locked;
}

// ---- Showing

void PopupEquipmentGradeUp::UpdateView() {
    const EquipmentItem& item = *SelectedItem;
    const Item result = Equipment::AfterMerge(item);
    title->text = ToLocalizedString(item.IsMaxGrade() ? "ui_eq_star_up" : "ui_eq_grade_up");
    mergeButton->text = ToLocalizedString(item.IsMaxGrade() ? "ui_eq_add_star" : "ui_eq_grade_up");
    ShowItemName(*itemName, SelectedItem);
    selectedEquipmentSlot->SetItem(SelectedItem);
    expectedResultSlot->SetItem(result);
    currentGrade->text = GradeName(item);
    nextGrade->text = GradeName(*result);
    currentMaxLevel->text = NumberText(item.MaxLevel());
    nextMaxLevel->text = NumberText(result->MaxLevel());
    ShowGain(*equipmentStatUISet, *result);
    ShowMaterials();
    sssCaution->Close();
}

void PopupEquipmentGradeUp::ShowMaterials() {
    const EquipmentItem& item = *SelectedItem;
    const size_t owned = Equipment::MaterialCandidates(item).size(), needed = Equipment::MaterialsNeeded(item);
    const std::string label = ToLocalizedString(item.IsMaxGrade() ? "SS_need_count" : "eq_grade_up_materials");
    materialCountText->text = Format("{0} ({1}/{2})", label, owned, needed);
    materialCountText->color = CostColor(owned >= needed);
    materialHint->text = ToLocalizedString(owned >= needed     ? "ui_eq_materials_used"
                                           : item.IsMaxGrade() ? "ui_eq_materials_star"
                                                               : "ui_eq_materials_grade");
    mergeButton->SetState(owned >= needed ? CommonButton::State::Enabled : CommonButton::State::Disabled);

    materials = Equipment::ChooseMaterials(item);
    for (size_t i = 0; EquipmentItemSlot * slot : materialSlots) {
        slot->node->SetActive(true);
        slot->node->scale = {1, 1, 1};
        slot->SetItem(i < materials.size() ? materials[i++] : nullptr);
    }
    if (item.IsMaxGrade()) ShowMaterialStacks();
}

// A stack for each series; without any, one empty slot.
void PopupEquipmentGradeUp::ShowMaterialStacks() {
    Items rest = materials;
    for (EquipmentItemSlot* slot : materialSlots) {
        slot->node->SetActive(!rest.empty() || slot == materialSlots.front());
        const int series = rest.empty() ? 0 : rest.front()->id;
        const auto others = std::ranges::stable_partition(rest, [&](const Item& item) { return item->id == series; });
        slot->SetItems({rest.begin(), others.begin()});
        rest.erase(rest.begin(), others.begin());
    }
}

// ---- Merging

void PopupEquipmentGradeUp::OnClickMerge() {
    if (Locked) return;
    if (const Item rival = Equipment::SSSInTheWay(*SelectedItem)) return sssCaution->Open(rival);
    if (Equipment::AnyHasHigherLevel(materials, *SelectedItem)) AskBeforeMerge();
    else Merge();
}

void PopupEquipmentGradeUp::AskBeforeMerge() {
    PopupAsk& ask = PopupAsk::Get();
    const auto agree = [this, &ask] {
        Merge();
        ask.Close();
    };
    ask.SetTitle(ToLocalizedString(TextKey::kUseForgedGear))
        .SetCotentText(ToLocalizedString(TextKey::kMaterialIsForged))
        .SetOnEventOK(agree, ToLocalizedString("ui_btn_yes"))
        .SetOnEventNO([&ask] { ask.Close(); }, ToLocalizedString("ui_btn_no"));
    PopupManager::Open(PopupType::Ask);
}

void PopupEquipmentGradeUp::Merge() {
    if (PaidAction(this, "sfx_item_gradeup", [this] { return Equipment::Merge(SelectedItem, materials); })) PlayMerge();
}

void PopupEquipmentGradeUp::PlayMerge() {
    SetLocked(true);
    PlayEffect();
    Pulse(expectedResultSlot->node, 1.3, 0.12, 0.4);
    for (EquipmentItemSlot* slot : materialSlots) ScaleTo(slot->node, 0, 0.25).Curve(Ease::InBack).Id(kEffectId);
    After(kEffectSeconds, [this] { EndMerge(); }).Id(kEffectId).For(this);
}

void PopupEquipmentGradeUp::EndMerge() {
    SetLocked(false);
    if (!SelectedItem->IsMaxGrade() || !SelectedItem->IsMaxTranscendence()) return UpdateView();
    Close();
    Input::IgnorePresses();  // "Upgrade all" lies below
}
