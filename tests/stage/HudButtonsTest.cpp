// Which buttons the HUD shows, the player's own layout, the zoom, and the pickups of a boss stage.
#include <gmock/gmock.h>

#include "StageTest.h"
#include "battle/field/SpeechBubble.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/HeroEntity.h"
#include "core/PlayerPrefEx.h"
#include "data/AutoPlay.h"
#include "data/spec/SpecDataManager.h"
#include "engine/script/Probe.h"
#include "engine/world/Camera.h"
#include "equipment/model/EquipmentRecords.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/hud/ButtonLayout.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/Gimmick.h"
#include "ui/stack/PopupManager.h"

namespace {

// SetUp boots the game before every test. The tests then tap, drag and let time run, or call HUD
// functions directly, and read the result from the live nodes and the record.
class HudButtons : public StageTest {
protected:
    void SetUp() override {
        BootAt(1);
        Disarm();
    }
    // The best stage is written straight into the record, so the HUD is refreshed by hand before a
    // test looks at the buttons.
    static void Reach(uint64_t best) {
        Record()._bestStageObscured = best;
        CvsInGame::RefreshDailyRwdBtn();
    }
    // Index 0 is also the number at the end of the preference keys that the damaged layout test
    // writes, so the two have to stay in step.
    static Node& Skill() { return *CvsInGame::ins->tsRealBtnList.at(0); }
    static void ApplyLayout() { ButtonLayout::ButtonPositionSetting(CvsInGame::ins->tsRealBtnList); }
};

TEST_F(HudButtons, OpenAtTheirStagesAndLeaveInADungeon) {
    const uint64_t clover = SpecDataManager::GetStageOption("CLOVER_UNLOCK_STAGE");
    const uint64_t passes = SpecDataManager::GetStageOption("SEASONPASS_OPEN_STAGE");
    // The two options count differently: the clover appears one stage after its option, the pass
    // at the option itself. With both options at 50, the clover would be hidden at 50 and shown at
    // 51, the pass hidden at 49 and shown at 50.
    for (const auto& [button, first] : {std::pair{"cloverButton", clover + 1}, {"vipButton", passes}}) {
        Reach(first - 1);
        EXPECT_FALSE(Visible(button)) << button;
        Reach(first);
        EXPECT_TRUE(Visible(button)) << button;
    }
    Game()._stageType = eStageType::Gold;
    Reach(1000);
    EXPECT_FALSE(Visible("vipButton"));
    EXPECT_TRUE(Visible("cloverButton"));
}

TEST_F(HudButtons, OnlyTimeRunsACloverDown) {
    int32_t& secondsLeft = Record().clover.cloverEndTimeSecondsList.at(0) = 10;
    CvsInGame::UpdateCloverBuffIcon();
    EXPECT_EQ(secondsLeft, 10);
    // The countdown has to go on while the HUD is hidden. After 3.1 seconds 10 becomes about 7;
    // the tolerance of 1 allows for where the ticks fall.
    CvsInGame::ins->node->SetActive(false);
    Run(3.1);
    EXPECT_NEAR(secondsLeft, 7, 1);
}

TEST_F(HudButtons, TheEditorMovesAndScalesAControlForGoodAndBack) {
    const Vec2 home = Skill().WorldPosition(), place{500, 200};
    PopupManager::Open(PopupType::PopupButtonSetting);
    Run(0.5);
    Input::Press(Screen::FromCanvas(home));
    Run(0.1);
    Input::Move(Screen::FromCanvas(place));
    Run(0.1);
    Input::Release();
    Run(0.1);
    // The percentage lies 50 above the slider's share: 0.73 gives 123%, which must come back from
    // the saved layout as a scale of 1.23.
    Find("sizeSlider").Get<Slider>()->onChange(0.73);
    EXPECT_EQ(TextOf("txtSize"), "123%");
    Tap("buttonSave");

    Skill().SetWorldPosition(home);  // as after a restart, the saved layout is all that there is
    Skill().scale = {1, 1, 1};
    ApplyLayout();
    EXPECT_LT((Vec2(Skill().WorldPosition()) - place).Length(), 0.1);
    EXPECT_NEAR(Skill().scale.x, 1.23, 0.001);

    Tap("buttonReset");
    Tap("buttonSave");
    EXPECT_LT((Vec2(Skill().WorldPosition()) - home).Length(), 0.1);
    EXPECT_EQ(Skill().scale.x, 1);
}

TEST_F(HudButtons, HoldingAutoOpensWhatItMayDoWithTheWeaponsCarried) {
    const auto hold = [&] {
        Input::Press(Screen::FromCanvas(Find("autoButton").Bounds().Center()));
        Run(0.7);
        Input::Release();
        Run(0.6);
    };
    hold();
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::PopupAutoSetting)) << "still locked";

    Reach(1000);
    constexpr int kBow = 4;
    const auto bow = std::make_shared<EquipmentItem>(kBow, 1, 0);
    Player::GetEquipmentInventory().AddEquipment(bow, "test", "gift");
    Player::GetEquipmentInventory().TryEquipItem(bow, 1);
    hold();
    ASSERT_TRUE(PopupManager::IsOpened(PopupType::PopupAutoSetting));
    EXPECT_FALSE(CvsInGame::_auto) << "a press that was held is no click";
    PopupManager::CloseAll();
    const Vec2 button = Screen::FromCanvas(Find("autoButton").Bounds().Center());
    // A drag that ends where it began is a click. Were both clicks to toggle, auto would go on and
    // off again and end as false.
    for (int click = 0; click < 2; click++) Drag(button, button);
    EXPECT_TRUE(CvsInGame::_auto) << "a double click is one";
    TutorialManager::canStartDialogue = false;
    for (int press = 0; press < 2; press++) hold();
    EXPECT_TRUE(CvsInGame::_auto) << "a lesson wants it on, however long and often it is pressed";
    TutorialManager::canStartDialogue = true;
    hold();
    Play("tap toggleList 2\ntap skillThumImageList 5\ntap autoSwapToggle\ntap autoSwapToggle\ntap autoSwapToggle");
    // Gathers the refused keys out of 16 skills and 4 swaps, so the exact list also proves that
    // the untouched ones are still allowed. Three taps on the one swap toggle end with keys 1 and
    // 2 both refused.
    std::vector<std::string> forbidden;
    for (int skill = 1; skill <= 16; skill++)
        if (!AutoPlay::Allows(AutoPlay::SkillKey(skill))) forbidden.push_back(AutoPlay::SkillKey(skill));
    for (int weapon = 1; weapon <= 4; weapon++)
        if (!AutoPlay::Allows(AutoPlay::SwapKey(weapon))) forbidden.push_back(AutoPlay::SwapKey(weapon));
    EXPECT_THAT(forbidden, testing::ElementsAre("AUTO_SKILL_TOGGLE2", "AUTO_SKILL_TOGGLE5", "AUTO_SWAP_TOGGLE_1",
                                                "AUTO_SWAP_TOGGLE_2"));
}

