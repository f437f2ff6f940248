/*
 * Checks how a reward is drawn in a cell: its count, picture, name, tag, stars and costume stats.
 * Cell builds a layout with one option switched on, Init fills it with a RewardData, and the tests
 * read the texts and nodes that result. RewardFace is also asked directly for icons and names.
 * Some tests change the tables first, and a cell must be filled after that to show the change.
 */
#include "core/UserConfiguration.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"
#include "ui/FrameTest.h"
#include "ui/rewards/CellReward.h"
#include "ui/rewards/RewardFace.h"

namespace {

using Item = eItemType;

class CellRewardTest : public FrameTest {
protected:
    // The option becomes an attribute set to true, as in template='ui/CellReward' isVip='true'.
    // The cell belongs to the shown nodes, so the reference is good only as long as they are.
    CellReward& Cell(const std::string& option = "mute", const std::string& layout = "CellReward") {
        Node* shown = ShowXml("<use template='ui/" + layout + "' " + option + "='true'/>");
        return *shown->GetBelow<CellReward>().at(0);
    }
};

TEST_F(CellRewardTest, WritesTheCountAsItsTypeAndItsLayoutAsk) {
    using enum eItemType;
    // A count of one is mostly left out for single things such as equipment or a known cage,
    // unless the option asks for it. The options also choose the form: three cages under
    // isWaveInfo are "3", while three opened ones are "x3".
    const struct {
        RewardData reward;
        const char *option, *count;
    } cases[] = {
        {{Gold, 0}, "mute", "0"},
        {{Jewel, 0}, "mute", ""},
        {{Gold, 12345}, "mute", "12,345"},
        {{MasteryPoint, 7}, "mute", "1"},
        {{Pet, 1, 1, 1}, "mute", ""},
        {{Eq, -1, 12, 3}, "mute", ""},
        {{Eq, 1, 1500, 3}, "mute", ""},
        {{Eq, 1, 1500, 3}, "isSeason", "x1"},
        {{Eq, 1200, 1500, 3}, "mute", "x1,200"},
        {{Eq, 1, 1500, 3}, "oneCntShow", "1"},
        {{RandomEquipmentS, 1200}, "mute", "1,200"},
        {{Cage, 1, 1001}, "mute", ""},
        {{Cage, 1, 9999}, "mute", "1"},
        {{OpenCage, 3, 1001}, "mute", "x3"},
        {{Cage, 3, 1001}, "isWaveInfo", "3"},
        {{Cage, 1, 1001}, "isQuestReward", "x1"},
        {{Cage, 1, 1001}, "isVip", "1"},
        {{Cage, 1200, 1001}, "oneCntShow", "1,200"},
    };
    for (const auto& [reward, option, count] : cases) {
        CellReward& cell = Cell(option);
        cell.Init(reward);
        EXPECT_EQ(cell.txtCnt->text, count) << NameOf(reward.itemType) << ' ' << reward.cnt << ' ' << option;
    }
}

TEST_F(CellRewardTest, EveryTypeHasAPicture) {
    TestTables::Change([](GameSpec& spec) {
        // With each cage row pointing to this key and the id 9999 asked for below, cages too have
        // to come back with a picture.
        for (CageSpecData& cage : spec.spec_cage) cage.resource_key = "cage_9999";
    });
    // The walk ends at NoAdDay, so a type numbered higher is not tested until this bound is moved.
    for (int number = 0; number <= int(Item::NoAdDay); number++) {
        const auto type = Item(number);
        const RewardData reward(type, 1, type == Item::Cage || type == Item::OpenCage ? 9999 : 1, 2);
        // None is the one type that must come back without an icon.
        EXPECT_EQ(bool(RewardFace::Of(reward).icon), type != Item::None) << NameOf(type);
    }
}

TEST_F(CellRewardTest, WhatIsCountedHasAName) {
    using enum eItemType;
    for (const Item type : {Gold, Stone, Jewel, EnhanceScroll, SkillPoint, MasteryPoint, TranscendenceDice, CardPoint1,
                            CardPoint2, CardPoint3, VipPoint})
        EXPECT_NE(RewardFace::Of({type, 1}).name, "") << NameOf(type);
}

TEST_F(CellRewardTest, ANewRewardLeavesNothingOfTheOneBefore) {
    CellReward& cell = Cell("mute", "CellRewardFx");
    // The first reward turns on stars, a tag and the grade effect, so that each of them would be
    // seen if the second one failed to clear it.
    RewardData card(Item::MonsterCard, -1, 1, 5);
    card.star = 3;
    card.tag = "NEW";
    card.etcData = 1;
    cell.Init(card, true, true, true);
    EXPECT_TRUE(Visible("RewardCard/stars", 3));
    EXPECT_EQ(TextOf("textTag"), "NEW");

    cell.Init({Item::Eq, 1, 1500, 2});
    // Long enough for the second reward's own appearance to end; isEndFx has to be set by then.
    Run(1.5);
    EXPECT_EQ(cell.txtName->text, "random_eq");
    EXPECT_FALSE(Visible("RewardCard") || Visible("goTag") || Visible("goGradeFx"));
    EXPECT_TRUE(cell.isEndFx);
}

TEST_F(CellRewardTest, AToastShowsEvenTheRarestItemAtOnce) {
    // Grade 6 goes into a toast, where the icon has to be there within half a second.
    GameUIManager::ShowRewardAlert("Found", {{Item::Eq, -1, 1, 6}});
    Run(0.5);
    EXPECT_TRUE(Find("rewardAlert/imgIcon").Get<Image>()->enabled);
}

TEST_F(CellRewardTest, ACostumeShowsItsStatsOrItsName) {
    UseLanguage(Languages::kEnglish);
    TestTables::Change([](GameSpec& spec) {
        // Fixed stats give texts that can be foretold: 0.03 of hp_per is written as +3%, and 15 is
        // written as it is.
        spec.spec_skin.at(0).stat_key_1 = "hp_per";
        spec.spec_skin.at(0).stat_value_1 = 0.03f;
        spec.spec_skin.at(0).stat_key_2 = "skill_3";
        spec.spec_skin.at(0).stat_value_2 = 15;
    });
    CellReward& cell = Cell("mute", "CellRewardSkin");
    // The first costume is used because its row was changed above.
    RewardData skin(Item::Skin, 1, SpecDataManager::GetAllSkins().at(0).id, 3);
    cell.Init(skin);
    EXPECT_EQ(TextOf("txtSkinStats1"), "Health +3%");
    EXPECT_NE(TextOf("txtSkinStats2").find("15"), std::string::npos);
    EXPECT_EQ(cell.txtName->text, "");

    // The same cell is filled once more, so the name has to replace the stats left from the first
    // time.
    skin.showSkinType = 1;
    cell.Init(skin);
    EXPECT_FALSE(Visible("goSkinType1"));
    EXPECT_NE(cell.txtName->text, "");
}

}  // namespace
