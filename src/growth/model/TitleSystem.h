// Grants titles, and puts them on.
#pragma once

#include "engine/scene/Resources.h"

class TitleData;

struct TitleSystem {
    static void TryAddTitle(int /*id*/) { NotBuilt("titles: grant one"); }
    static void TryEquipTitle(const TitleData*) { NotBuilt("titles: show the one that is worn"); }
};
