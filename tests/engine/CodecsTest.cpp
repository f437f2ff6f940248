#include <gtest/gtest.h>

#include "engine/base/Codecs.h"

using namespace Codecs;

TEST(Codecs, GiveThePublishedAnswers) {
    EXPECT_EQ(Hex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Hex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    std::string key, block;
    for (int i = 0; i < 32; i++) key += char(i);
    for (int i = 0; i < 16; i++) block += char(i * 0x11);
    EXPECT_EQ(Hex(EncryptEcb(block, key)).substr(0, 32), "8ea2b7ca516745bfeafc49904b496089");
    for (const auto& [bytes, text] : {std::pair("", ""), {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}}) {
        EXPECT_EQ(Base64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
}

TEST(Codecs, GiveBackWhatWentIn) {
    const std::string key(32, 'k'), start(16, 's');
    for (const size_t size : {0u, 16u, 17u, 200'000u}) {
        const std::string bytes = RandomBytes(size);
        EXPECT_EQ(Gunzip(Gzip(bytes)), bytes);
        EXPECT_EQ(DecryptEcb(EncryptEcb(bytes, key), key), bytes);
        EXPECT_EQ(DecryptCbc(EncryptCbc(bytes, key, start), key, start), bytes);
        EXPECT_EQ(Open(Seal(bytes, key), key), bytes);
    }
}

TEST(Codecs, RefuseWhatIsTornChangedOrTooLarge) {
    const std::string key(32, 'k'), text(1000, 'a'), packed = Gzip(text);
    std::string sealed = Seal(text, key);
    EXPECT_NE(sealed, Seal(text, key));
    EXPECT_FALSE(Open(sealed, std::string(32, 'x')));
    EXPECT_FALSE(Open(sealed.substr(0, 20), key));
    sealed[500] ^= 1;
    EXPECT_FALSE(Open(sealed, key));
    EXPECT_FALSE(DecryptEcb(EncryptEcb(text, key).substr(1), key));
    EXPECT_FALSE(Gunzip(packed.substr(0, packed.size() - 1)));
    EXPECT_FALSE(Gunzip(packed, 999));
    EXPECT_FALSE(Gunzip(""));
    for (const char* bad : {"Zg=", "Z=g=", "====", "Zm9*", " Zm9"}) EXPECT_FALSE(FromBase64(bad)) << bad;
}
