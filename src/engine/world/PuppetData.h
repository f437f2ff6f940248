// What puppets are made of, from assets/puppets/*.xml (see docs/art.md).
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/Sprite.h"
#include "engine/scene/Tween.h"

// What a skin may change of a part.
struct PartLook {
    Sprite sprite;  // none: a joint
    Vec2 size{1, 1}, pivot{0.5, 0.5};
    double turn = 0;  // of the picture alone
    bool flip = false;
    Color color;
};

struct PuppetPart {
    std::string name;
    int parent = -1;  // stands before it in the list
    Vec2 at;
    double scale = 1, alpha = 1, glow = 0;
    int order = 0;
    bool flashes = true;
    PartLook look;
};

// How far a clip has taken a part from its rest.
struct PartPose {
    double x = 0, y = 0, turn = 0;
    double scale = 1, scaleX = 1, scaleY = 1;
    double alpha = 1;  // in place of the part's, so that a clip can bring out what is hidden at rest
};

// Times within a clip are shares of its length, so that a puppet can stretch a clip that it inherits.
struct PuppetClip {
    struct Key {
        double share, value;
        Ease ease;  // of the way to it
    };
    struct Track {
        std::string part;
        double PartPose::*channel;
        std::vector<Key> keys;
        int partIndex = -1;  // -1: the puppet that borrowed the clip has no such part
        double At(double share) const;
    };
    struct Event {
        double share;
        std::string name;
    };
    double length = 0;
    std::vector<Track> tracks;
    std::vector<Event> events;  // in order
};

struct PuppetSkin {
    struct Change {
        int part;
        std::optional<Sprite> sprite;
        std::optional<Vec2> size, pivot;
        std::optional<double> turn;
        std::optional<bool> flip;
        std::optional<Color> color;
        void Apply(PartLook& look) const;
    };
    std::vector<Change> changes;
};

struct PuppetData {
    double height = 1;  // from the feet, which stand at its node
    double scale = 1;
    std::vector<PuppetPart> parts;
    std::vector<int> drawingOrder;
    std::map<std::string, PuppetClip, std::less<>> clips;
    std::map<std::string, PuppetSkin, std::less<>> skins;
};

namespace Puppets {
const PuppetData& Named(std::string_view name);  // an unknown name throws
bool Exists(std::string_view name);
std::vector<std::string> Names();
void Load(const std::string& file);  // beside those of assets/puppets; errors name the file, element and attribute
}  // namespace Puppets
