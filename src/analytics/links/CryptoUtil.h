// AES in CBC mode on texts. Where no `iv` is given, the key serves as one. Whatever fails answers none.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace CryptoUtil {

using Text = std::string_view;
using Result = std::optional<std::string>;

Result EncryptAes128(Text text, Text key);
Result EncryptAes128ToBase64(Text text, Text key);
Result EncryptAes128ToHex(Text text, Text key);
Result DecryptAes128(Text bytes, Text key, std::optional<Text> iv = {});
Result DecryptAes128FromBase64(Text data, Text key, std::optional<Text> iv = {});
Result DecryptAes128FromHex(Text data, Text key);

std::string ByteToHex(Text bytes);  // upper case
Result HexToByte(Text text);        // an odd digit at the end is passed over
bool IsBase64(Text text);

}  // namespace CryptoUtil
