#include <set>

#include "StageTest.h"
#include "battle/units/HeroEntity.h"
#include "data/GameSession.h"
#include "engine/canvas/Widgets.h"
#include "engine/world/Camera.h"
#include "growth/model/GrowthSpecs.h"
#include "progression/model/Rebirth.h"
#include "stage/scenery/BackgroundSpawner.h"
#include "stage/scenery/Follower.h"
#include "stage/scenery/Scatter.h"
#include "ui/stack/PopupManager.h"

namespace {

using enum eStageType;

class Scenery : public StageTest {
protected:
    BackgroundSpawner& Backgrounds() { return *root.GetBelow<BackgroundSpawner>().at(0); }
    Background* Shown(eStageType type, int index = 0) {
        Backgrounds().Show(type, index);
        return Backgrounds().Current;
    }
};

TEST_F(Scenery, EveryStageHasALandOfItsOwnThatIsBuiltOnce) {
    Show("backgrounds/Backgrounds");
    std::set<std::string> names;
    for (int region = 0; region < 7; region++) names.insert(Shown(Wave, region)->node->name);
    for (const eStageType dungeon : {Gold, Eq, Stone, Relics}) names.insert(Shown(dungeon)->node->name);
    TitleSpecData title;
    GameSession::_sellectedMasterDungeonTitleSpec = &title;
    for (title.weapon_class = 1; title.weapon_class <= 4; title.weapon_class++) names.insert(Shown(Master)->node->name);
    EXPECT_EQ(names.size(), 15u);

    EXPECT_EQ(Shown(Master), Shown(Wave, 1)) << "of an unknown class";
    EXPECT_EQ(Shown(Tutorial), Shown(Wave, 0));
    const auto lands = root.GetBelow<Background>();
    EXPECT_EQ(lands.size(), 15u);
    EXPECT_EQ(std::ranges::count_if(lands, &Background::Active), 1);
}

TEST_F(Scenery, ThePlayerCanSwitchTheWeatherOff) {
    BootAt(1);
    EXPECT_TRUE(Visible("motes"));
    Player::GetOption().weatherFX = false;
    Shown(Wave, 3);
    EXPECT_FALSE(Visible("motes"));
}

TEST_F(Scenery, TheCameraAndTheHorizonGoAlongWithTheHeroAndARushLiftsTheView) {
    BootAt(1);
    Game()._isRush = true;
    Follower::ins->cameraTrackingSpeed = 0.15;
    Hero().node->position = {20, 0};
    Run(2);
    EXPECT_LT(Distance(Follower::ins->node->position, {20, 5}), 0.01);
    for (int i = 0; i < 20; i++) Frame(0.1);
    EXPECT_LT(Distance(Follower::ins->node->position, {20, 5}), 0.01) << "a slow phone sees the rush from elsewhere";
    EXPECT_TRUE(Camera::Main()->Sees({20, 5}));
    EXPECT_EQ(Backgrounds().Current->node->Find("near")->position, Vec3(10, 12.9));
}

TEST_F(Scenery, APieceStaysWhereItIsFromWhereverItIsSeen) {
    const Scatter& trees =
        *ShowXml(R"(<scatter sprites="land_oak|land_pine" rows="3" clearWithin="4" chance="0.7"/>)")->Get<Scatter>();
    const auto seenFrom = [&](Vec2 camera) {
        std::vector<Vec2> places;
        for (const Scatter::Piece& piece : trees.PiecesIn(Rect::Around(camera, {22, 14})))
            if (std::abs(piece.at.x) < 8) places.push_back(piece.at);
        return places;
    };
    const std::vector<Vec2> places = seenFrom({-3, 0});
    EXPECT_GT(places.size(), 4u);
    EXPECT_EQ(places, seenFrom({2.9, 4.2}));
    for (const Vec2 place : places) EXPECT_TRUE(std::abs(place.x) >= 4 && place.y >= -1 && place.y <= 5);
}

TEST_F(Scenery, TheBannerNamesTheRegionAndHurriesOnlyOverTheWindowOfAVeteran) {
    BootAt(60, 1501);
    Node* banner = root.Find("goBgChangeUI");
    const auto secondsShown = [&] {
        banner->SetActive(true);
        return RunUntil([&] { return !banner->Active(); });
    };
    EXPECT_NEAR(secondsShown(), 2.5, 0.05);
    EXPECT_EQ(banner->Find("imgBg")->Get<Image>()->sprite, Sprite("region_emblem_2"));
    PopupManager::Open(PopupType::Exit);
    EXPECT_NEAR(secondsShown(), 0.8, 0.05);
}

TEST_F(Scenery, TheBannerNamesEachRegionThatTheHeroPlaysInNextAlsoAfterAFall) {
    BootAt(50, 51);
    const auto isNamedAfter = [this](const std::function<void()>& end) {
        end();
        bool named = false;
        RunUntil([&] { return named |= Visible("goBgChangeUI"), Game()._isPlaying && !Game()._isChangeStage; });
        return named;
    };
    const auto win = [this] {
        WinStage();
        PopupManager::CloseAll();  // an offer
    };
    const auto fall = [this] {
        Kill(Hero());
        RunUntil([] { return !Game()._isPlaying; });
    };
    EXPECT_TRUE(isNamedAfter(win));
    EXPECT_FALSE(isNamedAfter(fall));
    EXPECT_TRUE(isNamedAfter(win)) << "he is in the region before";
    EXPECT_FALSE(isNamedAfter(win));
}

TEST_F(Scenery, TheBannerOfANewRegionWaitsForTheGuardiansRewardToClose) {
    BootAt(11);
    const Node* banner = root.Find("goBgChangeUI");
    PopupManager::Open(PopupType::Exit);
    ZTGame::ins->InGameFade(1, 0.35, true);
    Run(5);
    EXPECT_FALSE(banner->Active());
    PopupManager::CloseAll();
    Run(0.5);
    EXPECT_TRUE(banner->Active());
}

TEST_F(Scenery, TheBannerOfANewRegionComesNeitherInADungeonNorInAFlight) {
    BootAt(Rebirth::MinimumStage() + 1);
    const Node* banner = root.Find("goBgChangeUI");
    const auto enterRegionBehindAWindow = [this] {
        PopupManager::Open(PopupType::Exit);
        Game().InGameFade(1, 0.35, true);
        Run(1);
    };
    enterRegionBehindAWindow();
    Game().EnterStage(Gold, false);
    Run(1);
    EXPECT_FALSE(banner->Active());
    Game().EnterStage(Wave, true);
    Run(0.5);
    EXPECT_TRUE(banner->Active());

    RunUntil([] { return Game()._isPlaying; });
    enterRegionBehindAWindow();
    EXPECT_TRUE(Game().Rebirth());
    PopupManager::CloseAll();
    Run(1);
    EXPECT_FALSE(banner->Active());
}

}  // namespace
