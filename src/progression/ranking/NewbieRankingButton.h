// The HUD's button of the newcomers' ranking.
#pragma once

#include "engine/scene/Resources.h"

class NewbieRankingButton {
public:
    static bool ShowIcon() {
        NotBuilt("ranking: show the button of the newcomers' ranking");
        return false;
    }
};
