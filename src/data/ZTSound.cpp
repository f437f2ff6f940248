/*
 * Keeps a looping source for each music and lets all of them run, so that changing the music is
 * mostly a change of volumes. Effects go to one shared source through PlaySound, or in turn to a
 * ring of sources through PlaySingleSound. The static calls reach the component through ins, which
 * Created sets, and do nothing without it. Effects read the player's volume whenever they start,
 * while the music gets it in ApplyMusicVolumes.
 */
#include "data/ZTSound.h"

#include <array>

#include "data/BatterySaver.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(ZTSound)

namespace {

constexpr std::array kStageTunes = {"bgm_stage_1", "bgm_stage_2", "bgm_stage_3", "bgm_stage_4", "bgm_stage_5"};
// The order is that of idx in PlayBgm, since Created fills bgmList from it. The first entry is
// only a starting tune, which bgmIdx can replace.
constexpr std::array kMusics = {kStageTunes[0], "bgm_boss",      "bgm_dungeon_1",
                                "bgm_tutorial", "bgm_dungeon_2", "bgm_master"};
constexpr size_t kEffectSources = 12;
constexpr double kSlowMotionPitch = 0.9;

// They take turns, so the same blow never sounds twice alike: neighbours lie more than a quarter tone apart.
double PitchOf(size_t effectSource) { return 0.96 + 0.007 * double(effectSource * 5 % kEffectSources); }

bool Audible() { return ZTSound::ins && !BatterySaver::safeMode; }

// Windows make sounds before the record is loaded.
Option Volumes() { return PlayerDataManager::playerData ? PlayerDataManager::GetOption() : Option(); }

// A clip that loops ends with the pass in which its time runs out.
void PlayEffect(AudioSource* source, std::string_view clip, double volume, double loopDuration) {
    source->volume = Volumes().sfx;
    if (loopDuration == 0) return source->PlayOnce(clip, volume);
    source->clip = clip;
    source->loop = true;
    source->Play();
    // Removes the pending end of an earlier loop on this source. Otherwise a loop of 5 seconds,
    // started 3 seconds after another such loop, would be told to end after 2.
    Tweens::KillAll(source->node);
    Sequence(source->node).Wait(loopDuration).Call([source] { source->loop = false; }).Real();
}

}  // namespace

void ZTSound::Created() {
    ins = this;
    for (const char* music : kMusics) bgmList.emplace_back(AddSource(music))->loop = true;
    // Because 5 and 12 have no common divisor, the twelve pitches all differ. The first four are
    // 0.96, 0.995, 1.03 and 0.981, and the highest is 1.037.
    for (size_t i = 0; i < kEffectSources; i++) soundList.emplace_back(AddSource())->pitch = PitchOf(i);
    cloneAudio = AddSource();
    WhenInitialized(this, RefreshSoundCheck);
}

AudioSource* ZTSound::AddSource(std::string_view clip) {
    // Each source has a node of its own, so the KillAll in PlayEffect cannot touch the timer of
    // another source.
    Node* home = node->AddChild("source");
    AudioSource* source = home->Add<AudioSource>();
    source->clip = clip;
    home->SetActive(true);
    return source;
}

void ZTSound::PlayBgm(int idx, bool forceVolume, int bgmIdx) {
    if (!Audible()) return;
    AudioSource* heard = ins->bgmList.at(size_t(idx));
    // Must be set before ApplyMusicVolumes, which reads it. With forceVolume the choice is still
    // remembered and becomes audible at the next refresh.
    ins->selectIdx = size_t(idx);
    // A tune that is already in place is left running instead of starting over. A new one is
    // stopped first, so that the loop at the end starts it again with the new clip.
    if (bgmIdx != -1 && heard->clip != kStageTunes.at(size_t(bgmIdx))) {
        heard->Stop();
        heard->clip = kStageTunes[size_t(bgmIdx)];
    }
    if (!forceVolume) ins->ApplyMusicVolumes();
    for (AudioSource* music : ins->bgmList)
        if (!music->Playing()) music->Play();
}

void ZTSound::StopBgm() {
    if (!ins) return;
    for (AudioSource* music : ins->bgmList) music->Stop();
}

void ZTSound::RefreshSoundCheck() {
    if (!ins) return;
    ins->ApplyMusicVolumes();
    // The sources of soundList are left out because PlayEffect gives them the new volume at their
    // next sound.
    ins->cloneAudio->volume = Volumes().sfx;
}

void ZTSound::ApplyMusicVolumes() {
    for (size_t i = 0; i < bgmList.size(); i++) bgmList[i]->volume = i == selectIdx ? Volumes().bgm : 0;
}

void ZTSound::PlaySound(std::string_view fileName, double volume, double loopDuration) {
    if (Audible() && Volumes().sfx > 0 && Sounds::Exists(fileName))
        PlayEffect(ins->cloneAudio, fileName, volume, loopDuration);
}

void ZTSound::PlaySingleSound(std::string_view fileName, double volume, double loopDuration) {
    if (!Audible() || !Sounds::Exists(fileName)) return;
    // The counter only grows, and the remainder picks the source: counts 0 to 11 use each once,
    // and 12 comes back to source 0.
    AudioSource* source = ins->soundList[ins->singleSoundIdx++ % kEffectSources];
    source->Stop();
    PlayEffect(source, fileName, volume, loopDuration);
}

// The music goes on when the battery saver ends; a blow that was struck half an hour ago must not.
void ZTSound::Hidden() {
    for (AudioSource* effects : soundList) effects->StopAll();
    cloneAudio->StopAll();
}

void ZTSound::EveryFrame() {
    if (BatterySaver::safeMode) return;
    // Only true slow motion lowers the pitch: a scale of 0.5 gives 0.9, while 0, 1 and 2 give 1.
    // The sources of soundList keep the pitches they got in Created.
    cloneAudio->pitch = Clock::scale > 0 && Clock::scale < 1 ? kSlowMotionPitch : 1;
    for (AudioSource* music : bgmList) music->pitch = cloneAudio->pitch;
}
