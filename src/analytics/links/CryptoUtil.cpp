/*
 * Wraps the block cipher and the text codecs so that bad input gives an empty result. Encryption
 * goes from cipher to text form, decryption the other way round, and either stops at the first
 * step that fails. The sizes are checked before the cipher is called.
 */
#include "analytics/links/CryptoUtil.h"

#include <cctype>
#include <charconv>

#include "engine/base/Codecs.h"

namespace CryptoUtil {

static bool CanCipher(Text key, Text iv) {
    // As an iv must have 16 bytes, a key that doubles as one must too: keys of 24 or 32 bytes work
    // only for decryption with an iv of its own.
    return (key.size() == 16 || key.size() == 24 || key.size() == 32) && iv.size() == 16;
}

Result EncryptAes128(Text text, Text key) {
    return CanCipher(key, key) ? Codecs::EncryptCbc(text, key, key) : Result();
}

Result EncryptAes128ToBase64(Text text, Text key) {
    const Result bytes = EncryptAes128(text, key);
    return bytes ? Codecs::Base64(*bytes) : Result();
}

Result EncryptAes128ToHex(Text text, Text key) {
    const Result bytes = EncryptAes128(text, key);
    return bytes ? ByteToHex(*bytes) : Result();
}

Result DecryptAes128(Text bytes, Text key, std::optional<Text> iv) {
    return CanCipher(key, iv.value_or(key)) ? Codecs::DecryptCbc(bytes, key, iv.value_or(key)) : Result();
}

Result DecryptAes128FromBase64(Text data, Text key, std::optional<Text> iv) {
    const Result bytes = Codecs::FromBase64(data);
    return bytes ? DecryptAes128(*bytes, key, iv) : Result();
}

Result DecryptAes128FromHex(Text data, Text key) {
    const Result bytes = HexToByte(data);
    return bytes ? DecryptAes128(*bytes, key) : Result();
}

std::string ByteToHex(Text bytes) {
    std::string text = Codecs::Hex(bytes);
    for (char& digit : text) digit = char(std::toupper(digit));
    return text;
}

Result HexToByte(Text text) {
    std::string bytes;
    for (; text.size() >= 2; text.remove_prefix(2)) {
        uint8_t byte = 0;
        // Both characters must be digits: "4G" stops after one and fails the whole text, while
        // "4A6" gives the single byte 0x4A.
        if (std::from_chars(text.data(), text.data() + 2, byte, 16).ptr != text.data() + 2) return {};
        bytes += char(byte);
    }
    return bytes;
}

bool IsBase64(Text text) {
    // Tells only that the text can be decoded: a plain word such as "test" passes too.
    return !text.empty() && text.size() % 4 == 0 && text.find_first_of(" \t\r\n") == text.npos &&
           Codecs::FromBase64(text);
}

}  // namespace CryptoUtil
