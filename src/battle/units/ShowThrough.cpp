// Keeps the hero in sight: while a boss or a crowd stands in front of him, he is drawn once more, faintly, above them.
#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/units/Entity.h"
#include "engine/scene/Template.h"
#include "engine/world/Puppet.h"

class ShowThrough : public Visual {
public:
    void Draw(Painter& painter) override {
        double covered = 0;
        if (ZTEntity::ins)
            for (const Ref<Entity>& enemy : ZTEntity::ins->_enemyTeamList)
                if (enemy && enemy->Active()) covered = std::max(covered, CoverBy(*enemy->spine));
        if (covered == 0) return;
        painter.tint = painter.tint * Color().WithAlpha(strength * covered);
        figure->Draw(painter);
    }

private:
    // From 0 to 1, so that he fades in as the other comes near. A figure is taken to be as wide as it is high.
    double CoverBy(const Puppet& other) const {
        constexpr double kFullAt = 0.5;  // the overlap, in units of the world
        constexpr double kBar = 0.8;     // the room of the bar above its head
        if (other.order < figure->order) return 0;
        const Vec3 away = figure->node->WorldPosition() - other.node->WorldPosition();
        const double across = (other.Height() + figure->Height()) / 2 - std::abs(away.x);
        return std::clamp(std::min(across, other.Height() + kBar - away.y) / kFullAt, 0.0, 1.0);
    }

    Puppet* figure{};
    double strength = 1;
    SCENE(Visual, figure, strength)
};
COMPONENT(ShowThrough)
