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
    void UpdateMonsterCardSystem() { monsterCardSystem.UpdateValue(); }
    void UpdatePowerUI();  // a burst of calls ends in one refresh

    // ---- The sums
    Stat Value() const override;                 // the final stat as of now: all but the pets
    Stat ValueWith(int weaponIndex) const;       // the final stat, were the weapon of that slot in hand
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

    struct Source {
        StatSystem* system;
        // It counts in `Value`, `GetStatPreview`, `HeroForceValue`, `IndependentStat`.
        bool inFight, inPreview, inPower, inReports;
        bool loads;  // `UpdateSystem` computes it; the others follow the battle
    };
    Stat Sum(bool Source::*counts, const Stat& equipment, const Stat& relics) const;  // these two go by the weapon

    // A new source is a row here. All sums add in this order.
    // clang-format off
    const std::array<Source, 15> sources = {{
        //                            fight  preview  power  reports  loads
        {&equipmentStatSystem,         true,  true,   true,  true,    true},
        {&masteryStatSystem,           true,  true,   true,  true,    true},
        {&dungeonStatSystem,           true,  true,   true,  false,   false},
        {&petStatSystem,               false, true,   true,  false,   false},
        {&relicStatSystem,             true,  true,   true,  true,    true},
        {&skinStatSystem,              true,  true,   true,  true,    true},
        {&reinforceStatSystem,         true,  true,   true,  true,    true},
        {&buffStatSystem,              true,  true,   false, false,   false},
        {&weaponProficiencyStatSystem, true,  true,   true,  false,   true},
        {&equipmentBuffSystem,         true,  true,   true,  false,   true},
        {&vipStatSystem,               true,  true,   true,  true,    true},
        {&monsterCardSystem,           true,  true,   true,  false,   true},
        {&paidStatSystem,              true,  false,  false, false,   true},
        {&cloverStatSystem,            true,  true,   true,  false,   true},
        {&titleStatSystem,             true,  false,  true,  false,   true},
    }};
    // clang-format on
    bool cachedFreeAds = false;  // no source tells when the time without advertisements begins or ends
    double lastUpdated = 0;      // game time of the last call for a refresh
};
