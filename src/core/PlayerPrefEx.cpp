/*
 * Passes each call on to the store behind Preferences() and keeps no state here. Integers and
 * texts are written through the same Set, but read back through Int and Text.
 */
#include "core/PlayerPrefEx.h"

#include "engine/io/Storage.h"

void PlayerPrefEx::setInt(std::string_view key, int32_t value) { Preferences().Set(key, value); }
int32_t PlayerPrefEx::getInt(std::string_view key, int32_t missing) { return Preferences().Int(key, missing); }
void PlayerPrefEx::setString(std::string_view key, std::string_view value) { Preferences().Set(key, value); }
std::string PlayerPrefEx::getString(std::string_view key) { return Preferences().Text(key); }
bool PlayerPrefEx::has(std::string_view key) { return Preferences().Has(key); }
void PlayerPrefEx::remove(std::string_view key) { Preferences().Delete(key); }
