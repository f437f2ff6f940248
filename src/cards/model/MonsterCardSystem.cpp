/*
 * Builds the hero's stat block from the monster cards of the current preset and counts the
 * synergies that these cards bring. UpdateValue drives it: it starts from the cards' own stats,
 * adds shares for a relic, the card sets and the areas, then runs the base class's update and the
 * notices. Synergy counts are kept for each preset in the system itself, and the area bonuses read
 * them back through the static getters, so counting has to come before those bonuses. Recompute is
 * the way in for other code and does nothing while there is no hero.
 */
#include "cards/model/MonsterCardSystem.h"

#include "cards/model/CardOptions.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/Bonus.h"
#include "rules/HeroStatSystem.h"
#include "rules/Relic.h"

namespace {

using Player = PlayerDataManager;
using SetBuff = eMonsterCardSetBuff;

constexpr int kGradeS = 4, kGradeSS = 5, kLegendaryCostume = 5;

struct WeaponPair {
    SetBuff buff;
    eWeaponClass first, second;
};
constexpr WeaponPair kWeaponPairs[] = {
    {SetBuff::weapon_synergy_sword_staff_dmg_up, eWeaponClass::Greatsword, eWeaponClass::Staff},
    {SetBuff::weapon_synergy_sword_bow_dmg_up, eWeaponClass::Greatsword, eWeaponClass::Bow},
    {SetBuff::weapon_synergy_sword_dagger_dmg_up, eWeaponClass::Greatsword, eWeaponClass::Dagger},
    {SetBuff::weapon_synergy_bow_dagger_dmg_up, eWeaponClass::Bow, eWeaponClass::Dagger},
    {SetBuff::weapon_synergy_bow_staff_dmg_up, eWeaponClass::Bow, eWeaponClass::Staff},
    {SetBuff::weapon_synergy_dagger_staff_dmg_up, eWeaponClass::Dagger, eWeaponClass::Staff},
};

// Of cards, pets or gear; empty places do not count.
template <class Pieces>
float CountFrom(int grade, const Pieces& pieces) {
    // A float, because the callers multiply it by a share. With grade 4, pieces of grades 3, 4 and
    // 5 and an empty place give 2.
    return float(std::ranges::count_if(pieces, [&](const auto& piece) { return piece && piece->grade >= grade; }));
}

bool Carries(eWeaponClass weaponClass) {
    return std::ranges::any_of(std::array{Player::Weapon1(), Player::Weapon2()},
                               [&](const auto& weapon) { return weapon && weapon->weaponClass == weaponClass; });
}

float FineGearWorn() {
    float pieces = 0;
    for (const auto& [type, worn] : Player::GetEquipmentInventory().equippedItems) pieces += CountFrom(kGradeSS, worn);
    return pieces;
}

float LegendaryCostumes() {
    return float(std::ranges::count_if(Player::GetSkinDataSet()._skinDataList, [](int id) {
        const SkinSpecData* costume = SpecDataManager::GetSkinSpecData(id);
        return costume && costume->grad == kLegendaryCostume;
    }));
}

}  // namespace

void MonsterCardSystem::InitializeSystem() {
    for (const MonsterCardPack& pack : CardOptions::Packs()) CardOptions::PackProbs(pack.probability);
    CardOptions::MilageRewards();
    CardOptions::PointRewardInfos();
}

MonsterCardSystem* MonsterCardSystem::Current() {
    HeroStatSystem* stats = HeroStatSystem::Instance.Get();
    return stats ? &stats->monsterCardSystem : nullptr;
}

void MonsterCardSystem::Recompute() {
    if (MonsterCardSystem* system = Current()) system->UpdateValue();
}

// ---- Stats

void MonsterCardSystem::UpdateValue() {
    const int presetId = Player::GetCurrentMonsterCardPresetId();
    // This assignment drops the last result and the steps below add to it, so it comes first;
    // otherwise bonuses would pile up with each pass.
    value = GetMonsterCardStatByPreset(presetId);
    UpdateRelicStats();
    UpdateCardSetStats();
    UpdateSynergies(presetId);
    UpdateAreaSynergies();
    StatSystem::UpdateValue();
    ReinforceStatSystem::OnUpdateEquipInfo();
    OnUpdateCardSkills();
}

