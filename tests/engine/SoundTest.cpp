#include <gmock/gmock.h>

#include <algorithm>

#include "GameTest.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"

using testing::FloatNear;
using testing::HasSubstr;
using testing::Pointwise;
using testing::ThrowsMessage;

namespace {

struct SoundTest : GameTest {
    static void Define(const std::string& row) { Sounds::Load("name,volume,step,echo,chords,voices\n" + row); }

    static double Hertz(std::span<const float> samples) {
        int rises = 0;
        for (size_t i = 1; i < samples.size(); i++) rises += samples[i - 1] < 0 && samples[i] >= 0;
        return rises * double(Synth::kRate) / double(samples.size());
    }

    static Mixer::Samples Clip(const std::vector<float>& samples) {
        std::promise<Mixer::Clip> made;
        made.set_value(Mixer::Packed(samples));
        return made.get_future();
    }

    std::vector<float> Mixed(size_t count) {
        std::vector<float> out(count);
        mixer.Mix(out);
        return out;
    }

    void ExpectMixed(const std::vector<float>& wanted) {
        EXPECT_THAT(Mixed(wanted.size()), Pointwise(FloatNear(1e-4f), wanted));
    }

    Mixer mixer;
};

TEST_F(SoundTest, EveryClipLoadsAndEveryEffectSoundsWithoutClicks) {
    for (const std::string& name : Sounds::Names()) {
        const Score& score = Sounds::ScoreOf(name);
        EXPECT_EQ(score.loop > 0, name.starts_with("bgm_")) << name;
        if (score.loop > 0) continue;
        const std::vector<float> samples = Synth::Render(score);
        EXPECT_NEAR(std::max(std::ranges::max(samples), -std::ranges::min(samples)), score.volume, 0.01) << name;
        EXPECT_NEAR(samples.front(), 0, 0.02) << name;
        EXPECT_NEAR(samples.back(), 0, 0.001) << name;
    }
}

TEST_F(SoundTest, MusicFollowsItsChordsAndRingsOnIntoItsStart) {
    Define("tune,0.5,0.125,0,A Dm,sine 1 - - - 2 - - -");
    const std::vector<float> samples = Synth::Render(Sounds::ScoreOf("tune"));
    ASSERT_EQ(samples.size(), 2u * Synth::kRate);
    const double tones[] = {220, 277.2, 293.7, 349.2};
    for (size_t i = 0; i < 4; i++)
        EXPECT_NEAR(Hertz(std::span(samples).subspan(i * Synth::kRate / 2 + 4410, 17000)), tones[i], 3);
    EXPECT_NEAR(samples.back(), samples.front(), 0.03);
}

TEST_F(SoundTest, MalformedRowsNameTheFileTheClipAndTheWord) {
    const std::pair<std::string, std::string> cases[] = {
        {"bell H4", "H4: is no note"},      {"bell 1", "1: is no note"},
        {"tuba C4", "'tuba' is no instr"},  {"bad", "'bad' is no instrument and no earlier clip"},
        {"bell gain=x C4", "gain=x"},       {"bell step=0 C4", "step: must be above 0"},
        {"bell C4 + ", "a voice is empty"}, {"bell", "bell: has no notes"}};
    for (const auto& [voices, error] : cases) {
        Define("bad,1,0.1,0,," + voices);
        EXPECT_THAT([] { Sounds::Length("bad"); },
                    ThrowsMessage<std::exception>(HasSubstr("sounds.csv: bad: " + error)));
    }
}

TEST_F(SoundTest, WithoutADeviceASourceStillPlaysForItsLengthAtItsPitch) {
    Define("beep,1,0.95,0,,sine A4");
    auto* source = Make<AudioSource>();
    source->clip = "beep";
    source->pitch = 0.5;
    source->loop = true;
    source->Play();
    Run(2.5);
    source->loop = false;
    source->node->SetActive(false);
    Run(5);
    source->node->SetActive(true);
    Run(1.4);
    EXPECT_TRUE(source->Playing());
    Run(0.2);
    EXPECT_FALSE(source->Playing());
}

TEST_F(SoundTest, TheMixerLoopsAtAPitchAndEndsWithThePass) {
    mixer.Steer(this, {.volume = 0.5, .pitch = 0.5, .loop = true});
    mixer.Play(this, Clip({0, 1}));
    ExpectMixed({0, 0.25, 0.5, 0.25, 0, 0.25});
    mixer.Steer(this, {.volume = 0.5, .pitch = 0.5});
    ExpectMixed({0.5, 0.25, 0, 0});
}

TEST_F(SoundTest, ManyEffectsAtOnceStayWithinRange) {
    const Mixer::Samples clip = Clip({0.25, 0.25});
    for (int i = 0; i < 20; i++) mixer.PlayOnce(this, clip, 1);
    ExpectMixed({0.25, 0.25, 0});
    for (int i = 0; i < 20; i++) mixer.PlayOnce(this, Clip({0.5}), 1);
    EXPECT_LE(Mixed(1)[0], 1);
}

TEST_F(SoundTest, OfCopiesThatFollowEachOtherAtOnceOneIsHeard) {
    const Mixer::Samples coin = Clip(std::vector<float>(Synth::kRate, 0.25));
    for (const auto& [secondsLater, heard] : {std::pair(0.0, 0.25), {0.04, 0.25}, {0.01, 0.5}}) {
        Mixed(size_t(secondsLater * Synth::kRate));
        mixer.PlayOnce(this, coin, 1);
        EXPECT_NEAR(Mixed(1)[0], heard, 1e-4) << secondsLater;
    }
}

TEST_F(SoundTest, AStoppedClipFadesOut) {
    mixer.Play(this, Clip(std::vector<float>(20000, 0.5)));
    Mixed(10);
    mixer.Stop(this);
    const std::vector<float> out = Mixed(4000);
    EXPECT_NEAR(out.front(), 0.5, 0.01);
    EXPECT_EQ(out.back(), 0);
}

}  // namespace