// Saved without a change in a window of one shape, and loaded by a start in the other.
TEST_F(HudButtons, ALayoutHoldsOnAScreenOfAnotherShape) {
    const auto& controls = CvsInGame::ins->tsRealBtnList;
    const auto places = [&] {
        std::vector<Vec3> all;
        for (const Node* control : controls) all.push_back(control->WorldPosition());
        return all;
    };
    const std::vector<Vec3> narrow = places();
    // Each round saves in the shape the round before left behind and loads in the next: first from
    // the starting shape into 2400 by 1080, then from there into 1280 by 720.
    for (const Vec2 shape : {Vec2{2400, 1080}, Vec2{1280, 720}}) {
        Play("open PopupButtonSetting\nrun 0.5\ntap buttonSave");
        PopupManager::CloseAll();
        Screen::SetPixels(shape);
        Run(0.1);
        const std::vector<Vec3> home = places();
        EXPECT_EQ(home.front().x > narrow.front().x + 100, shape.x == 2400);
        ApplyLayout();
        for (size_t i = 0; i < home.size(); i++) EXPECT_LT(Distance(places()[i], home[i]), 0.1) << i;
    }
}

TEST_F(HudButtons, ADamagedLayoutLeavesTheControlsInReach) {
    const Vec3 home = Skill().WorldPosition();
    // A decimal comma is read like a point, text that is no finite number leaves the control at
    // home, and a value beyond the edge is held 32 units inside it: on a canvas 1280 wide, 9000
    // becomes 1248.
    const std::pair<const char*, double> cases[] = {
        {"112,5", 112.5}, {"1.2.3", home.x}, {"left", home.x}, {"nan", home.x}, {"9000", Screen::CanvasSize().x - 32}};
    for (const auto& [text, x] : cases) {
        // Back to the start each time, so that a case which falls back is not judged by the place
        // the one before left, such as 112.5.
        Skill().SetWorldPosition(home);
        PlayerPrefEx::setString("NEW_BUTTON_SETTING_X_0", text);
        PlayerPrefEx::setString("NEW_BUTTON_SETTING_Y_0", "100");
        ApplyLayout();
        EXPECT_NEAR(Skill().WorldPosition().x, x, 0.01) << text;
    }
}

TEST_F(HudButtons, APinchBeginsWithoutAJumpAndTheWheelStandsInForIt) {
    const double& size = Camera::Main()->size;
    const double before = size;
    const Vec2 middle = Screen::Pixels() / 2;
    Input::Press(middle, 0);
    Input::Press(middle + Vec2(100, 0), 1);
    Run(0.1);
    EXPECT_EQ(size, before);
    // Spreading the fingers from 100 to 150 pixels zooms in, which is a smaller camera size.
    Input::Move(middle + Vec2(150, 0), 1);
    Run(0.1);
    EXPECT_LT(size, before);
    Input::Wheel(middle, {0, -100});
    Run(0.1);
    EXPECT_EQ(size, 8);
}

using Charms = HudButtons;

