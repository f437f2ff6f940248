#include <gmock/gmock.h>

#include "GameTest.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "net/content/AssetPack.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

ENUM(Mood, Calm, Angry)

struct Face {
    Mood mood = Mood::Calm;
    Color color;
    FIELDS(mood, color)
};

struct SampleCard : Component {
    Text* title{};
    Optional<Node> badge;
    std::vector<Button*> choices;
    std::vector<int> steps;
    std::vector<Face> faces;
    double space = 0;
    SCENE(Component, title, badge, choices, steps, faces, space)
};
COMPONENT(SampleCard)

struct SampleButton : Button {
    int price = 0;
    SCENE(Button, price)
};
COMPONENT(SampleButton)

class TemplateTest : public GameTest {
protected:
    Node* Build(std::string_view xml) {
        Blueprints::Define("ui/Sample", xml);
        return Resources::Build("ui/Sample", root);
    }
    std::string Refusal(std::string_view xml) try {
        Build(xml);
        return "it was built";
    } catch (const std::exception& error) {
        return error.what();
    }
};

}  // namespace

TEST_F(TemplateTest, EveryTemplateOfTheGameLoads) {
    ASSERT_TRUE(AssetPackBundleManager::LoadAssetPackInstallTime());
    const std::vector<std::string> names = Blueprints::Names();
    EXPECT_THAT(names, testing::Contains("scenes/Empty"));
    for (const std::string& name : names) EXPECT_NO_THROW(Resources::Build(name, root)->Destroy()) << name;
}

TEST_F(TemplateTest, FillsFieldsFromItsOwnNamesAndFromAttributes) {
    Node* node = Build(R"(
        <column is="SampleCard" steps="1|2|3" space="$large">
          <faces mood="angry" color="$gold"/><faces/>
          <row with="Group"><text name="title" text="Outer"/></row>
          <button name="choices" text="{n}" repeat="2"/>
          <node name="inner" is="SampleCard" choices="" badge="far"><text name="title" text="Inner"/></node>
          <node name="far"/>
        </column>)");
    const SampleCard &card = *node->Get<SampleCard>(), &inner = *node->Find("inner")->Get<SampleCard>();
    EXPECT_EQ(node->name, "Sample");
    EXPECT_FALSE(node->Active());
    EXPECT_EQ(card.title->text, "Outer");
    EXPECT_FALSE(card.badge);
    EXPECT_EQ(card.choices.at(1)->text, "2");
    EXPECT_THAT(card.steps, ElementsAre(1, 2, 3));
    EXPECT_EQ(card.space, Theme::Space("large"));
    ASSERT_EQ(card.faces.size(), 2u);
    EXPECT_EQ(card.faces[0].mood, Mood::Angry);
    EXPECT_EQ(card.faces[0].color, Theme::Colour("gold"));
    EXPECT_EQ(inner.title->text, "Inner");
    EXPECT_EQ(inner.badge.Get(), node->Find("far"));
}

TEST_F(TemplateTest, SaysWhatDoesNotFitAndLeavesNothingBehind) {
    Blueprints::Define("ui/Part", "<node/>");
    const std::pair<const char*, const char*> cases[] = {
        {"<node>\n<buton/></node>", "Sample.xml:2: <buton>: there is no such element"},
        {"<node>\n\n<text name='a' txet='b'/></node>", "Sample.xml:3: <text> 'a': nothing reads the attribute txet"},
        {"<node><row></node>", "mismatch"},
        {"<text>Hello</text>", "outside the attributes"},
        {"<node size='1' size='2'/>", "given twice"},
        {"<node is='Nothing'/>", "no component is named Nothing"},
        {"<node is='SampleCard' choices=''/>", "SampleCard.title: there is no node"},
        {"<node is='SampleCard' choices=''><text name='title' repeat='2'/></node>", "title: there are several"},
        {"<node is='SampleCard' choices=''><node name='title'/></node>", "title: its node has no Text"},
        {"<node is='SampleCard'><text name='title'/></node>", "choices: there is no node"},
        {"<node is='SampleCard' choices=''><text name='title'/><faces mod='Calm'/></node>", "attribute mod"},
        {"<node is='SampleCard' choices=''><text name='title'/><faces mood='Sad'/></node>", "mood: 'Sad'"},
        {"<node anchor='tpo'/>", "anchor: 'tpo'"},
        {"<node size='10 wide'/>", "size: 'wide'"},
        {"<text style='fancy'/>", "fancy"},
        {"<audioSource clip='hum'/>", "clip: sounds.csv has no clip 'hum'"},
        {"<row panel='fancy'/>", "fancy"},
        {"<image sprite='unheard_of'/>", "unheard_of"},
        {"<list/>", "needs a cell"},
        {"<use template='ui/Absent'/>", "no template 'ui/Absent'"},
        {"<use template='ui/Part' icon.size='3'/>", "no node for icon.size"},
        {"<node><use template='ui/Sample'/></node>", "uses itself"},
    };
    for (const auto& [xml, why] : cases)
        EXPECT_THAT(Refusal(xml), AllOf(HasSubstr("ui/Sample.xml:"), HasSubstr(why))) << xml;
    EXPECT_TRUE(root.children.empty());
}

