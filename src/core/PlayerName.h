// A player chooses a name freely, and other players see it: every screen shows it through this.
#pragma once

#include <string>
#include <string_view>

namespace Utils {
std::string ShownName(std::string_view name);  // on one line, without markup; safe inside a text that has some
}
