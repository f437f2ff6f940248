// When a hero who was reborn, but is still weak, is shown what would make him stronger.
#pragma once

namespace NoviceGuide {

bool IsForHero();
bool TakeDue();  // true once after each so many recent defeats

}  // namespace NoviceGuide
