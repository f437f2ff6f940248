// The cards of a dungeon preset: the template cards/PresetTab.
#pragma once

#include "engine/scene/Scene.h"
#include "equipment/presets/PresetView.h"

class MonsterCardInventoryUI;

class MonsterCardView : public PresetView {
public:
    void UpdateView(int presetId) override;

private:
    MonsterCardInventoryUI* monsterCardInventoryUI{};
    SCENE(Component, monsterCardInventoryUI)
};
