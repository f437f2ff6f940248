/*
 * Builds the smithy's ladder for one kind of equipment and releases its steps for forge scrolls.
 * SmithyLadder gathers the pieces that count, their summed level and the kind's steps; Releasable
 * reads these to find a step, and ReleaseStat pays for it and writes it into the player's record.
 * The ladder holds copies of the steps, so it goes stale once the record changes. The
 * notifications ask the same ladder.
 */
#include "equipment/model/Smithy.h"

#include <algorithm>

#include "core/Lists.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "rules/HeroStatSystem.h"
#include "rules/Price.h"

namespace Equipment {

SmithyLadder::SmithyLadder(const SmithyDataSet& smithy, Filter kind) : pieces(Owned(kind, EquipmentItem::MAX_GRADE)) {
    owned = pieces.size();
    if (owned > kPiecesNeeded) {
        // Highest levels first, then cut to three: levels 40, 30, 20 and 10 give a sum of 90. The
        // later sort by id only sets the order of the pieces.
        std::ranges::stable_sort(pieces, std::greater(), &EquipmentItem::level);
        pieces.resize(kPiecesNeeded);
    }
    std::ranges::stable_sort(pieces, {}, &EquipmentItem::id);
    if (pieces.size() == kPiecesNeeded)
        for (const Item& piece : pieces) sumLevel += piece->level;

    for (const SmithyData& step : smithy.smithyDataList) {
        // Steps without a table row are dropped here, which lets Releasable use SpecData() without
        // a null check.
        const SmithySpecData* row = step.SpecData();
        if (row && row->eq_type == int(kind.type) && row->eq_class == int(kind.weaponClass)) steps.push_back(step);
    }
    std::ranges::sort(steps, {}, &SmithyData::id);
}

const SmithySpecData* SmithyLadder::Releasable() const {
    if (pieces.size() != kPiecesNeeded) return nullptr;
    // An unreached step does not end the search, so a later one that asks for a lower sum can
    // still be found.
    for (const SmithyData& step : steps)
        if (!step.isOpen && step.SpecData()->level <= sumLevel) return step.SpecData();
    return nullptr;
}

// A kind without steps counts as complete, since all_of holds for an empty list.
bool SmithyLadder::IsComplete() const { return std::ranges::all_of(steps, &SmithyData::isOpen); }

int ReleaseStat(Filter kind) {
    SmithyDataSet& smithy = PlayerDataManager::GetSmithyDataSet();
    const SmithyLadder ladder(smithy, kind);
    const SmithySpecData* step = ladder.Releasable();
    if (!step) {
        const bool lacksPieces = ladder.pieces.size() < SmithyLadder::kPiecesNeeded;
        Announce::Alert(lacksPieces ? "not_enough_sss_equipment" : "not_enough_sum_level");
        return 0;
    }

    const auto release = [&] {
        // The flag has to be set in the record itself, as the ladder's steps are copies.
        // UpdateStat must follow it, so that the hero's stats are computed from the new sum.
        FindBy(smithy.smithyDataList, &SmithyData::id, step->id)->isOpen = true;
        smithy.UpdateStat();
        if (HeroStatSystem::Instance) HeroStatSystem::Instance->UpdateEquipmentStatSystem();
        smithy.CheckReleaseNoti();
    };
    const Price price{CurrencyType::EQUIPMENT_STONE, step->need_scroll, "popup_equipment", "equipment_smithy_release",
                      TextKey::kNotEnoughForgeScrolls};
    // A free step is released directly, without going through Pay.
    if (price.amount == 0) release();
    else if (!Pay(price, release)) return 0;
    return step->id;
}

}  // namespace Equipment

bool SmithyDataSet::HasReleasemithyStat(eEquipType equipType, eWeaponClass weaponClass) const {
    return Equipment::SmithyLadder(*this, {equipType, weaponClass}).Releasable() != nullptr;
}

void SmithyDataSet::CheckReleaseNoti() const {
    const auto check = [&](eEquipType type, eWeaponClass weaponClass) {
        GameHost::SetNotification("hero/smithy/" + EquipmentKindPath(type, weaponClass),
                                  HasReleasemithyStat(type, weaponClass));
    };
    using Class = eWeaponClass;
    using enum eEquipType;
    // Weapons have a ladder for each class, while the other types are looked up with Class::None,
    // which must match eq_class in the table.
    for (const Class weaponClass : {Class::Bow, Class::Dagger, Class::Greatsword, Class::Staff})
        check(Weapon, weaponClass);
    for (const eEquipType type : {Helmet, Armor, Shoes, Neckless, Rings}) check(type, Class::None);
}
