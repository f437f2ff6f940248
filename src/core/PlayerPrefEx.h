// Settings and small flags of this device, kept across runs. The player's record is not among them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace PlayerPrefEx {

void setInt(std::string_view key, int32_t value);
int32_t getInt(std::string_view key, int32_t missing = 0);
void setString(std::string_view key, std::string_view value);
std::string getString(std::string_view key);  // "" when it is not set
bool has(std::string_view key);
void remove(std::string_view key);

}  // namespace PlayerPrefEx
