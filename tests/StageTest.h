// Base of the tests that play the game scene: the test tables, a signed-in guest and a server, but no title screen.
//
//     Saved().obscuredlevel = 12;  // of the server's copy, before the boot
//     BootAt(15);                  // returns when stage 15 is being played
#pragma once

#include "GameTest.h"
#include "TestServer.h"
#include "TestTables.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "stage/loop/ZTGame.h"

class Entity;
class HeroEntity;

class StageTest : public GameTest {
protected:
    using Player = PlayerDataManager;

    StageTest();

    KZ::PlayerData& Saved();  // of a player who has agreed to the terms; without it the account is new
    void ShowScene();
    void Boot();  // until the game is initialised and its first save is answered
    void BootAt(uint64_t stage, uint64_t best = 0);

    static KZ::PlayerData& Record() { return Player::GetPlayerData(); }
    static ZTGame& Game() { return *ZTGame::ins; }
    static HeroEntity& Hero();
    static std::vector<Entity*> Monsters();  // on the field

    void AddToHero(const Stat& stat);
    void Disarm();            // the hero neither hurts nor can be hurt, for good
    void Kill(Entity& unit);  // with a hit of the other side
    void AwaitNextStage();    // until it is being played
    Entity& AwaitMonster();
    void WinStage();                            // kills whatever comes
    void Touch() { Drag({8, 360}, {8, 360}); }  // nothing, but somebody is there

    TestServer server;
};
