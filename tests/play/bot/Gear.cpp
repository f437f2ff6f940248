// Equipment. What is worn rises first, since it keeps its levels; it gives way only to a piece of a higher grade.
#include "Cheapest.h"
#include "Chores.h"
#include "Guide.h"
#include "data/player/PlayerDataManager.h"
#include "equipment/model/Forging.h"
#include "equipment/model/Transcendence.h"
#include "equipment/model/Wearing.h"

using namespace Equipment;

namespace {

struct Place {
    Filter kind;
    int weaponSlot = 0;
    // Prices are divided by it before they are compared: at worth 4 a level for 400 weighs 100, as
    // much as a level for 100 at worth 1.
    double worth = 1;  // of a level there

    Item Worn() const { return WornAt(kind.type, weaponSlot); }
};

// The guide hands out a weapon for the second hand and asks for its use, so that hand is the guide's until the first
// rebirth.
eWeaponClass SecondWeapon(const Habits& habits) {
    if (PlayerDataManager::GetReturnCnt() > 0) return habits.secondWeapon;
    // Before the first rebirth the class in the second hand stands, whatever the habits say. An
    // empty hand counts as Bow.
    const Item worn = WornAt(eEquipType::Weapon, 1);
    return worn ? worn->weaponClass : eWeaponClass::Bow;
}

std::vector<Place> PlacesOf(const Habits& habits) {
    using enum eEquipType;
    const Item first = WornAt(Weapon, 0);
    // Until the first rebirth the first hand also keeps the class it wears. With nothing worn, or
    // after a rebirth, it is the greatsword's.
    const bool guided = first && PlayerDataManager::GetReturnCnt() == 0;
    std::vector<Place> places = {{{Weapon, guided ? first->weaponClass : eWeaponClass::Greatsword}, 0, 4},
                                 {{Weapon, SecondWeapon(habits)}, 1, 4}};
    if (habits.armour)
        places.insert(places.end(), {{{Rings}}, {{Neckless}}, {{Armor}, 0, 2}, {{Helmet}, 0, 2}, {{Shoes}}});
    return places;
}

// The order matters: an empty item drops out before it is dereferenced, and materials are chosen
// only for a piece that can merge.
bool TryMerge(const Item& piece) { return piece && CanMerge(*piece) && Merge(piece, ChooseMaterials(*piece)); }

void MergeSpares(const Place& place) {
    constexpr int kGradeS = 4;
    // The worn piece is held from the start and merged both before and after the spares, since
    // merging those changes what is there to feed it.
    const Item worn = place.Worn();
    while (TryMerge(worn)) {
    }
    // From the lowest grade up to kGradeS. The stock is read anew on each turn, because a merge
    // changes it; with three or fewer of a grade left, that grade is done.
    for (int grade = 1; grade <= kGradeS; grade++)
        for (Items spares; (spares = Owned(place.kind, grade)).size() > 3 && TryMerge(spares.front());) {
        }
    while (TryMerge(worn)) {
    }
}

void TakeScrollsBack(EquipmentItem& piece) {
    constexpr uint64_t kScrollsForAGem = 2;
    // A reset must bring back more than two scrolls for each gem: at a price of 50, a piece with
    // 100 scrolls is left alone and one with 101 is reset.
    if (piece.GetUsedScroll() > kScrollsForAGem * ResetPrice()) ResetLevel(piece);
}

void WearTheBest(const Place& place) {
    const Items pieces = Arranged(place.kind, false);
    const Item worn = place.Worn();
    // The front piece stands for the best. A worn piece of the same or a higher grade stays, but
    // only if it passes the filter: one of another class gives way whatever its grade.
    if (pieces.empty() || (worn && place.kind.Passes(*worn) && worn->grade >= pieces.front()->grade)) return;
    // A piece with levels is not taken off until there are gems for its reset, or its scrolls
    // would stay in it.
    if (worn && worn->level > 1 && Chores::Balance(CurrencyType::GEM) < ResetPrice()) return;
    if (Wear(pieces.front(), place.weaponSlot) && worn) TakeScrollsBack(*worn);
}

void FillEmptyLines(EquipmentItem& piece) {
    const auto isEmpty = [&](size_t line) { return !RowOfLine(piece, line); };
    // Only a piece with an empty line is rolled, so one whose lines are all filled keeps them.
    if (piece.IsMaxGrade() && std::ranges::any_of(LinesToRoll(piece), isEmpty) &&
        Chores::Balance(CurrencyType::TRANSCENDENCE_DICE) >= RollCost(piece))
        ChangeStat(piece);
}

void RaiseLevels(const std::vector<Place>& places) {
    const auto weighedPrice = [](const Place& place) {
        const Item piece = place.Worn();
        // An empty place and a piece at its highest level are both marked as not wanted. The
        // purchase below dereferences Worn() without a test and relies on that mark.
        return piece && !piece->IsMaxLevel() ? double(piece->LevelUpCost()) / place.worth : kNotWanted;
    };
    BuyCheapestFirst(places, weighedPrice, [](const Place& place) {
        return Chores::Balance(CurrencyType::EQUIPMENT_STONE) >= place.Worn()->LevelUpCost() && LevelUp(*place.Worn());
    });
}

}  // namespace

void Chores::TendGear(const Habits& habits) {
    constexpr size_t kFullBag = 300;
    // Nothing is merged or worn while the guide waits for a piece to be put on; that step is left
    // to its route.
    if (Guide::AsksFor(Objective::equip_equipment)) return;
    const std::vector<Place> places = PlacesOf(habits);
    // Merging comes first, so that its results can be worn. Levels wait until every place has its
    // final piece, so that no stones go into one about to be replaced.
    for (const Place& place : places) {
        MergeSpares(place);
        WearTheBest(place);
        if (const Item worn = place.Worn()) FillEmptyLines(*worn);
    }
    // Type 0 is passed over, and End is not a type itself.
    if (PlayerDataManager::GetEquipmentInventory().itemList.size() > kFullBag)
        for (int type = 1; type < int(eEquipType::End); type++) AutoUpgrade({eEquipType(type)});
    RaiseLevels(places);
}
