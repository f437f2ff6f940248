// The pets of a dungeon preset: the template pets/PresetTab.
#pragma once

#include "engine/scene/Resources.h"
#include "equipment/presets/PresetView.h"

class PetView : public PresetView {
public:
    void UpdateView(int /*presetId*/) override { NotBuilt("pets: edit those of a dungeon preset"); }
};
