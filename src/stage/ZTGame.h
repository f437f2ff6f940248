// Runs the stages, one after the other.
#pragma once

#include "engine/Resources.h"

struct MonsterCardSetSpecData;

class ZTGame : public Component {
public:
    inline static Ref<ZTGame> ins;

    static void ShowRewardMonsterCard(const MonsterCardSetSpecData&, int /*level*/) {
        NotBuilt("cards: show the banner of a set that was reached");
    }

    bool _isPlaying = false;  // a stage is being fought
};
