// The game scene's music and sound effects, at the player's volumes. All is silent in battery-saver mode, and while
// there is no such component.
#pragma once

#include <string_view>
#include <vector>

#include "engine/sound/Sound.h"

class ZTSound : public Component {
public:
    inline static Ref<ZTSound> ins;

    // Musics: 0 ordinary stages, 1 bosses, 2 the gold and gem dungeons, 3 the tutorial, 4 the equipment and scroll
    // dungeons, 5 the master dungeon. All run side by side, and `idx` is the one heard. `bgmIdx`, unless it is -1,
    // gives it one of the stages' tunes; `forceVolume` leaves all volumes as they are.
    static void PlayBgm(int idx, bool forceVolume = false, int bgmIdx = -1);
    static void StopBgm();
    static void RefreshSoundCheck();  // the player has changed a volume

    // Effects by name; an unknown name plays nothing. With a `loopDuration` the clip repeats for so many real seconds.
    // PlaySound is for the interface, PlaySingleSound for the battle's many overlapping ones.
    static void PlaySound(std::string_view fileName, double volume = 1, double loopDuration = 0);
    static void PlaySingleSound(std::string_view fileName, double volume = 1, double loopDuration = 0);

    void Created() override;
    void EveryFrame() override;
    void Hidden() override;
    SCENE(Component)

    std::vector<AudioSource*> bgmList, soundList;
    AudioSource* cloneAudio{};  // of PlaySound

private:
    AudioSource* AddSource(std::string_view clip = "");
    void ApplyMusicVolumes();

    size_t selectIdx = 0;       // of the music that is heard
    size_t singleSoundIdx = 0;  // the next of `soundList`
};
