#pragma once

namespace Input {
// What has just appeared or gone by itself calls it: the press was meant for what lay there before.
void IgnorePresses(double seconds = 0.5);
}  // namespace Input
