#include <gmock/gmock.h>

#include "GameTest.h"
#include "engine/canvas/Widgets.h"
#include "engine/io/Storage.h"
#include "engine/scene/Tween.h"

using testing::HasSubstr;

class ScriptTest : public GameTest {
protected:
    ScriptTest() {
        screen = ShowXml(R"(<canvas>
            <button name="ok" anchor="bottom-left" text="Below"/>
            <blocker name="Ask" hidden="true"><popup width="400">
              <text name="title" text="&lt;b>Sure?&lt;/b>"/><input name="code" text="old"/>
              <row><node name="ok" repeat="2"><button text="Choice {n}"/></node></row>
            </popup></blocker></canvas>)");
        for (Button* button : screen->GetBelow<Button>()) button->onClick += [this, button] { tapped = button->text; };
    }
    std::string Output(std::string_view script) {
        testing::internal::CaptureStdout();
        std::string failure;
        try {
            Play(script);
        } catch (const std::exception& error) {
            failure = error.what();
        }
        return testing::internal::GetCapturedStdout() + failure;
    }

    Node* screen;
    std::string tapped;
};

TEST_F(ScriptTest, WaitsNoLongerThanItMust) {
    After(1, [&] { screen->Find("Ask")->SetActive(true); });
    After(3, [&] { screen->Find("Ask")->SetActive(false); });
    const int64_t start = Clock::frame;
    Play("# a comment\r\n\r\nrun 0.5\r\nuntil title 0.5\r\nuntil title 0\r\ngone Ask 60");
    EXPECT_EQ(Clock::frame - start, 180);
}

TEST_F(ScriptTest, ReachesWhatAFingerWould) {
    Tap("ok");
    EXPECT_EQ(tapped, "Below");
    screen->Find("Ask")->SetActive(true);
    Tap("ok");
    EXPECT_EQ(tapped, "Choice 1");
    Tap("ok", 2);
    EXPECT_EQ(tapped, "Choice 2");
    EXPECT_EQ(Output("type code two words\nprint code\nprint title\nprint ok\nprint Ask/ok 2"),
              "two words\nSure?\nBelow\nChoice 2\n");
    EXPECT_THAT(Output("nodes"), HasSubstr("\n  ok 0 0 140 64 control \"Below\"\n"));
}

TEST_F(ScriptTest, SavesTheScreen) {
    Play("shot " + folder + "/a shot.png");
    EXPECT_THAT(Files::Read(folder + "/a shot.png").value(), testing::StartsWith("\x89PNG"));
}

TEST_F(ScriptTest, FailsWithTheLineAndTheReason) {
    const std::pair<const char*, const char*> cases[] = {
        {"run 0\n\njump", "line 3: jump: there is no such command"},
        {"run", "a number is missing"},
        {"run soon", "'soon'"},
        {"run -1", "no such time"},
        {"run nan", "endless"},
        {"run 0 fast", "'fast' is too much"},
        {"until Ask 0.1", "'Ask' did not appear"},
        {"gone ok 0.1", "'ok' is still visible"},
        {"tap title", "'title' is not visible"},
        {"tap ok 2", "not visible so often"},
        {"type ok text", "'ok' is no input"},
        {"shot /no/such/folder/a.png", "cannot write"},
        {"record a.json", "no player"},
    };
    for (const auto& [script, why] : cases) EXPECT_THAT(Output(script), HasSubstr(why));
    EXPECT_THAT(TakeFault(), HasSubstr("a.png"));
    screen->Find("Ask")->SetActive(true);
    EXPECT_THAT(Output("tap title"), HasSubstr("no control"));
    EXPECT_THAT(Output("tap ok 3"), HasSubstr("'ok' is covered by tested/Ask"));
}
