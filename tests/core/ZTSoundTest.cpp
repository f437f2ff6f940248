/*
 * Checks music and effects through the ZTSound component that the fixture makes: which track is
 * heard, how pitch follows the time scale, and what ends a sound. The tests call the static
 * functions and then look at the component's sources, or at the samples that the mixer gives out.
 */
#include "PlayerTest.h"
#include "data/ZTSound.h"
#include "engine/sound/Mixer.h"
#include "ui/windows/SafeMode.h"

class GameSound : public PlayerTest {
protected:
    ZTSound* sound = Make<ZTSound>();
};

TEST_F(GameSound, AllMusicsRunAndOnlyTheChosenOneIsHeard) {
    Player::GetOption().bgm = 0.5;
    ZTSound::PlayBgm(1);
    // The last argument counts stages from 0, so 4 picks bgm_stage_5.
    ZTSound::PlayBgm(0, false, 4);
    EXPECT_EQ(sound->bgmList[0]->clip, "bgm_stage_5");
    for (const AudioSource* music : sound->bgmList) {
        EXPECT_TRUE(music->Playing()) << music->clip;
        EXPECT_EQ(music->volume, music == sound->bgmList[0] ? 0.5 : 0);
    }

    // Started with true, the track stays at volume 0 until RefreshSoundCheck gives it the player's
    // 0.5.
    ZTSound::PlayBgm(3, true);
    EXPECT_EQ(sound->bgmList[3]->volume, 0);
    ZTSound::RefreshSoundCheck();
    EXPECT_EQ(sound->bgmList[3]->volume, 0.5);

    ZTSound::StopBgm();
    SafeMode::safeMode = true;
    ZTSound::PlayBgm(0);
    EXPECT_FALSE(sound->bgmList[0]->Playing());
}

TEST_F(GameSound, SlowMotionLowersThePitchButAPauseDoesNot) {
    // Only the scales between 0 and 1 lower the pitch; 0 is a pause, and 2.0 leaves it at 1.
    for (const auto& [scale, pitch] : {std::pair(0.5, 0.9), {0.0, 1.0}, {0.2, 0.9}, {2.0, 1.0}}) {
        TimeScale::Set(scale);
        Frame();
        EXPECT_EQ(sound->bgmList[0]->pitch, pitch) << scale;
    }
}

TEST_F(GameSound, TheSameEffectTwiceInARowDiffersInPitch) {
    for (size_t i = 1; i < sound->soundList.size(); i++) {
        // Taking the larger of the ratio and its inverse makes it irrelevant whether the pitch
        // goes up or down. The limits are 2^(1/24) and 2^(1/12), about 1.0293 and 1.0595.
        const double step = sound->soundList[i]->pitch / sound->soundList[i - 1]->pitch;
        EXPECT_GT(std::max(step, 1 / step), 1.029) << i;  // a quarter tone
        EXPECT_LT(std::max(step, 1 / step), 1.06) << i;   // a half tone
    }
}

TEST_F(GameSound, TheBatterySaverEndsTheEffectsAndOnlyInterruptsTheMusic) {
    Mixer& mixer = Sounds::OpenForRecording();
    std::vector<float> heard(4096);
    ZTSound::PlaySound("sfx_click");
    ZTSound::PlaySingleSound("sfx_close");
    // The buffer is checked after the node is on again, so an effect that merely paused would be
    // heard here.
    for (const bool on : {false, true}) {
        sound->node->SetActive(on);
        mixer.Mix(heard);
    }
    EXPECT_THAT(heard, testing::Each(0));
    ZTSound::PlayBgm(0);
    sound->node->SetActive(false);
    sound->node->SetActive(true);
    EXPECT_TRUE(sound->bgmList[0]->Playing());
}

TEST_F(GameSound, LoopsOverlapAndEndAfterTheirRealSeconds) {
    // With game time standing still, the loops can end by real time alone: two seconds are not
    // over after 1.8 but are after 3.6.
    TimeScale::Set(0);
    ZTSound::PlaySound("sfx_click", 1, 2);
    ZTSound::PlaySingleSound("sfx_click", 1, 2);
    // An unknown clip must not use up a source, since the sounds before and after it are expected
    // in soundList[0] and soundList[1].
    ZTSound::PlaySingleSound("no such clip", 1, 2);
    ZTSound::PlaySingleSound("sfx_click", 1, 2);
    for (const bool playing : {true, false}) {
        Run(1.8);
        for (const AudioSource* source : {sound->cloneAudio, sound->soundList[0], sound->soundList[1]})
            EXPECT_EQ(source->Playing(), playing);
    }
}
