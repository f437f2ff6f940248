/*
 * Mixes the sound itself after every frame and appends the raw samples to a file. Start opens that
 * file before it activates the node. Each frame takes as many samples as its real time is worth.
 */
#include "Recorder.h"

#include "data/ZTSound.h"
#include "engine/base/Clock.h"
#include "engine/platform/Loop.h"
#include "engine/sound/Mixer.h"

void Recorder::Start(std::string_view file) {
    auto* recorder = Scenes::Root().AddChild("recorder")->Add<Recorder>();
    recorder->out.open(std::string(file), std::ios::binary);
    recorder->node->SetActive(true);
    ZTSound::StopBgm();  // the next stage starts it anew, for the recorder to hear
}

void Recorder::AfterFrame() {
    // Only whole samples can be written, so the fraction is carried over: 0.4 owed and 800.25 new
    // give 800 samples and leave 0.65. Without that the recording would fall behind the game.
    owed += Clock::realFrame * Synth::kRate;
    const auto count = size_t(owed);
    owed -= double(count);
    std::vector<float> heard(count);
    Sounds::OpenForRecording().Mix(heard);
    out.write(reinterpret_cast<const char*>(heard.data()), std::streamsize(heard.size() * sizeof(float)));
}
