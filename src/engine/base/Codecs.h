// Bytes as texts and back: packing, ciphers, digests.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Codecs {
std::string Gzip(std::string_view bytes);
// None: no gzip, or larger than `most` bytes unpacked.
std::optional<std::string> Gunzip(std::string_view bytes, size_t most = 256u << 20);

std::string Base64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);
std::string Hex(std::string_view bytes);             // lower case
std::string PercentEncoded(std::string_view bytes);  // for a form field or a part of an address

uint32_t Crc32(std::string_view bytes);
std::string Md5(std::string_view bytes);     // 16 bytes
std::string Sha256(std::string_view bytes);  // 32 bytes

// AES with PKCS7. The key's length (16, 24, 32 bytes) names the kind. None: not a whole cipher text, or a wrong key.
std::string EncryptEcb(std::string_view bytes, std::string_view key);
std::optional<std::string> DecryptEcb(std::string_view bytes, std::string_view key);
std::string EncryptCbc(std::string_view bytes, std::string_view key, std::string_view start);
std::optional<std::string> DecryptCbc(std::string_view bytes, std::string_view key, std::string_view start);
// AES-256-GCM with a fresh nonce in front. None: changed or torn.
std::string Seal(std::string_view bytes, std::string_view key);
std::optional<std::string> Open(std::string_view bytes, std::string_view key);
std::string RandomBytes(size_t count);
}  // namespace Codecs
