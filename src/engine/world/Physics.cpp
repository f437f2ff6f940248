/*
 * Finds the circles that touch, pushes them out of solid ones and tells both sides when a touch
 * begins or ends. A step first fixes all places, then collects the changes, and calls the
 * listeners last, when the lists are complete. Apart from that it smooths movement: BeginStep
 * notes where the movers are before they move, and EndSteps sets how far each one lags behind its
 * new place.
 */
#include "engine/world/Physics.h"

#include <algorithm>
#include <array>

#include "engine/scene/Template.h"

COMPONENT(Circle)
COMPONENT(MovesInSteps)

struct PhysicsWorld {
    // `who` is to be told about `other`. The pointers do not own, so Destroy takes a circle out of
    // `ended` before its memory goes.
    struct Change {
        Circle* who;
        Circle* other;
    };

    std::vector<Circle*> circles;  // the visible ones
    std::vector<MovesInSteps*> movers;
    std::vector<std::pair<int, int>> meetings;
    std::vector<Change> ended;  // by hiding, since the last step
    std::array<std::vector<Circle*>, 32> layers;

    static bool Touch(const Circle& a, const Circle& b) {
        return a.present && b.present && Distance(a.center, b.center) <= a.reach + b.reach;
    }
    static bool Holds(const std::vector<Circle*>& list, Circle* circle) {
        return std::ranges::find(list, circle) != list.end();
    }

    // Ends each touch on both sides, to be told at the next step or by Destroy. Forgotten touches
    // end without a word.
    void Leave(Circle* circle) {
        std::erase(circles, circle);
        for (Circle* other : std::exchange(circle->touching, {})) ended.push_back({circle, other});
        circle->forgotten.clear();
        for (Circle* other : circles) {
            if (std::erase(other->touching, circle)) ended.push_back({other, circle});
            std::erase(other->forgotten, circle);
        }
    }

    // Its memory ends with the frame, so whoever touched it is told now.
    void Destroy(Circle* circle) {
        // Collected first and told afterwards, since a listener may hide circles and so add to
        // `ended` while it is being searched.
        std::vector<Change> last;
        std::erase_if(ended, [&](const Change& change) {
            if (change.other == circle) last.push_back(change);
            return change.other == circle || change.who == circle;
        });
        for (const Change& change : last)
            if (change.who->Alive()) change.who->onLeave(*circle);
    }

    void Place() {
        for (auto& layer : layers) layer.clear();
        for (Circle* circle : circles) {
            // A disabled circle stays in the list but touches nothing, so FindLeaving ends its
            // touches in this same step.
            circle->present = circle->enabled;
            if (!circle->enabled) continue;
            circle->center = circle->Center();
            circle->reach = circle->WorldRadius();
            // A layer outside 0 to 31 throws.
            layers.at(size_t(circle->layer)).push_back(circle);
        }
    }

    void FindLeaving(std::vector<Change>& changes) {
        for (Circle* circle : circles) {
            std::erase_if(circle->touching, [&](Circle* other) {
                const bool touch = Touch(*circle, *other);
                if (!touch) changes.push_back({circle, other});
                return !touch;
            });
            // Once apart, a forgotten circle counts as new, and the next touch is told again.
            std::erase_if(circle->forgotten, [&](Circle* other) { return !Touch(*circle, *other); });
        }
    }

    static void PushOut(Circle& circle, const Circle& solid) {
        const Vec2 away = circle.center - solid.center;
        // Reaches of 1 and 0.5 with centres 1.2 apart overlap by 0.3, and that is how far the
        // circle is pushed.
        const double depth = circle.reach + solid.reach - away.Length();
        // Two circles on the same spot have no direction between them, so the push goes to the
        // right.
        const Vec2 push = (away == Vec2() ? Vec2(1, 0) : away.Unit()) * depth;
        // The circle may hang below the node that moves; then that node is shifted, and the whole
        // body with it.
        const MovesInSteps* carrier = circle.node->GetAbove<MovesInSteps>();
        Node* body = carrier ? carrier->node : circle.node;
        body->SetWorldPosition(body->WorldPosition() + Vec3(push));
        // Place is not run again in this step, so the pairs still to come need the new centre.
        circle.center += push;
    }

