#include "engine/base/Random.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"

// Raises one ground tile in three a little, so that a floor of single tiles does not look ruled. Ready for use, though
// no floor has such tiles today.
class RandomTile : public Component {
public:
    void FirstFrame() override {
        if (Random::Below(0, 3) == 0) node->position = {node->position.x, node->position.y + Random::Real(0, 0.1), 0};
    }
};
COMPONENT(RandomTile)
