// Base of the tests of what the player owns and does: the test tables, the game clock at GameTest::kStartDate, the
// event bus, and a new record in a running game.
#pragma once

#include <string>
#include <vector>

#include "GameTest.h"
#include "TestTables.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"

class PlayerTest : public GameTest {
protected:
    using Player = PlayerDataManager;

    PlayerTest();
    ~PlayerTest() override;

    static KZ::PlayerData& Record() { return Player::GetPlayerData(); }

    // Ends the game without a word, as a kill does, and starts it again `secondsAway` later from the data folder and
    // the server's copy. Call Player::Save() first to keep the record as it is.
    void Restart(double secondsAway = 0);

    // The analytics events of this name since the last call, each as its own parameters' values with commas between
    // them.
    std::vector<std::string> TakeReports(std::string_view name);

private:
    void Start();

    Node* managers = nullptr;
    std::vector<std::pair<std::string, std::string>> reports;
};