    static void Enter(Circle* circle, Circle* other, std::vector<Change>& changes) {
        // A lasting touch gets here at every step, but only the first time is it news.
        if (Holds(circle->touching, other) || Holds(circle->forgotten, other)) return;
        circle->touching.push_back(other);
        changes.push_back({circle, other});
    }

    void FindEntering(std::vector<Change>& changes) {
        for (const auto& [layer, other] : meetings)
            for (Circle* a : layers[size_t(layer)])
                for (Circle* b : layers[size_t(other)]) {
                    // A layer that meets itself yields each pair twice, and each circle with
                    // itself. The second visit tells nothing new, as Enter already knows the
                    // touch.
                    if (a == b || !Touch(*a, *b)) continue;
                    Enter(a, b, changes);
                    Enter(b, a, changes);
                    // Two solid circles do not push each other.
                    if (a->solid && !b->solid) PushOut(*b, *a);
                    if (b->solid && !a->solid) PushOut(*a, *b);
                }
    }

    void RememberPlaces() const {
        for (MovesInSteps* mover : movers) mover->before = mover->node->position;
    }

    void PlaceBetween(double share) const {
        constexpr double kFarthest = 1;  // whatever moves farther in one step was put there
        for (const MovesInSteps* mover : movers) {
            // The way leads backwards: from 3 to 3.4 it is -0.4, and a share of 0.25 leaves a lag
            // of -0.3, so a quarter of the movement shows. At a share of 1 nothing lags.
            const Vec2 way = mover->before - mover->node->position;
            mover->node->lag = way.Length() > kFarthest ? Vec2() : way * (1 - std::clamp(share, 0.0, 1.0));
        }
    }

    // A listener may hide or destroy others of whom something is still to be told.
    void Step() {
        Place();
        // Takes over what hiding has ended and leaves an empty list, so whatever the listeners end
        // by hiding waits there for the next step.
        std::vector<Change> leaving = std::exchange(ended, {}), entering;
        FindLeaving(leaving);
        FindEntering(entering);
        for (const auto& [who, other] : leaving)
            if (who->Alive()) who->onLeave(*other);
        // An earlier listener may have hidden the circle or made it forget; the touch is then no
        // longer in its list and is not told.
        for (const auto& [who, other] : entering)
            if (who->Alive() && Holds(who->touching, other)) who->onEnter(*other);
    }
};

static PhysicsWorld& World() {
    static PhysicsWorld& world = *new PhysicsWorld;  // outlives every circle
    return world;
}

Vec2 Circle::Center() const { return node->World()(offset); }

double Circle::WorldRadius() const {
    const Vec2 scale = node->WorldScale();
    return radius * std::max(std::abs(scale.x), std::abs(scale.y));
}

// Ends the touches of this side without telling onLeave. A circle that is still there is not told
// as entering until it has been apart.
void Circle::Forget() {
    forgotten.insert(forgotten.end(), touching.begin(), touching.end());
    touching.clear();
}

void Circle::Shown() { World().circles.push_back(this); }
void Circle::Hidden() { World().Leave(this); }
void Circle::Destroyed() { World().Destroy(this); }

void MovesInSteps::Shown() {
    // Starts from the present place, or the first step would glide from where it was before it was
    // hidden.
    before = node->position;
    node->lag = {};
    World().movers.push_back(this);
}

void MovesInSteps::Hidden() {
    node->lag = {};
    std::erase(World().movers, this);
}

void Physics::Meet(int layer, int other) { World().meetings.emplace_back(layer, other); }

void Physics::BeginStep() { World().RememberPlaces(); }
void Physics::Step() { World().Step(); }
void Physics::EndSteps(double share) { World().PlaceBetween(share); }
