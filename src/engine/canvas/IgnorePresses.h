#pragma once

namespace Input {
// For half a second. What has just appeared or gone by itself calls it: the press was meant for what lay there before.
void IgnorePresses();
}  // namespace Input
