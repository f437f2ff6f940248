// When a hero who was reborn, but is still weak, is shown what would make him stronger.
#pragma once

namespace NoviceGuide {

bool IsForHero();
bool IsDue();  // after so many recent defeats, which count anew once it was shown

}  // namespace NoviceGuide
