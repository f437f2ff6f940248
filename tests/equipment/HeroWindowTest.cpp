#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "equipment/inventory/EquipmentWidgets.h"
#include "equipment/inventory/PopupEquipmentDetail.h"
#include "equipment/presets/PopupDungeonPreset.h"
#include "rules/HeroStatSystem.h"
#include "rules/RulesTest.h"
#include "ui/FrameTest.h"
#include "ui/stack/Navigation.h"

namespace {

class HeroWindow : public FrameTest, protected GearHelpers {
protected:
    HeroWindow() { stats.UpdateSystem(); }

    void Do(std::initializer_list<const char*> taps) {
        for (const char* tap : taps) {
            Play(std::string("tap ") + tap);
            Settle();
        }
    }
    void Browse(const char* slot) {
        Open(PopupType::Hero);
        Do({slot});
    }
    Item Chosen() {
        const char* slot = "selectedItemPreviewSlot";
        return Visible(slot) ? Find(slot).Get<EquipmentItemSlot>()->Item() : nullptr;
    }
    static std::string Top() { return PopupManager::LastOpened()->PopupKey(); }
    static bool GearDot() { return GameHost::GetNotification("hero/equipment")->Value(); }

    HeroStatSystem stats;
    const Item sword = Player::Weapon1();
};

TEST_F(HeroWindow, LockedTabsSayWhyAndEachOpeningBeginsWithTheGear) {
    Open(PopupType::Hero);
    for (const auto& [tab, why] : {std::pair{"tabSkill", "alert_unlock_stage"},
                                   {"tabRelic", "ui_tab_locked_relic"},
                                   {"tabSkin", "alert_unlock_level"}}) {
        Do({tab});
        EXPECT_EQ(Toast(), why);
        EXPECT_TRUE(Visible(tab + std::string("/lock")) && Visible("heroStatus"));
    }
    Do({"tabMastery"});
    EXPECT_TRUE(Visible("masterySettings") && !Visible("heroStatus"));
    PopupManager::CloseAll();
    Open(PopupType::Hero);
    EXPECT_TRUE(Visible("heroStatus"));
}

TEST_F(HeroWindow, ABetterWeaponIsFoundByItsDotComparedAndWorn) {
    std::vector<int> firstWorn;
    GameEventManager::RegisterEventHandler(GameEventManager::TriggerEvent::FirstEquipEquipment, &root,
                                           [&](const GameEvent& event) { firstWorn.push_back(event.Get<int>()); });
    Player::AddEquippedHistory(kSword);
    const Item better = Gain(kSword + 1, 3);
    Open(PopupType::Hero);
    EXPECT_TRUE(Visible("weapon/notiImage"));
    Do({"weapon"});
    EXPECT_EQ(Chosen(), sword);
    Do({"piece 1"});
    EXPECT_FALSE(GearDot());
    EXPECT_EQ(TextOf("changedStatUISet/differeceValue"), "(+40)");
    EXPECT_EQ(TextOf("itemCountText"), "2/999");

    const int64_t power = stats.GetHeroForce();
    Do({"equipButton", "EquipmentDetail/close"});
    EXPECT_EQ(Player::Weapon1(), better);
    EXPECT_EQ(TextOf("diffForce"), NumberText(stats.GetHeroForce() - power, "N0"));
    EXPECT_EQ(TextOf("heroForce"), NumberText(stats.GetHeroForce(), "N0"));

    EXPECT_TRUE(firstWorn.empty());
    PopupManager::CloseAll();
    Open(PopupType::Hero).Close();
    EXPECT_EQ(firstWorn, std::vector({better->id}));
}

TEST_F(HeroWindow, TheTabOfTheSecondWeaponShowsTheClassWornThere) {
    for (const auto& [series, picture] : {std::pair{kStaff, "eq_10"}, {kBow, "eq_4"}}) {
        Wear(series, 1, 1);
        Browse("weapon");
        EXPECT_EQ(Find("page2/picture").Get<Image>()->sprite, Sprite(picture));
        PopupManager::CloseAll();
    }
}

TEST_F(HeroWindow, APageOffersNoPieceOfAnotherPageOrOneThatIsGone) {
    for (int i = 0; i < 4; i++) Gain(kHelmet);
    Browse("weapon");
    Do({"previousPage"});
    EXPECT_EQ(Top(), "EquipmentDetail")
        << "before the first page there is none, but the tap does not go past the arrow";
    Do({"page3"});
    EXPECT_EQ(Chosen(), nullptr);
    Do({"piece 4", "autoUpgradeButton"});
    EXPECT_EQ(Top(), "PopupReward");
    EXPECT_EQ(Chosen(), nullptr);
    EXPECT_FALSE(GearDot()) << "no piece is left whose tap could put it out";
    PopupManager::Close(PopupType::PopupReward);
    Do({"nextPage"});
    EXPECT_TRUE(Visible("emptyInventoryText"));
}

TEST_F(HeroWindow, AGuideFindsAPieceFarDownTheGrid) {
    for (int i = 0; i < 200; i++) Gain(kRing, 2);
    const Item wanted = Gain(kRing + 1);
    EXPECT_EQ(PopupEquipmentDetail::GetEquipmentSlot(wanted->id), nullptr);
    Browse("ring");
    const Navigation* target = PopupEquipmentDetail::GetEquipmentSlot(wanted->id);
    ASSERT_TRUE(target);
    EXPECT_EQ(target->node->Get<EquipmentItemSlot>()->Item(), wanted);
    EXPECT_LT(Find("browser").GetBelow<EquipmentItemSlot>().size(), 40u);
}

TEST_F(HeroWindow, LevelsAreBoughtUpToTheCapAndResetAfterAQuestion) {
    TestTables::SetOption(Format("GRADE_{0}_EQUIPMENT_MAX_LEVEL", sword->grade), 120);
    sword->SetLevel(119);
    Player::AddEquipmentStone(sword->LevelUpCost());
    Player::SetCurrency(CurrencyType::GEM, 100);
    Browse("weapon");
    Do({"levelupButton"});
    EXPECT_EQ(TextOf("nextLevel"), "120");
    Do({"buttonLevelUp"});
    EXPECT_TRUE(sword->IsMaxLevel() && Visible("needUpgradeRect"));
    Do({"buttonResetLevel", "buttonPositive"});
    EXPECT_EQ(TextOf("currentLevel"), "1");
    EXPECT_FALSE(Visible("buttonResetLevel"));
    Do({"EquipmentLevelUp/close"});
    EXPECT_EQ(TextOf("selectedItemPreviewSlot/itemLevelText"), "1");
}

TEST_F(HeroWindow, AMergeAsksBeforeItTakesAForgedPieceAndHoldsTheWindowMeanwhile) {
    Gain(kSword), Gain(kSword), Gain(kSword + 1)->SetLevel(5);
    Browse("weapon");
    Do({"gradeupButton", "mergeButton", "buttonNegative"});
    EXPECT_EQ(sword->grade, 1);
    Do({"mergeButton"});
    Tap("buttonPositive");
    EXPECT_EQ(sword->grade, 2);
    Tap("EquipmentGradeUp/close");
    TapBehindWindows();
    EXPECT_EQ(Top(), "EquipmentGradeUp");
    Run(0.8);
    EXPECT_EQ(TextOf("materialCountText"), "eq_grade_up_materials (0/3)");
    Do({"mergeButton"});
    EXPECT_EQ(Toast(), "local_131");

    for (int i = 0; i < 3; i++) Gain(kSword, 2);
    Do({"EquipmentGradeUp/close", "gradeupButton"});
    Tap("mergeButton");
    PopupManager::CloseAll();
    Browse("weapon");
    Do({"gradeupButton", "EquipmentGradeUp/close"});
    EXPECT_NE(Top(), "EquipmentGradeUp") << "it closes again, though its effect was cut short";
}

TEST_F(HeroWindow, StarsTakeStacksOfSSPiecesAndTheLastClosesTheWindow) {
    const Item ring = Wear(kRing, 6);
    ring->SetTranscendence(3);
    for (const int series : {kRing + 0, kRing + 1, kRing + 0, kRing + 2}) Gain(series, 5);
    Browse("ring");
    Do({"piece 2", "gradeupButton"});
    EXPECT_TRUE(Visible("sssCaution"));
    Do({"sssCaution/close", "piece 1", "transcendenceButton"});
    std::vector<size_t> stacks;
    for (const auto* slot : Find("EquipmentGradeUp").GetBelow<EquipmentItemSlot>())
        if (slot->node->name == "materialSlots" && slot->Active()) stacks.push_back(slot->EquipmentItems().size());
    EXPECT_EQ(stacks, std::vector<size_t>({2, 1}));
    Do({"mergeButton"});
    Settle();
    EXPECT_EQ(ring->star, 4);
    EXPECT_EQ(Top(), "EquipmentDetail");
    Do({"autoUpgradeButton"});
    EXPECT_EQ(Toast(), "") << "the tap was meant for the window that has just closed by itself";
    EXPECT_EQ(TextOf("itemCountText"), "3/999");
}

TEST_F(HeroWindow, APresetSwitchChangesTheSlotsWithoutABanner) {
    Open(PopupType::Hero);
    Do({"preset2"});
    const Item helmet = Gain(kHelmet, 4);
    Do({"buttonAutoEquip", "preset1"});
    EXPECT_TRUE(Visible("helmet/emptySlotIcon"));
    Run(2);
    Do({"preset2"});
    EXPECT_EQ(Find("helmet").Get<EquipmentItemSlot>()->Item(), helmet);
    EXPECT_FALSE(Visible("currentForce"));
}

TEST_F(HeroWindow, WearingTheBestPutsOutItsDots) {
    Gain(kHelmet, 2), Gain(kSword + 1, 3);
    EXPECT_TRUE(GearDot());
    Open(PopupType::Hero);
    Do({"buttonAutoEquip"});
    EXPECT_FALSE(GearDot());
}

TEST_F(HeroWindow, ADungeonPresetTakesAWeaponOfItsClassAndLeavesTheHeroAlone) {
    const Item bow = Gain(kBow);
    PopupManager::GetPopup<PopupDungeonPreset>(PopupType::DungeonPreset)->SetWeaponClass(eWeaponClass::Bow);
    Open(PopupType::DungeonPreset);
    EXPECT_EQ(TextOf("DungeonPreset/title"), "dungeon_preset_title_2");
    Do({"piece 1", "equipButton"});
    EXPECT_EQ(Player::GetPreset(5)->equippedItemUIDs[0], bow->uid);
    EXPECT_TRUE(Visible("piece/equippedIcon"));
    EXPECT_FALSE(bow->Equipped);
    Do({"equipButton"});
    EXPECT_EQ(Player::GetPreset(5)->equippedItemUIDs[0], 0);
}

TEST_F(HeroWindow, TheSaleListsThePagesKindAndChoosesByGradeOrOneByOne) {
    const Item spared = Gain(kHelmet, 2), common = Gain(kHelmet);
    Gain(kHelmet + 1, 2), Gain(kHelmet + 2, 2), Gain(kHelmet, 6), Gain(kRing, 2);
    Equipment::Wear(Gain(kHelmet + 1, 2), 0);
    Browse("weapon");
    Do({"page3", "sellButton", "gradeButtons 2", "EquipmentSell/piece 1"});
    EXPECT_EQ(TextOf("EquipmentSell/goldText"), "60,000");
    Do({"gradeButtons 2"});
    EXPECT_EQ(TextOf("EquipmentSell/goldText"), "0");
    Do({"gradeButtons 2", "EquipmentSell/piece 1", "EquipmentSell/sellButton"});
    EXPECT_EQ(Equipment::ArrangedForSell({eEquipType::Helmet}, true), Equipment::Items({spared, common}));
    Do({"gradeButtons 2"});
    EXPECT_EQ(TextOf("EquipmentSell/goldText"), "30,000");
}

TEST_F(HeroWindow, ABestLineIsRolledAwayOnlyAfterTheCaution) {
    const Item ring = Wear(kRing, 6);
    ring->listTranscendenceStat[0] = {4, 1};
    Player::AddTranscendenceDice(10);
    Browse("weapon");
    Do({"page7", "transcendenceStatButton", "lockButton", "rollButton"});
    EXPECT_EQ(Toast(), "not_change_transcendence_stat");
    Do({"lockButton", "rollButton", "keepButton"});
    EXPECT_EQ(Player::GetCurrency(CurrencyType::TRANSCENDENCE_DICE), 10u);
    Do({"rollButton", "ignoreCautionButton", "doneButton"});
    EXPECT_EQ(Player::GetCurrency(CurrencyType::TRANSCENDENCE_DICE), 0u);
    EXPECT_EQ(Top(), "EquipmentDetail");
}

TEST_F(HeroWindow, TheSmithysDotLeadsToItsBonus) {
    for (int i = 0; i < 3; i++) Gain(kHelmet + i, 6)->SetLevel(10);
    Gain(kHelmet, 6);
    Player::GetSmithyDataSet().CheckReleaseNoti();
    Browse("buttonSmithy");
    EXPECT_TRUE(Visible("helmets/notiImage"));
    const int64_t power = stats.GetHeroForce();
    EXPECT_FALSE(Visible("countedText"));
    Do({"helmets"});
    EXPECT_TRUE(Visible("countedText")) << "why one of the four is missing";
    Do({"releaseButton"});
    EXPECT_GT(stats.GetHeroForce(), power);
    EXPECT_TRUE(Visible("released") && Visible("notReached"));
    EXPECT_FALSE(Visible("helmets/notiImage") || Visible("TranscendenceSmithy/classGroup"));
}

TEST_F(HeroWindow, AQuickSecondTapPaysForNoBonusWhosePriceWasNotSeen) {
    for (int i = 0; i < 3; i++) Gain(kHelmet + i, 6)->SetLevel(30);
    Player::AddEquipmentStone(500);
    Browse("buttonSmithy");
    Do({"helmets"});
    Play("tap releaseButton\nrun 0.4\ntap releaseButton");
    EXPECT_EQ(Player::GetCurrency(CurrencyType::EQUIPMENT_STONE), 500u);
    Play("run 0.1\ntap releaseButton");
    EXPECT_EQ(Player::GetCurrency(CurrencyType::EQUIPMENT_STONE), 0u);
}

TEST_F(HeroWindow, TheBookIsUpToDateAtEachOpening) {
    Browse("buttonEquipmentCollections");
    Do({"bows"});
    EXPECT_EQ(TextOf("progressText"), "0/18");
    Do({"EquipmentCollection/close"});
    Gain(kBow, 3);
    Do({"buttonEquipmentCollections", "gradeSlots 1"});
    EXPECT_EQ(TextOf("progressText"), "1/18");
    EXPECT_TRUE(Visible("collectionSlot") && Visible("detail"));
    EXPECT_TRUE(GearDot()) << "looking at the book leaves the bag's dots alone";
}

TEST_F(HeroWindow, TheMileageGaugeExplainsItselfUntilItIsFull) {
    ShowXml("<use template='equipment/ShopMileage' width='340' anchor='center'/>");
    Do({"buttonReward"});
    EXPECT_TRUE(Visible("descText"));
    const Item second = Find("sampleRow").children[1]->Get<EquipmentItemSlot>()->Item();
    for (int frame = 0; frame < 130 && Find("sampleSlots").Get<EquipmentItemSlot>()->Item() != second; frame++) Frame();
    EXPECT_EQ(Find("sampleSlots").Get<EquipmentItemSlot>()->Item(), second);

    Player::AddEquipmentMilage(100);
    EXPECT_TRUE(Visible("descReward"));
    Do({"buttonReward"});
    EXPECT_EQ(Top(), "PopupReward");
    EXPECT_EQ(Player::GetEquipmentMilage(), 0);
}

TEST_F(HeroWindow, TheRandomIconShowsItsPicturesInTurn) {
    ShowXml("<use template='equipment/RandomIcon' listIconSprite='eq_1|eq_4'/>");
    Run(0.5);
    const Image& image = *Find("imageRandom").Get<Image>();
    const Sprite first = image.sprite;
    for (const bool isFirst : {false, true}) {
        Run(1);
        EXPECT_EQ(image.sprite == first, isFirst);
    }
}

}  // namespace
