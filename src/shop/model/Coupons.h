// Codes that the player types. The server delivers their rewards as posts.
#pragma once

#include <functional>
#include <string>

namespace Coupons {

bool IsOffered();
// One at a time. `judged` runs when the server has accepted or refused the code, and not after other failures.
void Redeem(const std::string& code, std::function<void()> judged);

}  // namespace Coupons
