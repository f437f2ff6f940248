// One thread in the background for long computations. With a driven clock the work is done inline, one frame later.
#pragma once

#include <functional>

#include "engine/scene/Node.h"

namespace Worker {
// `work` must touch nothing shared; `done` runs in step 1 of a later frame, unless the owner is gone.
void Run(Component* owner, std::function<void()> work, std::function<void()> done);
void RunFrame();  // step 1
}  // namespace Worker
