#include "stage/hud/WaveProgressRoot.h"

#include <algorithm>

#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "data/spec/WaveSpecs.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(WaveProgressRoot)

namespace {

constexpr int kSizeBelowBest = 26;

std::string Sized(std::string text, int size) { return "<size=" + NumberText(size) + ">" + text + "</size>"; }

std::string BelowBest(uint64_t stage, uint64_t best, int size) {
    return Sized("<color=#F9F871>" + NumberText(stage, ",") + "</color>", size) + "/" + NumberText(best, ",");
}

}  // namespace

void WaveProgressRoot::Created() {
    ins = this;
    buttonWorldmap->onClick += [] { PopupManager::Open(PopupType::WorldMap); };
    PlayerDataManager::OnEventAddStage.Add(this, [this] {
        if (!emphasizeIncrease) Refresh();  // a jump is counted up when its stars have arrived
    });
}

void WaveProgressRoot::RefreshUI() {
    if (ins) ins->Refresh();
}

void WaveProgressRoot::Refresh() {
    node->SetActive(!(dungeonTitle && dungeonTitle->ActiveSelf()) &&
                    (!ZTGame::ins || ZTGame::ins->_stageType == eStageType::Wave));
    const uint64_t stage = PlayerDataManager::GetStage(), best = PlayerDataManager::GetBestStage();
    const WaveRewardSpecData next = SpecDataManager::GetWaveReward(int32_t(best)).value();
    if (_lastStage == 0) _lastStage = stage;
    txtBossWave->text = NumberText(next.wave, ",");
    imageBoss->sprite = GameResourceManager::GetBossThumIcon(next.monster_id);
    goStar->SetActive(stage >= best);
    if (emphasizeIncreaseCoroutine) return;

    const bool countsUp = Active() && std::exchange(emphasizeIncrease, false);
    if (countsUp) emphasizeIncreaseCoroutine = CountUp(_lastStage, stage, best);
    else txtWaveAndBest->text = stage < best ? BelowBest(stage, best, kSizeBelowBest) : NumberText(stage, ",");
    if (stage < best || !countsUp) sldBest->node->SetActive(stage < best);
    ShowBars(stage, best, next);
    PlaceText();
    _lastStage = stage;
}

// The bars begin at the boss before, unless the player has fallen back behind that one.
void WaveProgressRoot::ShowBars(uint64_t stage, uint64_t best, const WaveRewardSpecData& next) {
    const auto prev = SpecDataManager::GetWaveRewardPrev(int32_t(best));
    const double start = prev && stage > uint64_t(prev->wave) ? prev->wave : 0;
    const auto share = [&](uint64_t of) { return (double(of) - start) / (next.wave - start); };
    sldWave->SetValue(share(stage));
    if (best > stage) sldBest->SetValue(share(best));
}

// The label reaches to the side where there is room, and ends before the boss's number. While it counts up it may be
// longer than the panel, and leaves it to the left, where nothing stands.
void WaveProgressRoot::PlaceText() {
    constexpr double kBelow = 26, kLeftmost = -162, kRightmost = 118;
    LayoutNow(*node);
    stageLabel->SetWorldPosition(sliderIcon->WorldPosition() - Vec3(0, kBelow));
    stageLabel->position.x = std::clamp(stageLabel->position.x, kLeftmost, kRightmost);
    const double length = std::max(stageLabel->Size().x, kRightmost - kLeftmost);
    stageLabel->box->pivot.x = 1 - (kRightmost - stageLabel->position.x) / length;
}

Routine WaveProgressRoot::CountUp(uint64_t from, uint64_t to, uint64_t best) {
    const bool below = to < best;
    const int small = below ? kSizeBelowBest : 22, large = below ? 65 : 55;
    const auto write = [=, this](uint64_t stage, int size) {
        txtWaveAndBest->text = below ? BelowBest(stage, best, size) : Sized(NumberText(stage, ","), size);
        PlaceText();
    };
    const auto resize = [=, this](uint64_t stage, int first, int last) {
        const auto show = [=](double share) { write(stage, int(std::lround(std::lerp(first, last, share)))); };
        Progress(txtWaveAndBest->node, 0.3, show).Curve(Ease::OutCirc).Real();
    };

    resize(from, small, large);
    co_await RealSeconds(0.5);
    fxSprinkles->Play();
    const uint64_t steps = std::clamp(to, from + 1, from + 5) - from;
    for (uint64_t step = 0; step < steps; step++) {
        write(from + step, large);
        co_await RealSeconds(0.09);
    }
    write(to, large);
    co_await RealSeconds(0.2);
    resize(to, large, small);
    co_await RealSeconds(0.3);
}
