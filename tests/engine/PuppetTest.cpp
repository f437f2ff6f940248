#include <gmock/gmock.h>

#include "GameTest.h"
#include "engine/io/Storage.h"
#include "engine/world/Puppet.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

struct PuppetTest : GameTest {
    PuppetTest() {
        Define(R"(<puppet name="dummy">
                    <part name="body"/>
                    <clip name="Attack" length="0.5"><event name="Hit" at="0.25"/><event name="Begin" at="0"/></clip>
                    <clip name="Idle" length="1"/>
                  </puppet>
                  <puppet name="slow" like="dummy"><clip name="Attack" length="1"/></puppet>
                  <puppet name="borrower"><clip name="Spell" like="slow.Attack"/></puppet>)");
        puppet->SetData("dummy");
        puppet->onEvent.Add(puppet, [this](const std::string& name) { Hear(name); });
        puppet->onComplete.Add(puppet, [this](const std::string& clip) { Hear("end " + clip); });
    }

    void Define(const std::string& puppets) {
        const std::string file = folder + "/puppets" + std::to_string(files++) + ".xml";
        Files::Write(file, "<puppets>" + puppets + "</puppets>");
        Puppets::Load(file);
    }

    void Hear(const std::string& what) { heard.push_back(what + " " + std::to_string(Clock::frame - start)); }

    Puppet* const puppet = Make<Puppet>();
    std::vector<std::string> heard;
    const int64_t start = Clock::frame;
    int files = 0;
};

TEST_F(PuppetTest, EventsAndEndsComeInTheirFramesInEveryPass) {
    puppet->Play("Attack", true);
    Run(1);
    EXPECT_THAT(heard,
                ElementsAre("Begin 1", "Hit 15", "end Attack 30", "Begin 30", "Hit 45", "end Attack 60", "Begin 60"));
}

TEST_F(PuppetTest, AFastClipSkipsNothingAndASingleOneEndsOnce) {
    puppet->speed = 100;
    puppet->Play("Attack", false);
    Run(1);
    EXPECT_THAT(heard, ElementsAre("Begin 1", "Hit 1", "end Attack 1"));
}

TEST_F(PuppetTest, AnUnknownClipEndsOnceEvenWhenItShouldLoop) {
    puppet->Play("Dance", true);
    Run(1);
    EXPECT_THAT(heard, ElementsAre("end Dance 1"));
}

TEST_F(PuppetTest, AListenerMayStartAnotherClipOrDestroyThePuppet) {
    puppet->onEvent.Add(puppet, [this](const std::string& name) {
        if (name == "Hit") puppet->Play("Idle", true);
    });
    puppet->onComplete.Add(puppet, [this](const std::string&) { puppet->node->Destroy(); });
    puppet->Play("Attack", true);
    Run(3);
    EXPECT_THAT(heard, ElementsAre("Begin 1", "Hit 15", "end Idle 75"));
}

TEST_F(PuppetTest, InheritedAndBorrowedClipsStretchWithTheirEvents) {
    puppet->SetData("borrower");
    puppet->Play("Spell", false);
    Run(2);
    EXPECT_THAT(heard, ElementsAre("Begin 1", "Hit 30", "end Spell 60"));
}

TEST_F(PuppetTest, OnlyOnACanvasAClipGoesOnInAPause) {
    TimeScale::Set(0);
    puppet->Play("Idle", false);
    Run(1);
    puppet->node->box = std::make_unique<Box>();
    Run(1);
    EXPECT_THAT(heard, ElementsAre("end Idle 120"));
}

TEST_F(PuppetTest, MalformedPuppetsNameTheFileTheElementAndTheAttribute) {
    const std::pair<std::string, std::string> cases[] = {
        {R"(<part name="arm" sprite="nope"/>)", "part 'arm': sprite: sprites.csv has no picture 'nope'"},
        {R"(<part name="arm" szie="1"/>)", "part 'arm': nothing reads the attribute szie"},
        {R"(<clip name="New"/>)", "clip 'New': length"},
        {R"(<clip name="Idle"><move part="leg" x="0:1"/></clip>)", "clip 'Idle': move 'leg': part"},
        {R"(<clip name="Idle"><move part="body" x="0.5:1 0:1"/></clip>)", "clip 'Idle': move 'body': x: the keys"},
        {R"(<clip name="Idle"><event name="Late" at="2"/></clip>)", "clip 'Idle': event 'Late': 2 lies outside"},
        {R"(<bone name="arm"/>)", "bone 'arm': cannot stand here"}};
    for (const auto& malformed : cases)
        EXPECT_THAT([&] { Define(R"(<puppet name="bad" like="dummy">)" + malformed.first + "</puppet>"); },
                    ThrowsMessage<std::exception>(HasSubstr(".xml: puppet 'bad': " + malformed.second)));
    EXPECT_THROW(puppet->SetData("bad"), std::invalid_argument);
}

}  // namespace
