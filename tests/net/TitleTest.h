// Base of the tests that begin at the title screen, with the local server and an empty game scene.
#pragma once

#include <gmock/gmock.h>
#include <unistd.h>

#include <functional>
#include <optional>

#include "GameTest.h"
#include "TestServer.h"
#include "engine/io/Storage.h"
#include "engine/scene/Blueprint.h"

class TitleTest : public GameTest {
protected:
    TitleTest() { Blueprints::Define("scenes/Game", "<node/>"); }

    void Launch() {
        Scenes::Load("Title");
        Settle();
    }
    void Settle() { Run(0.5); }  // until the login waits for the player, or has ended
    void Press(std::string_view button) {
        Tap(button);
        Settle();
    }
    void EnterAsGuest() {
        Launch();
        Press("guestButton");
    }
    bool InGame() const { return root.Find("Game") && !root.Find("Title"); }

    // A run of the game before this one, in a process of its own. It ends like a killed one, unless it quits.
    void EarlierRun(const std::function<void()>& play) {
        const auto run = [&] {
            play();
            _exit(HasFailure() || !Faults::logged.empty());
        };
        EXPECT_EXIT(run(), testing::ExitedWithCode(0), "");
        Files::SetDataFolder(folder);
        server.emplace();
    }
    void EarlierRunAsGuest() {
        EarlierRun([this] {
            EnterAsGuest();
            EXPECT_TRUE(InGame());
            Loop::Quit();
            Frame();
        });
    }

    std::optional<TestServer> server{std::in_place};
};
