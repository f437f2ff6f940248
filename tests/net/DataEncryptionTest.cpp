/*
 * Pins the exact stored form of encrypted texts under a fixed key, and requires unreadable input
 * to give none.
 */
#include <gtest/gtest.h>

#include "core/ServiceSettings.h"
#include "data/spec/DataEncryption.h"

using namespace DataEncryption;

TEST(DataEncryption, WritesTheStoredForm) {
    ServiceSettings::Get().storedTextKey = "0123456789abcdef0123456789abcdef";
    EXPECT_EQ(EncryptString(""), "iqNiQf3o3wVNwyXGxpW4ng==");
    EXPECT_EQ(EncryptString("test"), "dQvVpMGPSPL8zCxGByAGIg==");
    for (const char* text : {"", "exactly 16 bytes", "불씨 — Glut 🔥"})
        EXPECT_EQ(DecryptString(EncryptString(text)), text);
}

TEST(DataEncryption, WhatItDidNotWriteReadsAsNone) {
    const std::string stored = EncryptString("a text of more than one block");
    // Empty input is the exception: it reads as an empty text.
    EXPECT_EQ(DecryptString(""), "");
    // The last is 24 Base64 characters, thus 18 bytes, which is no whole number of 16-byte blocks.
    for (const std::string& text :
         {std::string("abcde"), std::string("!!!!"), std::string("    "), stored.substr(0, 24)})
        EXPECT_EQ(DecryptString(text), std::nullopt) << text;

    ServiceSettings::Get().storedTextKey = std::string(32, 'x');
    EXPECT_EQ(DecryptString(stored), std::nullopt);
}
