// A tab of the dungeon preset window: it shows and edits the equipment, the cards or the pets of one preset.
#pragma once

#include "engine/scene/Node.h"

class PresetView : public Component {
public:
    virtual void UpdateView(int presetId) = 0;

    int CurrentViewPresetId() const { return _currentViewPresetId; }
    void SetCurrentViewPresetId(int presetId) { _currentViewPresetId = presetId; }

private:
    int _currentViewPresetId = 0;
};
