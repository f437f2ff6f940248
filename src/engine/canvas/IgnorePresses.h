#pragma once

namespace Input {
// For half a second. What has just appeared by itself calls it: the press was meant for what lay there before.
void IgnorePresses();
}  // namespace Input
