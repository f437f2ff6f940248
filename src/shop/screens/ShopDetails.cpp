/*
 * Fills the panels about chances, cages and gear from the game's data. Wherever chances appear,
 * ChanceTable makes a line for each grade out of an Odds. The cage's panel also remembers the cell
 * it was opened for, and its button passes that cell to PopupShop::OnClickBuy, so a purchase from
 * here meets the same checks as a tap on the cell.
 */
#include "shop/screens/ShopDetails.h"

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/inventory/EquipmentWidgets.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/EquipmentSpecs.h"
#include "pets/model/PetSpecs.h"
#include "pets/model/PetTexts.h"
#include "rules/Rewards.h"
#include "shop/model/Odds.h"
#include "shop/model/Offers.h"
#include "shop/model/ShopSpecs.h"
#include "shop/screens/CellProduct.h"
#include "shop/screens/PopupShop.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/StatUISet.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(ChanceTable)
COMPONENT(PopupEqSummonInfo)
COMPONENT(CageDetailMini)
COMPONENT(ShopCageDetail)
COMPONENT(EquipmentDetail)

using Pictures = GameResourceManager;

// ---- Chances

void ChanceTable::Show(const Odds& odds) {
    BindCells(line, odds.grades, [&](Node& row, const Odds::Line& shown) {
        row.Find("gradeIcon")->Get<Image>()->sprite = Pictures::GetGradeIcon(shown.level);
        row.Find("chance")->Get<Text>()->text = shown.share;
        // The name and grade are captured by value, because the line passed in belongs to the odds
        // and may not outlive this call.
        Localize(row.Find("gradeName")->Get<Text>(), [name = odds.lineName, grade = shown.level] {
            return Format(ToLocalizedString(name), Pets::GradeLetters(grade));
        });
    });
}

void PopupEqSummonInfo::Shown() { Show(Odds::OfGear()); }

void CageDetailMini::Init(const CageSpecData& cage, int cnt) {
    chances->Show(Odds::OfCage(cage));
    // If the cage counts 10 pets, a cnt of 3 shows "x30".
    txtCnt->text = Format("x{0}", cnt * cage.GetRerwardCnt(true));
}

// ---- A cage

void ShopCageDetail::Created() {
    buyCage->onClick += [this] { OnClickBuy(); };
}

void ShopCageDetail::Init(CellProduct& cell) {
    const CageSpecData* cage =
        cell.Spec() ? SpecDataManager::GetCageSpec(Utils::GetCageID(cell.Spec()->item_1)) : nullptr;
    // A cell without a product, or whose item_1 leads to no cage, does not open the panel, and the
    // cell remembered before is kept.
    if (!cage) return;
    cellProd = &cell;
    offer->Init(cell.id);
    Describe(*cage);
    chances->Show(Odds::OfCage(*cage));
    // The same class serves templates with and without a PopInPanel; without one, the node is just
    // switched on.
    if (auto* panel = node->Get<PopInPanel>()) panel->Open();
    else node->SetActive(true);
}

// The count promises only what the cage gives: those of the shop are left out of the hero's bonus.
void ShopCageDetail::Describe(const CageSpecData& cage) {
    if (imgCage) imgCage->sprite = Pictures::GetBoxIcon(cage.resource_key);
    if (txtName) Localize(txtName.Get(), Format("pet_box_name_{0}", cage.id));
    if (txtDesc) Localize(txtDesc.Get(), Format("pet_box_desc_{0}", cage.id));
    imgIcon->sprite = Pictures::GetRegionIcon(cage.region);
    Localize(txtRegion, [region = cage.region] { return Pets::RegionName(region); });

    txtCnt->text = Pets::PetCountText(cage);
    txtGrade->text = Pets::GradeRange(cage);
}

void ShopCageDetail::OnClickBuy() {
    // The remembered cell is used, not offer, so that its own OnStartBuy and OnEndBuy run. If
    // there is no such cell, the tap does nothing.
    if (cellProd) PopupShop::OnClickBuy(*cellProd.Get());
}

// ---- A piece of gear

void EquipmentDetail::Init(int eqId) {
    if (const auto* row = SpecDataManager::GetEquipmentSpecData(eqId)) Init(*row, Offers::kPickedGrade);
}

void EquipmentDetail::Init(const EquipmentSpecData& spec, int grade) {
    // The item is made just to be shown: it supplies the name and stats, and nothing here adds it
    // to what the player owns.
    const auto item = std::make_shared<EquipmentItem>(spec.group, grade, 0);
    imgEqIcon->sprite = Pictures::GetEquipmentIcon(spec.group, grade);
    ShowItemName(*txtName, item);
    statUISet->BindedData = item->equipmentStat;
    statUISet->UpdateView();
    // The template must have a PopInPanel on this node, as there is no other way to show it here.
    node->Get<PopInPanel>()->Open();
}