TEST_F(Charms, OneNearTheHeroGivesItsBuffAndAFarOneWaitsUntilPlayEnds) {
    // With his update locked the hero stays where he is, so the distances of 1 and 18 hold through
    // the four seconds.
    Hero()._updateLock = true;
    Gimmick::Drop(1, 0.1, Hero().GetPosition() + Vec3(1, 0, 0));
    Gimmick::Drop(2, 0.1, Hero().GetPosition() + Vec3(-18, 0, 0));
    Run(4);
    EXPECT_TRUE(Hero().Carries(eCCType::GimmickAtk));
    EXPECT_FALSE(Hero().Carries(eCCType::GimmickCriPer));
    EXPECT_EQ(ZTObjectPool::Live("Gimmick"), 1);
    EXPECT_TRUE(Visible("GimmickFinder"));

    Game().EnterStage(eStageType::Wave, false);
    Run(0.1);
    EXPECT_EQ(ZTObjectPool::Live("Gimmick"), 0);
    EXPECT_FALSE(Visible("GimmickFinder"));
}

TEST_F(Charms, OnesOutOfSightAreShownBetweenTheButtons) {
    Reach(1000);
    Hero()._updateLock = true;
    for (const Vec3 way : {Vec3(-18, 9, 0), Vec3(18, 9, 0), Vec3(-18, -9, 0), Vec3(18, -9, 0)})
        Gimmick::Drop(1, 0.1, Hero().GetPosition() + way);
    Run(4);
    for (int nth = 1; nth <= 4; nth++) {
        const Rect sign = Probe::GetVisible("GimmickFinder", nth).Bounds();
        for (const Node* node : Probe::Visible()) {
            if (!Probe::IsControl(*node) || node->name == "moveJoystick") continue;
            const Rect control = node->Bounds();
            // Two rectangles overlap when the centre of one lies in the other grown by the first
            // one's size. A sign 40 wide and a control 100 wide are clear of each other once their
            // centres are more than 70 apart.
            EXPECT_FALSE(Rect::Around(sign.Center(), {sign.width + control.width, sign.height + control.height})
                             .Contains(control.Center()))
                << node->name;
        }
    }
}

TEST_F(Charms, TheirWordsStayBetweenPanelsAndButtons) {
    for (const Vec3 place : {Vec3(), Vec3(0, 4, 0), Vec3(0, 12, 0), Vec3(6, 0, 0), Vec3(-6, 4, 0)}) {
        auto& words = *ZTObjectPool::PopFromPool("GimmickText", CvsInGame::ins->allButBoss)->Get<GimmickText>();
        words.Init(2, Camera::Main()->node->WorldPosition() + place);
        // Together with the 0.4 seconds below this makes 2.1, after which the words are gone, so
        // each place is judged with one text on screen.
        Run(1.7);
        const Rect seen = Probe::GetVisible("GimmickText/txtDesc").Bounds();
        EXPECT_LT(seen.y + seen.height, 615);
        EXPECT_GT(seen.x, 322);
        EXPECT_LT(seen.x + seen.width, 954);
        Run(0.4);
    }
}

TEST_F(HudButtons, TheRoomForTheFightEndsWhereThePlayerHasMovedAButton) {
    const Rect usual = CvsInGame::Room();
    // Only the right edge of the room may give way. If the room began at 320 and the button at
    // 850, the width would become 530.
    ButtonLayout::MoveWithinScreen(Skill(), 880, 400);
    const Rect room = CvsInGame::Room(), button = Skill().Bounds();
    EXPECT_EQ(room, Rect(usual.x, usual.y, button.x - usual.x, usual.height));
}

TEST_F(HudButtons, ABalloonMovesIntoTheRoomForTheFight) {
    const Camera& camera = *Camera::Main();
    auto& balloon = *ZTObjectPool::Take<SpeechBubble>("SpeechBubble");
    balloon.follower = camera.node;
    balloon.Show("The Ashen King is near!", 9, 1);
    const auto seenFor = [&](Vec3 speaker) {
        balloon.transformModifier = speaker;
        Run(0.3);
        return Screen::ToCanvas(camera.ToScreen(balloon.node->Find("textMesh")->WorldPosition()));
    };
    const Rect room = CvsInGame::Room();
    const Vec2 middle = seenFor({}), left = seenFor({-5, 9}), right = seenFor({5, 9});
    EXPECT_NEAR(middle.x, Screen::CanvasSize().x / 2, 1) << "nothing is in its way";
    // Speakers equally far to either side must leave equal margins, so both edges of the room hold
    // the balloon in the same way.
    EXPECT_NEAR(left.x - room.x, room.x + room.width - right.x, 1);
    EXPECT_GT(left.x - room.x, 50) << "half of its words";
    EXPECT_LT(left.y, room.y + room.height);
}

TEST_F(Charms, TheirWordsLeaveInTimeThoughTheGameIsSlowed) {
    TimeScale::Hold(&Game());
    auto& words = *ZTObjectPool::PopFromPool("GimmickText", CvsInGame::ins->allButBoss)->Get<GimmickText>();
    words.Init(2, Camera::Main()->node->WorldPosition());
    // The held time scale must not stretch the life of the words, so 2.1 seconds have to be enough
    // here too.
    Run(2.1);
    EXPECT_FALSE(Visible("GimmickText"));
}

}  // namespace
