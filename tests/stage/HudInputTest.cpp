/*
 * Drives the skill sticks, the weapon swap and automatic play, and checks what is cast and how
 * fast time runs. Hold puts a finger on a stick and LetGo lifts it; in between the HUD asks the
 * noted caster whether the skill may be used, shows its range and slows the clock. The tests then
 * read the caster's list of casts and Clock::scale. A cast skill stays on cooldown until a test
 * clears it, so casting it twice needs cooling.clear() in between.
 */
#include "HudTest.h"
#include "core/PlayerPrefEx.h"
#include "data/spec/SpecDataManager.h"
#include "rules/CloverFormulas.h"

namespace {

using Casts = std::vector<int>;

class HudInput : public HudTest {
protected:
    HudInput() {
        // The levels are written first, and the refresh then makes the sticks follow them. The
        // hero may act but not walk, so he keeps his place while skills are tried.
        for (Skill& skill : Player::GetSkillDataSet().activeSkillList) skill.level = 1;
        CvsInGame::RefreshUnlockSkill();
        hero->_updateLock = false;
        hero->_moveLock = true;
    }

    Vec2 Place(std::string_view name) { return Find(name).Bounds().Center(); }
    // Press and move each get a frame of their own, so the stick has its start before it is
    // pulled. The finger stays down until LetGo.
    void Hold(std::string_view stick, Vec2 way = {}, int finger = 0) {
        Input::Press(Place(stick), finger);
        Frame();
        Input::Move(Place(stick) + way, finger);
        Frame();
    }
    void LetGo(int finger = 0) {
        Input::Release(finger);
        Frame();
    }
    void DoubleTheGameSpeed() {
        SpecDataManager::gameSpeedList = {1, 2};
        Record().gameSpeedIdx = 2;
        bonuses.cached.ad_remove = 1;
        ASSERT_EQ(Utils::GetTimeScaleGameSpeed(), 2);
    }
    void PlayByItself() {
        CvsInGame::_auto = true;
        Dummy({30, 0});
    }
};

TEST_F(HudInput, AimingSlowsTimeAndTheReleaseCastsAtTheChosenGameSpeed) {
    DoubleTheGameSpeed();
    Hold("skill2", {0, 200});
    // Bullet time comes in two steps: 0.5 with the press, 0.1 once the finger has stayed for a
    // quarter of a second. The release returns to 2, the chosen speed, and not to 1.
    EXPECT_EQ(Clock::scale, 0.5);
    EXPECT_FALSE(caster->range->Active()) << "a tap shows no indicator";
    Run(0.25);
    EXPECT_EQ(Clock::scale, 0.1);
    EXPECT_TRUE(caster->range->Active());
    EXPECT_TRUE(CvsInGame::IsSkillUse());

    LetGo();
    EXPECT_EQ(Clock::scale, 2);
    EXPECT_EQ(caster->casts, Casts{1});
    EXPECT_NEAR(caster->aim.y, 1, 1e-6);
    EXPECT_FALSE(caster->range->Active());
    EXPECT_FALSE(Visible("skill2/background"));
}

TEST_F(HudInput, ThereIsNoBulletTimeForAChargeOrWhileWalking) {
    caster->charged = 0;
    Hold("skill1");
    Run(0.5);
    EXPECT_EQ(Clock::scale, 0.5);
    LetGo();

    Play("stick 1 0");
    Hold("skill2");
    Run(0.5);
    EXPECT_GE(Clock::scale, 0.5);
}

TEST_F(HudInput, NeverSetsAStoppedGameGoing) {
    Hold("skill1");
    Run(0.5);
    TimeScale::Set(0);
    Run(0.1);
    LetGo();
    Hold("skill2");
    CvsInGame::ResetInput();
    EXPECT_EQ(Clock::scale, 0);
}

TEST_F(HudInput, SomePressesAndReleasesCastNothing) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"a window opened", [] { CvsInGame::ClearInput(); }},
        {"the HUD was hidden", [] { CvsInGame::ins->node->SetActive(false), CvsInGame::ins->node->SetActive(true); }},
        {"the stage ended",
         [&] { game->_isPlaying = false, LetGo(), CvsInGame::ResetInput(), game->_isPlaying = true; }},
        {"stunned", [&] { hero->_ccEntity->PushCnt(eCCType::Stun, 5); }}};
    // The stun stands last in the list because nothing in the loop lifts it again, and a later
    // case would inherit it.
    for (const auto& [what, happen] : cases) {
        Hold("skill1");
        Run(0.3);
        happen();
        LetGo();
        EXPECT_EQ(caster->casts, Casts{}) << what;
        EXPECT_EQ(Clock::scale, 1) << what;
        EXPECT_FALSE(CvsInGame::IsSkillUse()) << what;
    }
}

