// The panel that shows the way to the next region boss: the current and the best stage, and that boss. It opens the
// world map.
#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class Button;
class Image;
class Particles;
class Slider;
class Text;
struct WaveRewardSpecData;

class WaveProgressRoot : public Component {
public:
    inline static Ref<WaveProgressRoot> ins;
    inline static bool emphasizeIncrease = false;  // the next refresh counts the stage up

    static void RefreshUI();  // nothing while there is no panel

    void Created() override;

private:
    void Refresh();
    void ShowBars(uint64_t stage, uint64_t best, const WaveRewardSpecData& next);
    void PlaceText();
    Routine CountUp(uint64_t from, uint64_t to, uint64_t best);

    Text *txtWaveAndBest{}, *txtBossWave{};
    Image* imageBoss{};
    Slider *sldWave{}, *sldBest{};
    Node *goStar{}, *sliderIcon{};
    Optional<Node> dungeonTitle;  // takes the panel's place, also while the stage before a dungeon fades out
    Node* stageLabel{};           // the stage's number with its caption; it follows the icon
    Button* buttonWorldmap{};
    Particles* fxSprinkles{};
    SCENE(Component, txtWaveAndBest, txtBossWave, imageBoss, sldWave, sldBest, goStar, sliderIcon, stageLabel,
          buttonWorldmap, fxSprinkles, dungeonTitle)

    Routine emphasizeIncreaseCoroutine;
    uint64_t _lastStage = 0;  // at the refresh before; 0: there was none
};
