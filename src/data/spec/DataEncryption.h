// Makes a text unreadable for storing on the device: Base64 of AES-256 (ECB, PKCS7) under the configured key. It hides
// the table cache from a casual look and proves nothing; secrets belong in the encrypted preferences.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace DataEncryption {

std::string EncryptString(std::string_view text);
std::optional<std::string> DecryptString(std::string_view text);  // "" for ""; none: not written with this key

std::string EncryptBytes(std::string_view bytes);
std::optional<std::string> DecryptBytes(std::string_view bytes);

}  // namespace DataEncryption