TEST_F(HudInput, ASkillWithoutAimIsCastOnceByThePressAndARefusedOneLeavesTimeAlone) {
    caster->atOnce = 3;
    Hold("skill4");
    EXPECT_EQ(caster->casts, Casts{3});
    LetGo();
    // The first cast left the skill cooling, so this press is refused and must not slow time.
    Hold("skill4");
    EXPECT_EQ(Clock::scale, 1);
    LetGo();
    EXPECT_EQ(caster->casts, Casts{3});
}

TEST_F(HudInput, OfTwoFingersOnlyTheLaterOneCasts) {
    Hold("skill1");
    Hold("skill2", {}, 1);
    LetGo();
    EXPECT_EQ(caster->casts, Casts{});
    LetGo(1);
    EXPECT_EQ(caster->casts, Casts{1});
}

TEST_F(HudInput, TheTutorialWantsItsOwnDirection) {
    game->_stageType = eStageType::Tutorial;
    game->_isPlaying = false;
    for (const auto& [degrees, casts] : {std::pair(0, 0u), {20, 0u}, {170, 0u}, {10, 1u}, {-10, 2u}}) {
        // The cooldown left by a cast would refuse the next direction. The expected counts add up
        // over the cases: 10 degrees makes the first cast, -10 the second.
        caster->cooling.clear();
        Hold("skill1", Heading(degrees) * 80);
        LetGo();
        EXPECT_EQ(caster->casts.size(), casts) << degrees;
    }
}

TEST_F(HudInput, AutomaticPlayTriesTheSticksInTheOrderOfTheWeapon) {
    PlayByItself();
    EXPECT_EQ(caster->casts, Casts{}) << "not before a quarter of a second";
    Run(0.3);
    EXPECT_EQ(caster->casts, (Casts{3, 0, 2, 1}));

    hero->RefreshWeaponType(eWeaponClass::Dagger);
    CvsInGame::RefreshSkill();
    // Skill numbers start at 1 and types at 0: skill 12 is type 11 and is locked here, skill 9 is
    // type 8 and is switched off. Of the dagger's four, 10 and 9 are left.
    Player::GetSkill(12)->level = 0;
    PlayerPrefEx::setInt("AUTO_SKILL_TOGGLE9", 0);
    CvsInGame::RefreshUnlockSkill();
    caster->casts.clear();
    Run(0.3);
    EXPECT_EQ(caster->casts, (Casts{10, 9}));
}

TEST_F(HudInput, AutomaticPlayWaitsForAChargeAndForTheMovementStick) {
    caster->charged = 0;
    Play("stick 0 1");
    PlayByItself();
    Run(1);
    EXPECT_EQ(caster->casts, Casts{}) << "pushed along one axis, the stick is in use";
    Play("stick 0 0");
    Run(1);
    // Next in order is 0, the charge. It is held for a while, and 2 and 1 have to wait until it is
    // let go.
    EXPECT_EQ(caster->casts, Casts{3});
    Run(0.7);
    EXPECT_EQ(caster->casts, (Casts{3, 0, 2, 1}));
}

TEST_F(HudInput, SticksShowCooldownsAndLocks) {
    // The text is the whole seconds plus one, so 2.7 reads 3, 0.3 reads 1 and 2 reads 3. The fill
    // is the share left: 2.7 of 9 seconds is 0.3.
    caster->cooling = {{0, 2.7f}, {1, 0.3f}, {2, 2}};
    hero->_updateLock = true;
    Frame();
    EXPECT_EQ(TextOf("skill1/txtCool") + TextOf("skill2/txtCool") + TextOf("skill3/txtCool"), "313");
    EXPECT_NEAR(Find("skill1/imgCool").Get<Image>()->fill, 0.3, 1e-6);
    EXPECT_EQ(Find("skill4/imgCool").Get<Image>()->fill, 1) << "ready, but the hero cannot act";
    EXPECT_FALSE(CvsInGame::IsAllSkillCoolTimeInProgress());
    caster->cooling[3] = 1;
    Frame();
    EXPECT_TRUE(CvsInGame::IsAllSkillCoolTimeInProgress());

    caster->cooling.clear();
    Player::GetSkill(3)->level = 0;
    CvsInGame::RefreshUnlockSkill();
    Hold("skill3");
    EXPECT_TRUE(Visible("skillLock3"));
    EXPECT_FALSE(Visible("skill3/background"));
    EXPECT_EQ(Clock::scale, 1);
}

