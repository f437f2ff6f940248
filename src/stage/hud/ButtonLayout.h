// The player's own places and sizes of the HUD's controls. They are kept on the device, as four texts for each control
// in each of three sets, and hold on a screen of any shape.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class Node;

namespace ButtonLayout {

inline constexpr std::string_view kSaved = "NEW_BUTTON_SETTING_";
inline constexpr std::string_view kHudFallback = "NEW_BASE_NEW_BUTTON_SETTING_";  // for when a saved text is no number
inline constexpr std::string_view kEditorBase = "NEW_BASE_BUTTON_SETTING_";       // the template's places, for "Reset"

enum class Result { Placed, NotStored, Unreadable };
Result Load(std::string_view set, size_t index, Node& button);
void Store(std::string_view set, size_t index, const Node& button);
void Copy(std::string_view fromSet, std::string_view toSet, size_t index);

void MoveWithinScreen(Node& button, double x, double y);
// At the start: keeps the template's places, and then applies the saved layout as far as it can be read.
void ButtonPositionSetting(const std::vector<Node*>& buttons);

}  // namespace ButtonLayout
