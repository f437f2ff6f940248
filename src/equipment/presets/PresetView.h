// A tab of the dungeon preset window: it shows and edits the equipment, the cards or the pets of one preset.
#pragma once

#include "engine/scene/Node.h"

class PresetView : public Component {
public:
    virtual void UpdateView(int presetId) = 0;
};