TEST_F(TemplateTest, ASubclassTakesItsWidgetsPlace) {
    Node* node = Build(R"(<button is="SampleButton" text="Buy" price="5"/>)");
    ASSERT_EQ(node->components.size(), 1u);
    EXPECT_EQ(node->Get<SampleButton>()->text, "Buy");
    EXPECT_EQ(node->Get<SampleButton>()->price, 5);
}

TEST_F(TemplateTest, ThingsInSpaceHaveNoRectangle) {
    Node* node = Build(R"(<node at="1 2 3" scale="2"><picture name="body" size="3 4" at="1 0"/></node>)");
    EXPECT_EQ(node->Find("body")->box, nullptr);
    EXPECT_EQ(node->Find("body")->Get<Picture>()->size, (Vec2{3, 4}));
    EXPECT_EQ(node->Find("body")->WorldPosition(), Vec3(3, 2, 3));
}

TEST_F(TemplateTest, UsesAnotherWithOtherAttributesAndMoreChildren) {
    Blueprints::Define("ui/Frames", R"(<templates>
        <column name="Frame" size="100"><text name="title" text="Untitled"/><row name="body" slot="true"/></column>
        <use name="Stall" template="ui/Frame" title.text="Stall"/>
      </templates>)");
    Node* node = Build(R"(<use template="ui/Frame" size="50" title.text="Mine"><node name="extra"/></use>)");
    EXPECT_EQ(node->Size(), (Vec2{50, 50}));
    EXPECT_EQ(node->Find("title")->Get<Text>()->text, "Mine");
    EXPECT_EQ(node->Find("extra")->Parent()->name, "body");

    Show("ui/Stall");
    EXPECT_EQ(TextOf("Stall"), "Stall");
    Show("ui/Frame");
    EXPECT_EQ(TextOf("Frame"), "Untitled");
}

TEST_F(TemplateTest, CellsAreClonedOnceAndStayTogether) {
    Node* column = ShowXml(R"(<column><text text="head"/><text name="cell" text="-"/><text text="foot"/></column>)");
    Text* cell = Find("cell").Get<Text>();
    cell->text = "a";
    ShowCells(cell, 3).back()->text = "c";
    EXPECT_EQ(TextOf("tested"), "head a - c foot");
    EXPECT_TRUE(ShowCells(cell, 0).empty());
    EXPECT_EQ(TextOf("tested"), "head foot");
    ShowCells(cell, 2);
    EXPECT_EQ(TextOf("tested"), "head a - foot");
    EXPECT_EQ(column->children.size(), 5u);
}

TEST_F(TemplateTest, KeysFollowTheLanguageUntilCodeSetsAnotherText) {
    localize = [](std::string_view key) { return "en:" + std::string(key); };
    ShowXml(R"(<text text="@gone"/>)");
    ShowXml(R"(<row><button text="@yes"/><text name="set" text="@no"/><text text="@@me"/></row>)");
    EXPECT_EQ(TextOf("tested"), "en:yes en:no @me");
    Find("set").Get<Text>()->text = "@42";
    localize = [](std::string_view key) { return "de:" + std::string(key); };
    LanguageChanged();
    EXPECT_EQ(TextOf("tested"), "de:yes @42 @me");
}
