/*
 * Carries out the growth of equipment: levels bought and reset, merging with chosen materials, and
 * merging in bulk. Questions about a future state are answered with detached copies, while changes
 * to real pieces end in `AnnounceGrowth`. `CanMerge` and `Merge` share `MayRise` and
 * `AreValidMaterials`, so the question and the act follow the same rules.
 */
#include "equipment/model/Forging.h"

#include <algorithm>
#include <set>

#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/SmithyRecords.h"
#include "rules/LikeUpgrade.h"
#include "rules/Price.h"

namespace Equipment {
namespace {

using Player = PlayerDataManager;

constexpr int kGradeA = 3, kGradeSS = 5;

// The hero's stats, the open windows and the smithy's red dots follow.
void AnnounceGrowth() {
    Player::GetEquipmentInventory().UpdateEquipments();
    Player::GetSmithyDataSet().CheckReleaseNoti();
}

Item Preview(const EquipmentItem& item, int grade, int star, int level) {
    const auto preview = std::make_shared<EquipmentItem>(item);
    preview->uid = 0;
    preview->Equipped = false;
    preview->listTranscendenceStat.clear();
    preview->grade = grade;
    preview->star = star;
    // Comes last because it also recomputes the stats, which depend on the grade and star written
    // directly above. With the lines cleared, no transcendence stats are included.
    preview->SetLevel(level);
    return preview;
}

bool IsOnlyWeaponOfAPreset(const EquipmentItem& item) {
    if (item.equipType != eEquipType::Weapon) return false;
    return std::ranges::any_of(Player::GetUIDEquippedPreset(item.uid), [](const Preset* preset) {
        // Entries 0 and 1 are the weapon slots; if either is empty, this weapon is the only one
        // the preset has.
        return preset->equippedItemUIDs[0] == 0 || preset->equippedItemUIDs[1] == 0;
    });
}

bool MayRise(const EquipmentItem& item) { return (item.IsGradeUp() || item.IsTranscendenceUp()) && !SSSInTheWay(item); }

bool AreValidMaterials(const Items& materials, const EquipmentItem& item) {
    const Items candidates = MaterialCandidates(item);
    const auto isCandidate = [&](const Item& material) { return std::ranges::count(candidates, material) > 0; };
    const size_t distinct = std::set(materials.begin(), materials.end()).size();
    // Distinct pieces are counted, so one piece listed twice cannot fill two places. The check for
    // empty matters when the item has no table row: 0 materials are needed then, and an empty list
    // would pass.
    return !materials.empty() && distinct == MaterialsNeeded(item) && std::ranges::all_of(materials, isCandidate);
}

// A red dot goes by series and grade: left lit, it might have no piece any more whose tap puts it out.
void PutOutRedDot(const Item& item) { GameHost::SetNotification(item->RedDotPath(), false); }

void Consume(const Item& material) {
    PutOutRedDot(material);
    // The presets let go of the piece while it still exists, so none is left naming a removed uid.
    Player::UnEquipFromAllPreset(material->uid);
    Player::GetEquipmentInventory().Remove(material);
}

void Raise(const Item& item) {
    // Must come before the growth: the path contains the grade, and afterwards it would name
    // another dot.
    PutOutRedDot(item);
    if (item->IsMaxGrade()) item->TranscendenceUp();
    else item->GradeUp();
    Player::AddEquipmentCollection(*item);
}

}  // namespace

Stat OwnStat(const EquipmentItem& item) { return item.equipmentStat - item.TranscendenceStat; }

// ---- Levels

bool LevelUp(EquipmentItem& item) {
    if (item.IsMaxLevel()) return Refuse(TextKey::kAlreadyAtHighestLevel);
    return Pay({CurrencyType::EQUIPMENT_STONE, item.LevelUpCost(), "popup_equipment", "equipment_level_up",
                TextKey::kNotEnoughForgeScrolls},
               [&] {
                   item.LevelUp();
                   AnnounceGrowth();
               });
}

bool IsFullyGrown(const EquipmentItem& item) {
    return item.IsMaxLevel() && item.IsMaxGrade() && item.IsMaxTranscendence();
}

Item AtNextLevel(const EquipmentItem& item) {
    // At the highest level the preview shows the present level again.
    return Preview(item, item.grade, item.star, item.IsMaxLevel() ? item.level : item.level + 1);
}

uint64_t ResetPrice() { return uint64_t(SpecDataManager::GetOptionValue("NEED_JEWEL_FOR_RESET_EQUIPMENT")); }

bool ResetLevel(EquipmentItem& item) {
    // Worked out before the reset, which would bring it to 0. A piece at level 1 is refused here,
    // before any gems are asked for.
    const uint64_t refund = item.GetUsedScroll();
    if (refund == 0) return Refuse("popup_eq_reset_fail");
    return Pay({CurrencyType::GEM, ResetPrice(), "popup_equipment", "reset_equipment_level"}, [&] {
        item.Reset();
        Player::AddEquipmentStone(refund, "popup_equipment_levelup", "equiupment_level_reset");
        AnnounceGrowth();
        Announce::Alert("popup_eq_reset_success");
    });
}

// ---- Merging

size_t MaterialsNeeded(const EquipmentItem& item) {
    if (!item.IsMaxGrade()) return kUpgradeMaterials;
    return item.Spec() ? size_t(item.Spec()->star_up_need_count) : 0;
}

Items MaterialCandidates(const EquipmentItem& item) {
    // The cap lets a grade 6 piece gain stars from grade 5 pieces; lower grades consume their own
    // grade.
    Items candidates = Owned(Filter::KindOf(item), std::min(item.grade, kGradeSS));
    std::erase_if(candidates, [&](const Item& other) {
        return other.get() == &item || other->Equipped || Player::IsEquippedItemInCurrentSlot(other->uid) ||
               IsOnlyWeaponOfAPreset(*other);
    });
    // Lowest levels first, so `ChooseMaterials` gives up the least grown pieces.
    std::ranges::stable_sort(candidates, {}, &EquipmentItem::level);
    return candidates;
}

Items ChooseMaterials(const EquipmentItem& item) {
    Items materials = MaterialCandidates(item);
    // May leave fewer than needed, which `AreValidMaterials` then turns down.
    materials.resize(std::min(materials.size(), MaterialsNeeded(item)));
    return materials;
}

bool AnyHasHigherLevel(const Items& materials, const EquipmentItem& item) {
    return std::ranges::any_of(materials, [&](const Item& material) { return material->level > item.level; });
}

Item SSSInTheWay(const EquipmentItem& item) {
    // Only the step from grade 5 to 6 can be blocked, by an owned grade 6 piece of the same
    // series.
    if (item.grade != kGradeSS) return nullptr;
    for (const Item& other : Owned(Filter::KindOf(item), EquipmentItem::MAX_GRADE))
        if (other->id == item.id) return other;
    return nullptr;
}

Item AfterMerge(const EquipmentItem& item) {
    if (!item.IsMaxGrade()) return Preview(item, item.grade + 1, 0, item.level);
    // The star is held at 4, so a fully starred piece previews as it is.
    return Preview(item, item.grade, std::min(item.star + 1, EquipmentItem::MAX_TRANSCENDENCE), item.level);
}

bool CanMerge(const EquipmentItem& item) { return MayRise(item) && AreValidMaterials(ChooseMaterials(item), item); }

bool Merge(const Item& item, const Items& materials) {
    if (!IsOwned(item) || !MayRise(*item)) return false;
    // Checked before anything is consumed, so a refusal costs no material.
    if (!AreValidMaterials(materials, *item)) return Refuse(TextKey::kFillEveryMaterialSlot);
    for (const Item& material : materials) Consume(material);
    Raise(item);
    AnnounceGrowth();
    return true;
}

Items AutoUpgrade(Filter filter) {
    const auto mayConsume = [](const Item& target, const Item& other) {
        // The class is compared here because a filter without a weapon class lets every class
        // through.
        return !other->Equipped && other->weaponClass == target->weaponClass;
    };
    LikeUpgrade<Item> run({.mayConsume = mayConsume, .raise = Raise, .consume = Consume, .listsOnce = true});
    for (int grade = 1; grade <= kGradeA; grade++) {
        // Read anew for each grade, so pieces raised from grade 1 to 2 are among the candidates of
        // the next round. The last round starts from grade 3; higher grades are left to `Merge`.
        Items candidates = Owned(filter, grade);
        std::ranges::stable_sort(candidates, std::greater(), &EquipmentItem::level);
        // Pieces already raised in this run move to the back, and both groups keep their order
        // from the highest level down.
        std::ranges::stable_partition(candidates, [&](const Item& item) { return !run.WasRaised(item); });
        run.Pass(std::move(candidates));
    }
    Player::CheckEquipmentValidation();
    if (run.Upgrades() > 0) AnnounceGrowth();
    else Announce::Alert("auto_eq_upgrade_target_not_exist");
    return run.Results();
}

}  // namespace Equipment
