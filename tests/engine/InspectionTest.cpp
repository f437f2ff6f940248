#include <gmock/gmock.h>

#include "GameTest.h"
#include "engine/canvas/Widgets.h"
#include "engine/script/Inspection.h"

namespace {

using Inspect = GameTest;

TEST_F(Inspect, NamesEachFlawOnce) {
    const std::pair<std::string, std::string> cases[] = {
        {R"(<text text="ui_btn_yes +3"/>)", "bare key"},
        {R"(<text text="Stage {0:N0}"/>)", "unfilled"},
        {R"(<text text="&#x10fffd;"/>)", "no font"},
        {R"(<text text="Small" fontSize="15"/>)", "15 units"},
        {R"(<node scale="0.5"><text text="Scaled"/></node>)", "12 units"},
        {R"(<text text="Far too long for this box" size="100 30"/>)", "has 100 x 30"},
        {R"(<button text="Donaudampfschifffahrt" size="90 64"/>)", "within a word"},
        {R"(<row panel="inset" width="80"><text text="Wider than its row"/></row>)", "has 80 x 30"},
        {R"(<column name="plate" panel="inset" width="80"><text text="Wider than its column"/></column>)",
         "runs out of"},
        {R"(<node clip="true" size="60"><text text="Wider than its clip" anchor="center"/></node>)", "is cut"},
        {R"(<text text="At the edge" anchor="left" at="-20 0"/>)", "is cut"},
        {R"(<text text="Stage 12002"/>)", "without commas"},
        {R"(<text text="Covered"/><button size="90 64" anchor="center" at="60 0"><image sprite="disc"/></button>)",
         "lies below"},
        {R"(<row><text text="Daily reward"/><panel style="badge" with="BesideTexts" size="22" anchor="right"/></row>)",
         "lies below"},
        {R"(<button anchor="center" size="64"><text text="Go"/></button><image sprite="disc" with="BesideTexts" size="100" anchor="center"/>)",
         "lies below"},
        {R"(<text text="Hold AUTO in a fight"/><text text="Version 1.0" anchor="center" at="60 8"/>)", "lies below"},
        {R"(<text text="12/29"/><image sprite="disc" size="44" anchor="center" at="40 0"/>)", "lies below"},
        {R"(<text text="$19.99"/><panel style="badge" size="60 26" anchor="center" at="40 0"/>)", "lies below"},
        {R"(<image sprite="missing"/>)", "picture is missing"},
        {R"(<button size="80" anchor="top" at="0 60"/>)", "off the screen"},
        {R"(<button size="80" scale="0.25"/>)", "touch area is 32 x 32"},
        {R"(<row gap="8"><button size="40" repeat="2"/></row>)", "overlaps"},
        {R"(<popup size="400"><button size="80"/><button name="lid" size="90" anchor="center"/></popup>)", "covered"},
    };
    for (const auto& [xml, flaw] : cases) {
        Node* shown = ShowXml("<canvas>" + xml + "</canvas>");
        EXPECT_THAT(InspectScreen(), testing::ElementsAre(testing::HasSubstr(flaw))) << xml;
        EXPECT_THROW(Play("inspect"), std::runtime_error);
        shown->Destroy();
    }
}

TEST_F(Inspect, LetsPassWhatIsMeantToBeSo) {
    for (
        const std::string xml : {
            R"(<text text="Shrinks to fit" size="120 30"/>)",
            R"(<row gap="24"><button size="40" repeat="2"/></row>)",
            R"(<button size="200"><button size="30" anchor="top-right"/></button>)",
            R"(<scroll size="300 100"><column><button text="Line" repeat="20"/></column></scroll>)",
            R"(<popup size="400"><row><hscroll size="100 80"><row><button size="64" repeat="3"/></row></hscroll><button size="100 80"/></row></popup>)",
            R"(<text text="ui_behind"/><button size="40" repeat="2"/><blocker color="$dim"/>)",
            R"(<text text="User1000001, 불꽃1000, 2026/01/05, 05/01/2026, 2026. 01. 05., 12,002, 2000.5 B and 0123-4567-89AB"/>)",
            R"(<text text="Device: 19084c83467f, 5045B9A52C39 or 904823467121"/>)",
            R"(<row padding="0 20 0 0"><text text="On a card"/><button style="none" anchor="fill"><image sprite="disc" size="20" anchor="right"/></button></row>)",
            R"(<text text="Claimed"/><panel style="plain" color="#0d0a1c99"/><image sprite="check" size="90" anchor="center"/>)",
            R"(<text text="Behind what was opened"/><popup size="120" anchor="center"><text text="Odds"/></popup>)",
            R"(<button anchor="center" size="200 68"><row anchor="fill"><text text="250"/></row></button><panel style="buttonGood" anchor="center" size="200 68"/>)",
            R"(<text text="$19.99"><panel style="plain" anchor="left" size="70 3"/></text>)",
            R"(<row padding="0 18 0 0"><text text="Mail"/><panel style="badge" with="BesideTexts" size="22" anchor="right"/></row>)",
            R"(<node with="Uninspected" scale="0.2"><button text="Mine"/></node>)",
            R"(<group alpha="0"><text text="ui_faded"/></group>)",
        }) {
        Node* shown = ShowXml("<canvas>" + xml + "</canvas>");
        EXPECT_THAT(InspectScreen(), testing::IsEmpty()) << xml;
        shown->Destroy();
    }
}

TEST_F(Inspect, ASmallButtonTakesTouchesAroundItsPicture) {
    ShowXml(R"(<canvas><button name="small" size="20"/></canvas>)");
    int clicks = 0;
    Find("small").Get<Button>()->onClick += [&] { clicks++; };
    Drag({670, 390}, {668, 388});
    EXPECT_EQ(clicks, 1);
    Drag({674, 360}, {674, 360});
    EXPECT_EQ(clicks, 1);
}

}  // namespace
