// The player's own places and sizes of the HUD's controls. They are kept on the device, as three texts for each control
// in each of three sets.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class Node;

namespace ButtonLayout {

inline constexpr std::string_view kSaved = "NEW_BUTTON_SETTING_";
inline constexpr std::string_view kHudFallback = "NEW_BASE_NEW_BUTTON_SETTING_";  // for when a saved text is no number
inline constexpr std::string_view kEditorBase = "NEW_BASE_BUTTON_SETTING_";       // what the editor resets to

enum class Result { Placed, NotStored, Unreadable };
Result Load(std::string_view set, size_t index, Node& button);
void Store(std::string_view set, size_t index, const Node& button);
void Copy(std::string_view fromSet, std::string_view toSet, size_t index);

void MoveWithinScreen(Node& button, double x, double y);
void ButtonPositionSetting(const std::vector<Node*>& buttons);  // the saved layout, as far as it can be read

}  // namespace ButtonLayout