TEST_F(HudInput, ANewSkillSparklesUntilItsStickIsUsed) {
    WeaponProficiency& proficiency = Player::GetWeaponProficiency(eWeaponClass::Greatsword);
    proficiency.level = 3;
    proficiency.OnChangeWeaponProficiency();
    Tap("skill2");
    EXPECT_TRUE(Find("skill3").Find("fxSkillUnlock3")->Active());
    Tap("skill3");
    EXPECT_FALSE(Find("skill3").Find("fxSkillUnlock3")->Active());
}

TEST_F(HudInput, TheSwapNeedsTwoWeaponsAndThenCoolsDown) {
    bonuses.relics = {{Relic::SwapDamageChance, 101}, {Relic::SwapStun, 101}};
    Tap("swapButton");
    EXPECT_EQ(CvsInGame::ins->_swapCoolTime, 0);
    EXPECT_FALSE(Visible("hideOnSoleWeapon"));

    Equip(kBow, 1);
    Tap("swapButton");
    EXPECT_EQ(hero->_weaponType, eWeaponClass::Bow);
    EXPECT_EQ(Find("skill1").Get<VariableJoystick>()->_skillType, eSkillType::DashShot);
    EXPECT_EQ(Find("swapButton/iconImage").Get<Image>()->sprite, Sprite("eq_4"));
    EXPECT_EQ(TextOf("txtSwapCool"), "11");
    EXPECT_FLOAT_EQ(hero->_ccEntity->_damagePerBuff, 0.1f);

    // After 11 seconds the swap is still refused, which the count of 1 below shows; one second
    // later it works.
    Run(11);
    Tap("swapButton");
    EXPECT_EQ(Player::GetWeaponSwapCount(), 1);
    EXPECT_EQ(caster->stuns, 1);
    Run(1);
    EXPECT_EQ(TextOf("txtSwapCool"), "");
    Tap("swapButton");
    EXPECT_EQ(hero->_weaponType, eWeaponClass::Greatsword);
}

TEST_F(HudInput, ASwapEndsTheAimingAndItsBulletTime) {
    Equip(kBow, 1);
    Player::GetSkill(6)->level = 0;
    for (const char* stick : {"skill2", "skill1"}) {  // the swap locks the first, and gives the second another skill
        Hold(stick);
        Run(0.3);
        // Without this the second round's swap would be refused by the cooldown of the first.
        CvsInGame::ins->_swapCoolTime = 0;
        CvsInGame::OnClickChangeWeapon(true);
        LetGo();
        EXPECT_EQ(Clock::scale, 1) << stick;
        EXPECT_EQ(caster->casts, Casts()) << stick;
    }
}

TEST_F(HudInput, AutomaticPlaySwapsAwayFromTheClassesThatAllowIt) {
    Equip(kBow, 1);
    PlayerPrefEx::setInt("AUTO_SWAP_TOGGLE_2", 0);
    game->_stageType = eStageType::Master;
    PlayByItself();
    EXPECT_EQ(hero->_weaponType, eWeaponClass::Greatsword);
    game->_stageType = eStageType::Wave;
    // 13 seconds outlast the swap's cooldown, so a second swap would have had time to happen; the
    // count of 1 shows that the bow, whose toggle 2 is off, is not left again.
    Run(13);
    EXPECT_EQ(hero->_weaponType, eWeaponClass::Bow);
    EXPECT_EQ(Player::GetWeaponSwapCount(), 1);

    CvsInGame::_auto = false;
    CvsInGame::ins->_swapCoolTime = 5;
    Player::SetLevel(5);
    // At level 5 the call changes nothing; at level 4 it swaps even with 5 seconds of cooldown
    // left.
    CvsInGame::ForceMissionWeaponChange(eWeaponClass::Greatsword);
    EXPECT_EQ(hero->_weaponType, eWeaponClass::Bow);
    Player::SetLevel(4);
    CvsInGame::ForceMissionWeaponChange(eWeaponClass::Greatsword);
    EXPECT_EQ(hero->_weaponType, eWeaponClass::Greatsword);
}

}  // namespace
