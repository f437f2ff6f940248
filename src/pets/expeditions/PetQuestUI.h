// The expeditions' view of the pets' window: the template pets/QuestTab.
#pragma once

#include "engine/scene/Node.h"
#include "engine/scene/Resources.h"

class PetQuestUI : public Component {
public:
    void UpdateView() { NotBuilt("pets: the view of the expeditions"); }
    void OnClosed() {}
};
