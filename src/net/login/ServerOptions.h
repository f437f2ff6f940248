// What the server says about itself and the game, at the login and with every save.
#pragma once

#include <cstdint>

struct ResOptionData;

// A number that is missing or unreadable leaves the present value.
void ApplyServerOptions(const ResOptionData& options);

// The `status` of "version".
constexpr bool IsServerOpen(int32_t status) { return status == 0; }
constexpr bool IsServerClosed(int32_t status) { return status == 3 || status == 5 || status == 6; }
