#include "engine/base/Codecs.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <zlib.h>

#include <array>
#include <cctype>
#include <memory>
#include <stdexcept>

namespace {

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

void Need(bool done, const char* what) {
    if (!done) throw std::runtime_error(what);
}

std::string Digest(std::string_view bytes, const EVP_MD* kind) {
    std::string digest(size_t(EVP_MD_get_size(kind)), '\0');
    Need(EVP_Digest(bytes.data(), bytes.size(), Bytes(digest), nullptr, kind, nullptr), "no digest");
    return digest;
}

// One pass of a cipher, either way.
class Cipher {
public:
    Cipher(const EVP_CIPHER* kind, std::string_view key, std::string_view start, bool encrypt) {
        Need(kind && key.size() == size_t(EVP_CIPHER_get_key_length(kind)), "a cipher key of this length does not fit");
        Need(start.size() >= size_t(EVP_CIPHER_get_iv_length(kind)), "the cipher's start block is too short");
        Need(EVP_CipherInit_ex(context.get(), kind, nullptr, Bytes(key), Bytes(start), encrypt), "no such cipher");
    }
    // None: the text does not end as it should.
    std::optional<std::string> Run(std::string_view bytes) {
        std::string out(bytes.size() + EVP_MAX_BLOCK_LENGTH, '\0');
        int length = 0, rest = 0;
        if (!EVP_CipherUpdate(context.get(), Bytes(out), &length, Bytes(bytes), int(bytes.size())) ||
            !EVP_CipherFinal_ex(context.get(), Bytes(out) + length, &rest))
            return std::nullopt;
        out.resize(size_t(length + rest));
        return out;
    }
    void Tag(int request, void* tag) { Need(EVP_CIPHER_CTX_ctrl(context.get(), request, kTagSize, tag), "no tag"); }
    static constexpr int kTagSize = 16;

private:
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context{EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free};
};

const EVP_CIPHER* Ecb(std::string_view key) {
    return key.size() == 16 ? EVP_aes_128_ecb() : key.size() == 24 ? EVP_aes_192_ecb() : EVP_aes_256_ecb();
}
const EVP_CIPHER* Cbc(std::string_view key) {
    return key.size() == 16 ? EVP_aes_128_cbc() : key.size() == 24 ? EVP_aes_192_cbc() : EVP_aes_256_cbc();
}

constexpr size_t kNonceSize = 12;

}  // namespace

std::string Codecs::Gzip(std::string_view bytes) {
    z_stream stream{};
    Need(deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, 15 + 16, 8, Z_DEFAULT_STRATEGY) == Z_OK, "no gzip");
    std::string out(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = const_cast<Bytef*>(Bytes(bytes));
    stream.avail_in = uInt(bytes.size());
    stream.next_out = Bytes(out);
    stream.avail_out = uInt(out.size());
    deflate(&stream, Z_FINISH);
    out.resize(stream.total_out);
    deflateEnd(&stream);
    return out;
}

std::optional<std::string> Codecs::Gunzip(std::string_view bytes, size_t most) {
    z_stream stream{};
    Need(inflateInit2(&stream, 15 + 16) == Z_OK, "no gzip");
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, inflateEnd);
    stream.next_in = const_cast<Bytef*>(Bytes(bytes));
    stream.avail_in = uInt(bytes.size());
    std::string out;
    std::array<char, 65536> part;
    for (int state = Z_OK; state != Z_STREAM_END;) {
        stream.next_out = reinterpret_cast<Bytef*>(part.data());
        stream.avail_out = uInt(part.size());
        state = inflate(&stream, Z_NO_FLUSH);
        const size_t count = part.size() - stream.avail_out;
        if ((state != Z_OK && state != Z_STREAM_END) || out.size() + count > most) return std::nullopt;
        out.append(part.data(), count);
    }
    return out;
}

std::string Codecs::Base64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // and the zero that it writes behind
    text.resize(size_t(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()))));
    return text;
}

std::optional<std::string> Codecs::FromBase64(std::string_view text) {
    while (!text.empty() && std::string_view(" \t\r\n").find(text.back()) != text.npos) text.remove_suffix(1);
    if (text.empty()) return "";
    if (text.size() % 4 != 0) return std::nullopt;
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    if (text.substr(0, text.size() - padding).find_first_of("= \t\r\n-") != text.npos) return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size())) < 0) return std::nullopt;
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string Codecs::Hex(std::string_view bytes) {
    static constexpr char kDigits[] = "0123456789abcdef";
    std::string text;
    for (const char c : bytes) {
        const auto byte = static_cast<unsigned char>(c);
        text += kDigits[byte >> 4];
        text += kDigits[byte & 15];
    }
    return text;
}

std::string Codecs::PercentEncoded(std::string_view bytes) {
    std::string text;
    for (const char c : bytes) {
        const bool plain = std::isalnum(static_cast<unsigned char>(c)) || c == '-' || c == '.' || c == '_' || c == '~';
        text += plain ? std::string(1, c) : "%" + Hex({&c, 1});
    }
    return text;
}

uint32_t Codecs::Crc32(std::string_view bytes) { return uint32_t(crc32_z(0, Bytes(bytes), bytes.size())); }
std::string Codecs::Md5(std::string_view bytes) { return Digest(bytes, EVP_md5()); }
std::string Codecs::Sha256(std::string_view bytes) { return Digest(bytes, EVP_sha256()); }

std::string Codecs::EncryptEcb(std::string_view bytes, std::string_view key) {
    return Cipher(Ecb(key), key, "", true).Run(bytes).value();
}
std::optional<std::string> Codecs::DecryptEcb(std::string_view bytes, std::string_view key) {
    return Cipher(Ecb(key), key, "", false).Run(bytes);
}
std::string Codecs::EncryptCbc(std::string_view bytes, std::string_view key, std::string_view start) {
    return Cipher(Cbc(key), key, start, true).Run(bytes).value();
}
std::optional<std::string> Codecs::DecryptCbc(std::string_view bytes, std::string_view key, std::string_view start) {
    return Cipher(Cbc(key), key, start, false).Run(bytes);
}

std::string Codecs::Seal(std::string_view bytes, std::string_view key) {
    const std::string nonce = RandomBytes(kNonceSize);
    Cipher cipher(EVP_aes_256_gcm(), key, nonce, true);
    const std::string text = cipher.Run(bytes).value();
    std::string tag(Cipher::kTagSize, '\0');
    cipher.Tag(EVP_CTRL_GCM_GET_TAG, tag.data());
    return nonce + text + tag;
}

std::optional<std::string> Codecs::Open(std::string_view bytes, std::string_view key) {
    if (bytes.size() < kNonceSize + Cipher::kTagSize) return std::nullopt;
    Cipher cipher(EVP_aes_256_gcm(), key, bytes.substr(0, kNonceSize), false);
    std::string tag(bytes.substr(bytes.size() - Cipher::kTagSize));
    cipher.Tag(EVP_CTRL_GCM_SET_TAG, tag.data());
    return cipher.Run(bytes.substr(kNonceSize, bytes.size() - kNonceSize - Cipher::kTagSize));
}

std::string Codecs::RandomBytes(size_t count) {
    std::string bytes(count, '\0');
    Need(RAND_bytes(Bytes(bytes), int(count)) == 1, "no random bytes");
    return bytes;
}
