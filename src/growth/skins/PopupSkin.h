// The costumes in the hero's window: the template growth/SkinTab.
#pragma once

#include "engine/scene/Resources.h"

struct SkinSpecData;

class PopupSkin : public Component {
public:
    void UpdateView() { NotBuilt("costumes: their tab in the hero's window"); }
    void CostumeTabMove(const SkinSpecData&) { NotBuilt("costumes: go to the tabs of one costume"); }
};
