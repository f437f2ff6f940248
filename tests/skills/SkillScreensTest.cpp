#include <gmock/gmock.h>

#include <sstream>

#include "BonusTable.h"
#include "core/NumberText.h"
#include "core/UserConfiguration.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "data/player/GamePlayData.h"
#include "equipment/hero/PopupHero.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/Wearing.h"
#include "rules/CostFormulas.h"
#include "rules/HeroStatSystem.h"
#include "rules/Rewards.h"
#include "skills/model/SkillGrowth.h"
#include "skills/model/SkillTexts.h"
#include "ui/FrameTest.h"
#include "ui/stack/Navigation.h"
#include "ui/widgets/LongPressButton.h"

namespace {

using enum CurrencyType;

class SkillScreens : public FrameTest {
protected:
    SkillScreens() {
        stats.UpdateSystem();
        Player::GetGamePlayData().maxReachedStage = 10;
        skill.level = 1;
        Player::SetCurrency(SKILL_STONE, kStones);
        Player::SetCurrency(GEM, 0);
        Open(PopupType::Hero);
        Do({"tabSkill"});
    }

    void Do(std::initializer_list<const char*> taps) {
        for (const char* tap : taps) {
            Play(std::string("tap ") + tap);
            Settle();
        }
    }
    void HoldLevelUp(double seconds) {
        auto* button = Find("buttonLevelUp").Get<LongPressButton>();
        button->Pressed({});
        Run(seconds);
        button->Released({});
    }
    void GrowTo(int level) {
        while (skill.level < level) ASSERT_TRUE(SkillGrowth::LevelUp(skill));
    }

    static constexpr uint64_t kStones = 1'000'000;
    HeroStatSystem stats;
    Skill& skill = *Player::GetSkill(1);
};

TEST_F(SkillScreens, HoldingStopsAtFiftyPaysOnlyForWhatItGotAndIsReportedOnce) {
    Do({"skillSlots 1"});
    HoldLevelUp(4);
    EXPECT_EQ(skill.level, 50);
    EXPECT_EQ(Player::GetCurrency(SKILL_STONE), kStones - skill.GetUsedSkillPoint());
    EXPECT_TRUE(Visible("cardUpDesc") && !Visible("buttonLevelUp"));
    EXPECT_EQ(TextOf("skillSlots/skillLevel"), "50");
    EXPECT_THAT(TakeReports("SKILL_LEVEL_UP"),
                testing::ElementsAre(Format("50,1,{0},skill_stone", Utils::GetSkillLevelUpCost(49))));

    BonusTable bonuses;
    bonuses.synergies[eSynergy::sword] = 4;
    Run(1.1);
    HoldLevelUp(4);
    EXPECT_TRUE(skill.IsMaxLevel() && Visible("rectOnMaxLevel"));
}

TEST_F(SkillScreens, NeitherAnUnlearnedSkillNorAnEmptyPurseBuysALevel) {
    Do({"skillSlots 2", "buttonLevelUp"});
    EXPECT_EQ(Toast(), "alert_3");
    EXPECT_EQ(Player::GetSkill(2)->level, 0);
    Do({"runeSlots 1"});
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::Rune));

    Player::SetCurrency(SKILL_STONE, skill.GetLevelUpCost());
    Do({"skillSlots 1"});
    HoldLevelUp(1);
    EXPECT_EQ(skill.level, 2);
}

TEST_F(SkillScreens, ASecondRuneOffersASlotWhichGemsBuy) {
    const auto isLit = [] { return GameHost::GetNotification("hero/skill")->Value(); };
    GrowTo(10);
    EXPECT_TRUE(isLit()) << "a rune waits for its slot";
    Do({"skillSlots 1", "runeSlots 1", "Rune/equipButton 1", "Rune/equipButton 2", "buttonPositive"});
    EXPECT_EQ(Toast(), "alert_4");
    EXPECT_EQ(TextOf("slotCount"), "1/1");
    EXPECT_FALSE(isLit());

    Player::SetCurrency(GEM, 100);
    Do({"buttonPositive"});
    EXPECT_EQ(TextOf("slotCount"), "2/2");
    EXPECT_EQ(Player::GetCurrency(GEM), 0u);
    Do({"Rune/equipButton 1", "Rune/close"});
    EXPECT_FALSE(Bonus::Of(RuneEffect(1)));
    EXPECT_TRUE(Bonus::Of(RuneEffect(2)));
    EXPECT_TRUE(Visible("miniPopup"));

    for (const auto& [slots, price] : {std::pair{3, 100u}, {4, 1000u}}) {
        skill.runeSlotCapacity = slots;
        EXPECT_EQ(SkillGrowth::RuneSlotPrice(skill), price);
    }
}