Stat MonsterCardSystem::GetMonsterCardStatByPreset(int presetId) {
    Stat total = Stat::zero;
    // A leader card passes false unless it sits in the leader slot of this very preset; other
    // cards pass true wherever they sit.
    for (const auto& card : Player::GetEquippedMonsterCardDatas(presetId))
        total += card->StatOfLines(!card->IsLeaderCard() || card->IsEquippedInLeaderCardSlot(presetId));
    return total;
}

void MonsterCardSystem::UpdateRelicStats() {
    value.attack_damage_per +=
        Bonus::Of(Relic::AttackPerTopCard).Share() * CountFrom(kGradeS, Player::GetCurrentEquippedMonsterCardDatas());
}

void MonsterCardSystem::UpdateCardSetStats() {
    if (const Bonus perPet = Bonus::CardSet(SetBuff::pet_sss_amount_dmg_up)) {
        // value2 caps the pets that count: at a cap of 5, seven pets of the top grade add five
        // shares.
        const float pets = std::min(CountFrom(Pet::MAX_GRADE, Player::GetAllPets()), perPet.value2);
        if (pets > 0) value.attack_damage_per += perPet.Share() * pets;
    }
    // It does not matter which hand holds which weapon. Two weapons have at most two classes, so
    // at most one pair matches.
    for (const auto& [buff, first, second] : kWeaponPairs)
        if (Carries(first) && Carries(second)) value.attack_damage_per += Bonus::CardSet(buff).Share();
}

void MonsterCardSystem::UpdateAreaSynergies() {
    if (const Bonus perPet = Bonus::CardArea(eSynergy::area_4))
        value.attack_damage_per += perPet.Share() * CountFrom(kGradeSS, Player::GetCurrentEquippedPetDatas());
    if (const Bonus perPiece = Bonus::CardArea(eSynergy::area_5))
        value.attack_damage_per += perPiece.Share() * FineGearWorn();
    if (const Bonus perCostume = Bonus::CardArea(eSynergy::area_6))
        value.attack_damage_per += perCostume.Share() * LegendaryCostumes();
}

// ---- Synergies

void MonsterCardSystem::UpdateSynergies(int presetId) {
    // Leaves before the counts are cleared, so those set by hand survive each recompute.
    if (UsingCheat) return;
    SynergyDic& counts = GetSynergyDic(presetId);
    const bool first = counts.empty();
    // Entries are zeroed, not erased, so a synergy whose cards are gone stays with Count 0. One
    // that goes from 2 to 3 ends with LastCount 2 and Count 3, which shows as a rise.
    for (auto& [id, synergy] : counts) synergy.LastCount = std::exchange(synergy.Count, 0);
    const auto add = [&](int id, int count) { counts.try_emplace(id, Synergy{id}).first->second.Count += count; };

    for (const auto& card : Player::GetEquippedMonsterCardDatas(presetId))
        for (const Synergy& synergy : card->Synergies()) add(synergy.Id, 1);
    const Stat stat = GetMonsterCardStatByPreset(presetId);
    int area = int(eSynergy::area_2);
    // The order must follow the enum from area_2 on, because area goes up by one each time. Two
    // cards of an area and a bonus of 1 make a count of 3; a bonus of 0 still creates the entry.
    for (const int bonus : {stat.bonus_synergy_area_2, stat.bonus_synergy_area_3, stat.bonus_synergy_area_4,
                            stat.bonus_synergy_area_5, stat.bonus_synergy_area_6, stat.bonus_synergy_area_7})
        add(area++, bonus);
    if (!first) return;
    for (auto& [id, synergy] : counts) synergy.LastCount = synergy.Count;  // nothing has risen yet
}

int MonsterCardSystem::GetSynergyCount(eSynergy synergy) {
    if (!PlayerDataManager::playerData) return 0;
    return GetMonsterCardSynergyCount(int(synergy), Player::GetCurrentMonsterCardPresetId());
}

int MonsterCardSystem::GetMonsterCardSynergyCount(int synergyId, int presetId) {
    MonsterCardSystem* system = Current();
    // The lookup creates an empty map for a preset not counted yet. UpdateSynergies still takes
    // that map for a first count, so asking early does no harm to LastCount.
    return system ? ValueOr(system->GetSynergyDic(presetId), synergyId).Count : 0;
}
