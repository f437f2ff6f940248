#include "EvenHands.h"

#include <algorithm>
#include <iostream>
#include <map>

#include "Guide.h"
#include "Hands.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "cards/model/CardSpecs.h"
#include "data/GameHost.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Clock.h"
#include "engine/platform/Loop.h"
#include "equipment/model/EquipmentRecords.h"
#include "rules/Bonus.h"
#include "rules/HeroStatSystem.h"
#include "rules/Relic.h"
#include "skills/model/SkillRecords.h"
#include "stage/loop/WaveDungeon.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"

namespace {

using Player = PlayerDataManager;

// The player's own, but the same for every class. What costumes and card sets add for one class is left out.
class EvenBonuses final : public BonusSource {
public:
    Bonus Of(Relic effect) const override {
        using enum Relic;
        static constexpr Relic kOfClasses[][4] = {
            {GreatswordSkillDamage, BowSkillDamage, DaggerSkillDamage, StaffSkillDamage},
            {GreatswordSkillsPerWeaponLevel, BowSkillsPerWeaponLevel, DaggerSkillsPerWeaponLevel,
             StaffSkillsPerWeaponLevel},
            {FineGreatswordHaste, FineBowHaste, FineDaggerHaste, FineStaffHaste}};
        for (const auto& alike : kOfClasses) {
            if (std::ranges::count(alike, effect) > 0)
                return own.Of(std::ranges::max(alike, {}, [this](Relic each) { return own.Of(each).value; }));
        }
        return own.Of(effect);
    }
    Bonus Of(Mastery node) const override { return own.Of(node); }
    Bonus Of(SkinSkill) const override { return {}; }
    Bonus CardSet(eMonsterCardSetBuff) const override { return {}; }
    Bonus Of(RuneEffect rune) const override { return own.Of(rune); }
    const Stat& Cached() const override { return own.Cached(); }
    int SynergyCount(eSynergy synergy) const override {
        return synergy <= eSynergy::staff ? cards : own.SynergyCount(synergy);
    }

    int cards = 0;

private:
    const BonusSource& own = *current;
};

void TakeUp(std::span<const eWeaponClass> weapons) {
    constexpr int kSeriesOfClass = 3;
    EquipmentInventory& gear = Player::GetEquipmentInventory();
    const auto model = std::ranges::max({Player::Weapon1(), Player::Weapon2()}, {}, [](const auto& weapon) {
        return weapon ? std::tuple(weapon->grade, weapon->star, weapon->level) : std::tuple(0, 0, 0);
    });
    gear.TryUnEquipItem(eEquipType::Weapon, 1);
    for (int slot = 0; const eWeaponClass weaponClass : weapons) {
        const auto weapon =
            std::make_shared<EquipmentItem>(kSeriesOfClass * (int(weaponClass) - 1) + 1, model->grade, model->star);
        weapon->SetLevel(model->level);
        weapon->equipmentStat = model->equipmentStat;
        gear.TryEquipItem(weapon, slot++);
    }
}

void Learn() {
    constexpr int kMostWithoutCard = 50;
    std::vector<Skill>& skills = Player::GetSkillDataSet().activeSkillList;
    const int level = std::ranges::max(skills, {}, &Skill::level).level;
    const int slots = std::ranges::max(skills, {}, &Skill::runeSlotCapacity).runeSlotCapacity;
    for (Skill& skill : skills) {
        skill.level = skill.HasCardVariant() ? level : std::min(level, kMostWithoutCard);
        skill.runeSlotCapacity = slots;
        for (Rune& rune : skill.runes) rune.enabled = false;
        for (size_t i = 0; i < skill.runes.size(); i++) {
            skill.runes[i].locked = skill.level < Rune::UnlockLevels.at(i);
            if (!skill.runes[i].locked) skill.TryEquipRune(skill.runes[i]);
        }
    }
}

void AwaitFight() {
    const auto isFighting = [] { return ZTGame::ins && ZTGame::ins->_isPlaying; };
    for (int tries = 0; tries < 30; tries++) {
        if (Hands::WaitUntil(isFighting, 1)) return;
        if (GameHost::Initialized && PopupManager::IsAnyOpened()) Hands::DismissTopWindow();
    }
    throw std::runtime_error("no fight begins");
}

// What a climb has come to.
class Tally : public Component {
public:
    void Count(uint64_t top, bool unbeaten) {
        const uint64_t stage = Player::GetStage();
        cleared[hasBoss] += stage > last;
        last = stage;
        if (stage > top || stage + kStages <= top) Player::SetStage(last = top - kStages + 1);
        if (!ZTGame::ins->_isPlaying) return;
        hasBoss = WaveDungeon::StageHasBoss();
        seconds[hasBoss] += Hands::frameSeconds;
        if (!unbeaten) return;
        WaveDungeon::ins->AddBossTimer(float(Clock::gameFrame));
        HeroEntity& hero = *ZTEntity::GetHeroEntity();
        if (!hero.IsDeath()) hero._hp = hero.GetMaxHp();
    }

    void Write(double hours, int falls) const {
        const auto tenths = [this](bool boss) { return std::lround(10 * seconds[boss] / std::max(cleared[boss], 1)); };
        std::cout << "climb cleared=" << std::lround((cleared[0] + cleared[1]) / hours) << " ordinary=" << tenths(false)
                  << " boss=" << tenths(true) << " falls=" << std::lround(falls / hours);
        double all = 0;
        for (const auto& [skill, amount] : damage) all += amount;
        for (const auto& [skill, amount] : damage)
            std::cout << " skill" << skill << '=' << std::lround(1000 * amount / all);
        std::cout << std::endl;
    }

    std::map<int, double> damage;  // by the id of the skill; 0: by anything else

private:
    static constexpr uint64_t kStages = 5;

    uint64_t last = Player::GetStage();
    bool hasBoss = false;
    int cleared[2] = {};
    double seconds[2] = {};
};

}  // namespace

void EvenHands::Arm(std::span<const eWeaponClass> weapons, int cards) {
    AwaitFight();
    static EvenBonuses bonuses;
    bonuses.cards = cards;
    BonusSource::current = &bonuses;
    Learn();
    TakeUp(weapons);
    HeroStatSystem::Instance->UpdateSystem();
}

void EvenHands::Climb(uint64_t stage, double seconds, bool unbeaten) {
    auto* tally = Scenes::Root().AddChild("tally")->Add<Tally>();
    Entity::OnHurt.Add(tally, [tally](const HitInfo& hit, int64_t loss) {
        if (hit._entity && hit._entity->IsHero()) tally->damage[hit._power] += double(loss);
    });
    constexpr double kBetweenLooks = 1;
    const int falls = Player::GetGamePlayData().wavefailCount;
    for (const double end = Clock::real + seconds; Clock::real < end;) {
        if (PopupManager::IsAnyOpened()) Hands::DismissTopWindow();
        Guide::SwitchOnAutoPlay();
        Hands::WaitUntil([&] { return tally->Count(stage, unbeaten), false; }, kBetweenLooks);
    }
    tally->Write(seconds / 3600, Player::GetGamePlayData().wavefailCount - falls);
    tally->node->Destroy();
}
