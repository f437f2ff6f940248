// The crystal that the hero defends in the stone dungeon. It cracks as it is worn down, and never strikes back.
#pragma once

#include "battle/units/Entity.h"

class Stone : public Entity {
public:
    void ResetEntity() override;
    void RefreshHpBar() override;
    bool BeHit(HitInfo& hit) override;
    void Death(bool force) override;
    void RemoveObject();

private:
    void RefreshStone();
};
