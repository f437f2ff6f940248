/*
 * Keeps the hero's stat sums in step with the systems that feed them. Feature notices make the
 * affected sources compute again, and once the game is initialized a source's own notice asks for
 * a refresh of the power. Those notices do not sum the fighting stat: UpdateCachedValue does so
 * when a dirty flag or the advertisement-free state has changed, or when forced. The previews and
 * the power are summed afresh on each call, by the columns of the `sources` table.
 */
#include "rules/HeroStatSystem.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/Truncate.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Tween.h"

namespace {

constexpr Stat kBaseStat{.attack_damage = 50,
                         .attack_speed = 30,
                         .hp = 1000,
                         .hp_recover_rate = 5,
                         .critical_rate = 1,
                         .critical_power = 125,
                         .move_speed = 5};

using Systems = std::initializer_list<StatSystem*>;

const EquipmentInventory::Slots& WornItems() { return PlayerDataManager::GetEquipmentInventory().equippedItems; }

// The relics, the costumes and the training scale what they add by these parts of the final stat. When one changes,
// they compute again at once, so that the stat never depends on the order of events or on a restart.
std::array<float, 5> FactorsOfSources(const Stat& s) {
    return {s.relic_attack_damage_per_multiplier, s.skin_cnt_damage_per, s.training_damage_per, s.training_hp_per,
            s.training_hp_spd_per};
}

// Hp grows in proportion to defense and recovery: a scaled defense of 2,250 doubles it, and so
// does a scaled recovery of 100,000.
float Defensive(const Stat& s) {
    return float(s.hp) * (1 + s.hp_per) * ((1 + s.defense_per) * float(s.defense) + 2250) / 2250 *
           (s.hp_recover_rate * (1 + s.hp_recover_rate_per) + 100'000) / 100'000;
}

// The rate and power of criticals are percent points, and the power comes on top of the full hit.
// Attack 50, rate 1 and power 125 give 0.99 * 50 + 0.01 * 50 * 2.25 = 50.625.
float Offensive(const Stat& s) {
    const float attack = float(s.attack_damage), chance = s.critical_rate * 0.01f;
    const float expected = (1 - chance) * attack + chance * attack * (1 + s.critical_power * 0.01f);
    return (1 + s.attack_damage_per) * expected * (s.attack_speed + 300) / 300 * (s.skill_cooltime_reduce + 75) / 75 *
           (1 + s.skill_damage * 0.01f);
}

}  // namespace

HeroStatSystem::HeroStatSystem() {
    Instance = this;
    value = kBaseStat;
    FollowFeatures();
    WhenInitialized(this, [this] { FollowSources(); });
}

void HeroStatSystem::FollowFeatures() {
    const auto follow = [](Notice<>& notice, Systems followers) {
        // The inner lambda copies the pointer, because the list behind `followers` does not
        // outlive the call to `follow`.
        for (StatSystem* source : followers) notice.Add(source, [source] { source->UpdateValue(); });
    };
    follow(RelicStatSystem::OnUpdateEquipInfo,
           {&relicStatSystem, &monsterCardSystem, &equipmentStatSystem, &petStatSystem, &skinStatSystem});
    follow(SkinStatSystem::OnUpdateCostumeStats, {&skinStatSystem, &monsterCardSystem});
    follow(ReinforceStatSystem::OnUpdateEquipInfo, {&reinforceStatSystem});
    follow(MasteryStatSystem::OnUpdateEquipInfo, {&masteryStatSystem});
    follow(DungeonStatSystem::OnUpdateDungeonStats, {&dungeonStatSystem});
    follow(BuffStatSystem::OnUpdateBuffStats, {&buffStatSystem});
    follow(WeaponProficiency::OnUpdateEquipInfo, {&weaponProficiencyStatSystem, &relicStatSystem});
    follow(VipStatSystem::OnUpdateVipStats, {&vipStatSystem});
    follow(PetStatSystem::OnUpdatePetStats, {&petStatSystem, &monsterCardSystem});
    follow(PaidStatSystem::OnUpdatePaidStats, {&paidStatSystem});
    follow(CloverStatSystem::OnUpdateCloverStats, {&cloverStatSystem});
    follow(TitleStatSystem::OnUpdateTitleStats, {&titleStatSystem});
    EquipmentInventory::OnUpdateEquipInfo.Add(this, [this](const EquipmentInventory::Slots& slots) {
        equipmentStatSystem.UpdateValue(slots);
        equipmentBuffSystem.UpdateValue(slots);
        // Until then only the two equipment sources follow the slots; UpdateSystem computes the
        // cards after loading.
        if (!GameHost::Initialized) return;
        monsterCardSystem.UpdateValue();  // sets and synergies count weapons and fine gear
        UpdatePowerUI();                  // the power also counts the weapon that is not in hand
    });
}

void HeroStatSystem::FollowSources() {
    for (const Source& source : sources) source.system->OnUpdateValue.Add(this, [this] { UpdatePowerUI(); });
}

void HeroStatSystem::UpdateSystem() {
    for (const Source& source : sources)
        if (source.loads) source.system->UpdateValue();
}

void HeroStatSystem::UpdateCachedValue(bool isForceUpdate) {
    const bool isFreeAds = PlayerDataManager::GetPlayerData().IsFreeAds();
    // Pets are no part of the fighting stat, so their flag alone brings no new sum.
    const bool changed = isFreeAds != cachedFreeAds || std::ranges::any_of(sources, [](const Source& source) {
                             return source.inFight && source.system->DirtyFlag;
                         });
    if (!changed && !isForceUpdate) return;
    const Stat before = std::exchange(CachedValue, Value());
    // The new sum is already in CachedValue here, so that the three sources can read the changed
    // factors from it. What they then add needs a second sum; there is no third round.
    if (FactorsOfSources(before) != FactorsOfSources(CachedValue)) {
        for (StatSystem* source : Systems{&relicStatSystem, &skinStatSystem, &reinforceStatSystem})
            source->UpdateValue();
        CachedValue = Value();
    }
    cachedFreeAds = isFreeAds;
    if (isFreeAds && CachedValue.ad_remove == 0) CachedValue.ad_remove = 1;
    // This comes last, so that a flag raised by the recomputation above does not bring another
    // sum.
    for (const Source& source : sources) source.system->DirtyFlag = false;
}

void HeroStatSystem::UpdatePowerUI() {
    static constexpr const char* kRefreshId = "update_power_ui";
    // A call on its own refreshes at once. One that follows the previous call by less than a frame
    // replaces the waiting refresh: five calls in one frame give one refresh now and one a frame
    // later.
    const bool sameFrame = Clock::game - std::exchange(lastUpdated, Clock::game) < Clock::gameFrame;
    if (!sameFrame) return OnUpdatePowerUI();
    Tweens::Kill(kRefreshId);
    After(Clock::gameFrame, [] { OnUpdatePowerUI(); }).Id(kRefreshId).Real();
}

Stat HeroStatSystem::Sum(bool Source::*counts, const Stat& equipment, const Stat& relics) const {
    Stat sum = value;
    for (const Source& source : sources) {
        if (!(source.*counts)) continue;
        // The caller's two stats stand in for the stored ones, so that asking about another weapon
        // changes no source.
        if (source.system == &equipmentStatSystem) sum += equipment;
        else if (source.system == &relicStatSystem) sum += relics;
        else sum += source.system->value;
    }
    return sum;
}

Stat HeroStatSystem::Value() const {
    return Sum(&Source::inFight, equipmentStatSystem.value, relicStatSystem.value) + DebugStat;
}

// Only equipment and relics are computed for the slot; the other sources count with the values
// they hold now.
Stat HeroStatSystem::ValueWith(int weaponIndex) const {
    return Sum(&Source::inFight, equipmentStatSystem.GetValue(weaponIndex, WornItems()),
               relicStatSystem.GetValue(weaponIndex)) +
           DebugStat;
}

Stat HeroStatSystem::IndependentStat() const {
    return Sum(&Source::inReports, equipmentStatSystem.value, relicStatSystem.value);
}

Stat HeroStatSystem::GetStatPreview(int weaponIndex) const {
    return Sum(&Source::inPreview, equipmentStatSystem.GetValue(weaponIndex, WornItems()),
               relicStatSystem.GetValue(weaponIndex));
}

Stat HeroStatSystem::HeroForceValue() const {
    return Sum(&Source::inPower, equipmentStatSystem.GetTotalValue(WornItems()),
               relicStatSystem.GetValue(selectedWeaponIndex));
}

int64_t HeroStatSystem::GetHeroForce() const {
    const Stat stat = HeroForceValue();
    // For the base stat with all other fields 0, the defensive part 1,000.05 / 10 is cut to 100
    // and the offensive 55.69 to 55; 3.5 * 155 = 542.5 then gives 542.
    return LastHeroForce = Truncate<int64_t>(3.5f * (std::trunc(Defensive(stat) / 10) + std::trunc(Offensive(stat))));
}