TEST_F(SkillScreens, APlaceWithoutASlotShowsAPlusWhereItTakesTapsAndElseALock) {
    using enum SkillGrowth::RunePlace;
    GrowTo(26);
    const struct {
        int32_t slots;
        std::vector<size_t> equipped;
        std::vector<SkillGrowth::RunePlace> places;  // of the four runes that are open
    } cases[] = {{1, {}, {Free, NoSlot, NoSlot, NoSlot}},
                 {1, {2}, {NoSlot, NoSlot, Equipped, NoSlot}},
                 {2, {0}, {Equipped, Free, NoSlot, NoSlot}},
                 {4, {0, 1}, {Equipped, Equipped, Free, Free}}};
    for (const auto& [slots, equipped, places] : cases) {
        skill.runeSlotCapacity = slots;
        for (Rune& rune : skill.runes) skill.TryUnEquipRune(rune);
        for (const size_t rune : equipped) skill.TryEquipRune(skill.runes[rune]);
        auto found = SkillGrowth::RunePlaces(skill);
        EXPECT_EQ(std::ranges::count(found, RuneLocked), 4);
        found.resize(places.size());
        EXPECT_EQ(found, places);
    }
    for (Rune& rune : skill.runes) rune.UnLock();
    Do({"skillSlots 1"});
    EXPECT_TRUE(Visible("miniPopup/addSlotIcon"));
    EXPECT_FALSE(Visible("runeSlots/lockIcon"));
    Do({"runeSlots 8"});
    EXPECT_TRUE(Visible("runeSlots/lockIcon"));
    EXPECT_FALSE(Visible("Rune/addSlotIcon"));
}

TEST_F(SkillScreens, TheResetGivesEveryStoneBack) {
    Do({"buttonReset"});
    EXPECT_EQ(Toast(), "popup_skill_reset_fail");
    GrowTo(12);
    Do({"buttonReset", "buttonPositive"});
    EXPECT_EQ(skill.level, 12);

    Player::SetCurrency(GEM, 300);
    Do({"buttonPositive"});
    EXPECT_EQ(TextOf("skillSlots/skillLevel"), "1");
    EXPECT_EQ(std::pair(Player::GetCurrency(SKILL_STONE), Player::GetCurrency(GEM)), std::pair(kStones, uint64_t(0)));
    EXPECT_TRUE(skill.runes[0].Locked());
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::Ask));
}

TEST_F(SkillScreens, ACardVariantIsDescribedByItsOwnRow) {
    UseLanguage(Languages::kEnglish);
    BonusTable bonuses;
    bonuses.synergies[eSynergy::sword] = 8;
    const auto numbers = [](int id) {
        Skill& described = *Player::GetSkill(id);
        described.level = 3;
        std::string found;
        std::istringstream text(SkillTexts::GetDesc(described));
        for (std::string piece; std::getline(text, piece, '>');)
            if (piece.ends_with("</color")) found += piece.substr(0, piece.find('<')) + " ";
        return found;
    };
    // Every row of the tests has 200 % + 10 % a level, and the values 3 and 2.
    EXPECT_EQ(numbers(1), "220 3 2 ") << "both values as they stand";
    EXPECT_EQ(numbers(3), "220 7 ") << "a second damage that grows";
    EXPECT_EQ(numbers(7), "220 ") << "the bow has no variant";
}

TEST_F(SkillScreens, ASkillIsDescribedWithItsOwnWeaponWhicheverIsInHand) {
    BonusTable bonuses;
    constexpr int kBow = 4;
    Utils::GiveEquipment(kBow, 1, "test", "");
    Equipment::Wear(Player::GetEquipmentInventory().itemList.back(), 1);
    EquipmentItem& greatsword = *Equipment::WornAt(eEquipType::Weapon, 0);
    greatsword.equipmentStat.skill_damage = 50;
    greatsword.grade = 4;
    greatsword.level = 10;
    bonuses.relics = {{Relic::GreatswordSkillsPerWeaponLevel, 1},  // 10 % for its level, as by the next
                      {Relic::SkillDamagePerWeaponLevel, 1},
                      {Relic::FineGreatswordHaste, 100}};
    TitleStatSystem::skillDamageDic.at(size_t(eWeaponClass::Greatsword)) = 20;
    const std::string coolTime = SkillTexts::CoolTime(skill);
    for (const int inHand : {0, 1, 0}) {
        Player::SetWeaponIndex(inHand);
        RelicStatSystem::OnUpdateEquipInfo();
        EXPECT_EQ(SkillTexts::Damage(skill), "380%") << inHand;
        EXPECT_EQ(SkillTexts::CoolTime(skill), coolTime) << inHand;
    }
    TitleStatSystem::ResetTitleStats();
}

TEST_F(SkillScreens, ProficiencyMarksItsHighestRowAndRaisesItsStat) {
    Do({"buttonInfo 1"});
    EXPECT_FALSE(Visible("infoRect/highlight"));
    Player::GetWeaponProficiency(eWeaponClass::Greatsword).level = 7;
    Player::GetWeaponProficiency(eWeaponClass::Staff).level = 10;
    Do({"buttonInfo 1"});
    EXPECT_EQ(Find("infoRect/highlight").Parent()->Find("level")->Get<Text>()->text, "Lv.5");

    WeaponProficiency::OnUpdateEquipInfo();
    const Stat& added = stats.weaponProficiencyStatSystem.value;
    EXPECT_FLOAT_EQ(added.attack_damage_per, 0.08f);
    EXPECT_FLOAT_EQ(added.critical_power, 5);
    EXPECT_EQ(added.critical_rate, 0);
    EXPECT_NE(PopupManager::GetPopup<PopupHero>(PopupType::Hero)->GetSkillSlot(16), nullptr);
}

}  // namespace
