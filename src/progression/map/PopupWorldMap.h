// The world map: a strip of areas, with markers at the current stage and at the best one.
#pragma once

#include <optional>

#include "progression/model/WorldMap.h"
#include "ui/stack/PopupModel.h"

class HeroPreview;

// Stands at the edge behind which its marker has been scrolled away, and leads back to it.
class WorldMapQuickButton : public Button {
public:
    void SetStage(uint64_t number);
    void PointTo(double markerX, double viewWidth);

private:
    Text* stage{};
    Node* flip{};
    SCENE(Button, stage, flip)
};

class PopupWorldMap : public PopupModel {
private:
    void Created() override;
    void OnOpened() override;
    void UpdateView();
    void PlaceMarkers();
    double PlaceInView(uint64_t stage) const;  // from the left edge of the strip's view
    void ScrollTo(uint64_t stage);

    RecyclingList* list{};
    Node *markerCurrent{}, *markerBest{}, *iconStar{};
    HeroPreview* hero{};
    WorldMapQuickButton *quickButtonPlayer{}, *quickButtonBest{};
    Text *markerCurrentWaveText{}, *markerBestWaveText{}, *heroForceText{};
    double areaWidth = 0, wayLength = 0;  // of a cell, and of its gauges
    SCENE(PopupModel, list, markerCurrent, markerBest, iconStar, hero, quickButtonPlayer, quickButtonBest,
          markerCurrentWaveText, markerBestWaveText, heroForceText, areaWidth, wayLength)

    std::optional<WorldMap> map;
};
