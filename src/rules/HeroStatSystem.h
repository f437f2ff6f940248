// Sums the hero's base stat and all stat sources: into the cached stat with which the hero fights, and into the
// figures that screens show. The host of the game makes one and keeps it.
#pragma once

#include <array>
#include <cstdint>

#include "cards/model/MonsterCardSystem.h"
#include "equipment/model/EquipmentBuffSystem.h"
#include "equipment/model/EquipmentStatSystem.h"
#include "growth/model/CloverStatSystem.h"
#include "growth/model/MasteryStatSystem.h"
#include "growth/model/ReinforceStatSystem.h"
#include "growth/model/RelicStatSystem.h"
#include "growth/model/SkinStatSystem.h"
#include "growth/model/TitleStatSystem.h"
#include "pets/model/PetStatSystem.h"
#include "rules/BuffStatSystem.h"
#include "rules/DungeonStatSystem.h"
#include "rules/PaidStatSystem.h"
#include "shop/model/VipStatSystem.h"
#include "skills/model/WeaponProficiencyStatSystem.h"

class HeroStatSystem : public StatSystem {
public:
    inline static Ref<HeroStatSystem> Instance;  // empty while there is no game
    inline static Notice<> OnUpdatePowerUI;      // whatever shows the power or the stats should look again
    inline static int64_t LastHeroForce = 0;

    HeroStatSystem();  // its own `value` is the base stat

    // ---- Keeping up to date
    void UpdateSystem();                         // after loading: all sources that do not follow the battle
    void UpdateCachedValue(bool isForceUpdate);  // unforced: only when a source has changed
    void UpdateEquipmentStatSystem() { equipmentStatSystem.UpdateValue(); }
    void UpdateRelicStatSystem() { relicStatSystem.UpdateValue(); }
    void UpdateMonsterCardSystem() { monsterCardSystem.UpdateValue(); }
    void UpdatePowerUI();  // a burst of calls ends in one refresh

    // ---- The sums
    Stat Value() const override;                 // the final stat as of now: all but the pets
    Stat IndependentStat() const;                // for analytics
    Stat GetStatPreview(int weaponIndex) const;  // for the hero screens: with pets, without packages and titles
    Stat HeroForceValue() const;                 // with pets and both weapons, without buffs and packages
    int64_t GetHeroForce() const;                // the power

    Stat CachedValue;             // the final stat as last summed; rules read it through Bonus::Cached
    Stat DebugStat;               // what the developer adds
    int selectedWeaponIndex = 0;  // the weapon slot that the hero screen shows

    EquipmentStatSystem equipmentStatSystem;
    RelicStatSystem relicStatSystem;
    MasteryStatSystem masteryStatSystem;
    SkinStatSystem skinStatSystem;
    ReinforceStatSystem reinforceStatSystem;
    WeaponProficiencyStatSystem weaponProficiencyStatSystem;
    DungeonStatSystem dungeonStatSystem;
    BuffStatSystem buffStatSystem;
    PetStatSystem petStatSystem;
    EquipmentBuffSystem equipmentBuffSystem;
    VipStatSystem vipStatSystem;
    MonsterCardSystem monsterCardSystem;
    PaidStatSystem paidStatSystem;
    CloverStatSystem cloverStatSystem;
    TitleStatSystem titleStatSystem;

private:
    void FollowFeatures();
    void FollowSources();

    // Those of the final stat, in the order in which they are summed.
    const std::array<StatSystem*, 14> finalSources = {
        &equipmentStatSystem, &masteryStatSystem,   &dungeonStatSystem, &relicStatSystem,
        &skinStatSystem,      &reinforceStatSystem, &buffStatSystem,    &weaponProficiencyStatSystem,
        &equipmentBuffSystem, &vipStatSystem,       &monsterCardSystem, &paidStatSystem,
        &cloverStatSystem,    &titleStatSystem};
    bool cachedFreeAds = false;  // no source tells when the time without advertisements begins or ends
    double lastUpdated = 0;      // game time of the last call for a refresh
};
