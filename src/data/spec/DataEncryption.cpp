/*
 * Encrypts and decrypts with the one stored-text key from the service settings. The string pair
 * wraps the byte pair in Base64.
 */
#include "data/spec/DataEncryption.h"

#include "core/ServiceSettings.h"
#include "engine/base/Codecs.h"

std::string DataEncryption::EncryptString(std::string_view text) { return Codecs::Base64(EncryptBytes(text)); }

std::optional<std::string> DataEncryption::DecryptString(std::string_view text) {
    if (text.empty()) return "";
    // Padded Base64 comes in groups of four characters, so any other length was cut short or is
    // something else.
    if (text.size() % 4 != 0) return std::nullopt;
    const auto bytes = Codecs::FromBase64(text);
    return bytes ? DecryptBytes(*bytes) : std::nullopt;
}

std::string DataEncryption::EncryptBytes(std::string_view bytes) {
    return Codecs::EncryptEcb(bytes, ServiceSettings::Get().storedTextKey);
}

std::optional<std::string> DataEncryption::DecryptBytes(std::string_view bytes) {
    return Codecs::DecryptEcb(bytes, ServiceSettings::Get().storedTextKey);
}
