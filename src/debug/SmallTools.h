// Small tools for developers. Nothing in the game uses them.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/scene/Scene.h"

class PeriodicItem;
class Text;

// A line of the log between the colour tags of rich text. `context`: the node that it is about.
namespace DebugColor {
void LogGreen(std::string_view message = "", const Node* context = nullptr);
void LogBlue(std::string_view message = "", const Node* context = nullptr);
void LogPurple(std::string_view message = "", const Node* context = nullptr);
}  // namespace DebugColor

// Starts a line of the shell without waiting for it. What it writes stands among the game's own output.
namespace CmdExecutor {
void ExecuteCommand(const std::string& command);
}

// Hides its node when that is first shown.
class TestActive : public Component {
public:
    void Created() override { node->SetActive(false); }
};

struct CurveKey {
    double time = 0, value = 0;
    FIELDS(time, value)
};

// Samples a curve at each hundredth, and gives it keys there.
class CurveToJson : public Component {
public:
    void Created() override;

    std::vector<CurveKey> curve;  // by time, with straight lines between them
    std::vector<float> v;
    SCENE(Component, curve)

private:
    double ValueAt(double time) const;
};

// Shows the game clock, and the seconds to the next refill and the count of one dungeon's tokens.
class PeriodicItemView : public Component {
public:
    void EveryFrame() override;

    std::shared_ptr<PeriodicItem> periodicItem;  // empty: the player's tokens of `key`

private:
    Text* remainedTime{};
    std::string key;
    SCENE(Component, remainedTime, key)
};

// Entry tokens to try out, each with a view.
class Sample : public Component {
public:
    void Created() override;
    void Use(size_t index);

    std::vector<std::shared_ptr<PeriodicItem>> items;

private:
    std::vector<std::string> keys;  // of the tokens: "GOLD_DUNGEON"
    std::vector<PeriodicItemView*> itemViews;
    SCENE(Component, keys, itemViews)
};
