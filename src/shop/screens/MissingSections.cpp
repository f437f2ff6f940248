// The places in the shop's window of what is not built yet. Each has a template of its own, named beside it.
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

struct MissingProgressPackages : Component {  // shop/ProgressPackages
    void Shown() override { NotBuilt("shop: the step-up package"); }
};
struct MissingStoreExclusives : Component {  // shop/StoreExclusives
    void Shown() override { NotBuilt("shop: the store-exclusive packages"); }
};

COMPONENT(MissingProgressPackages)
COMPONENT(MissingStoreExclusives)
