// The cards of a dungeon preset: the template cards/PresetTab.
#pragma once

#include "engine/scene/Resources.h"
#include "equipment/presets/PresetView.h"

class MonsterCardView : public PresetView {
public:
    void UpdateView(int /*presetId*/) override { NotBuilt("cards: edit those of a dungeon preset"); }
};
