#include <gmock/gmock.h>
#include <sys/stat.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "GameTest.h"
#include "engine/io/Storage.h"

namespace fs = std::filesystem;
using testing::HasSubstr;

class StorageTest : public GameTest {
protected:
    void Restart() { Files::SetDataFolder(folder); }
};

TEST_F(StorageTest, ValuesComeBackExactlyAfterAPause) {
    for (KeyStore* store : {&Preferences(), &EncryptedPreferences()}) {
        store->Set("text", "불꽃 \"secret\"\n");
        store->Set("time", 0.1 + 0.2);
        store->Set("least", INT32_MIN);
        store->Set("empty", "");
        store->Set("deleted", 1);
        store->Delete("deleted");
    }
    Loop::Pause();
    Loop::Resume();
    Restart();
    for (const KeyStore* store : {&Preferences(), &EncryptedPreferences()}) {
        EXPECT_EQ(store->Text("text"), "불꽃 \"secret\"\n");
        EXPECT_EQ(store->Double("time"), 0.1 + 0.2);
        EXPECT_EQ(store->Int("least"), INT32_MIN);
        EXPECT_EQ(store->Text("empty", "default"), "default");
        EXPECT_EQ(store->Int("text", 7), 7);
        EXPECT_FALSE(store->Has("deleted"));
    }
    EXPECT_THAT(Files::Read(folder + "/client/records").value(), testing::Not(HasSubstr("secret")));
    EXPECT_EQ(fs::status(folder + "/key").permissions(), fs::perms::owner_read | fs::perms::owner_write);
}

TEST_F(StorageTest, WhatCannotBeReadIsKeptAside) {
    EncryptedPreferences().Set("gold", 5);
    EncryptedPreferences().Flush();
    const std::string records = Files::Read(folder + "/client/records").value();
    Files::Write(folder + "/key", "torn");
    fs::create_directory(folder + "/client/preferences");
    Restart();
    EXPECT_THAT(TakeFault(), HasSubstr("preferences cannot be read"));
    EXPECT_THAT(TakeFault(), HasSubstr("records cannot be read"));
    EXPECT_EQ(Files::Read(folder + "/client/records.damaged1"), records);
    EXPECT_EQ(Files::Read(folder + "/key.damaged1"), "torn");
    Preferences().Set("lang", 10);
    EXPECT_TRUE(Preferences().Flush());
}

TEST_F(StorageTest, AFailedWriteLeavesTheOldFileAndIsTriedAgain) {
    Preferences().Set("lang", 10);
    Preferences().Flush();
    const std::string path = folder + "/client/preferences", before = Files::Read(path).value();
    Files::Write(path + ".new/in the way", "");
    Preferences().Set("lang", 15);
    EXPECT_FALSE(Preferences().Flush());
    EXPECT_THAT(TakeFault(), HasSubstr("cannot write"));
    EXPECT_EQ(Files::Read(path), before);
    Files::DeleteFolder(path + ".new");
    EXPECT_TRUE(Preferences().Flush());
    Restart();
    EXPECT_EQ(Preferences().Int("lang"), 15);
}

// The first file is a pipe until somebody reads it, as a disk that takes its time.
TEST_F(StorageTest, LateWritesKeepTheirOrderAndWhoeverTouchesTheFileWaitsForThem) {
    Clock::Drive(-1);  // the device's own clock, and with it the threads
    const std::string slow = folder + "/slow", path = folder + "/late";
    ASSERT_EQ(mkfifo((slow + ".new").c_str(), 0600), 0);
    const auto failing = Files::WriteLater(slow, "1");
    Files::WriteLater(path, "2");
    Preferences().Set("lang", 10);
    Preferences().FlushLater();
    EXPECT_FALSE(fs::exists(path));
    EXPECT_EQ(Files::Read(folder + "/another"), std::nullopt);

    const std::jthread disk([&] { std::ifstream(slow + ".new").ignore(INT32_MAX); });
    EXPECT_EQ(Files::Read(path), "2");
    EXPECT_FALSE(failing.get()) << "a pipe cannot be flushed";
    Files::WriteLater(path, "3");
    EXPECT_TRUE(Files::Write(path, "4"));
    EXPECT_EQ(Files::Read(path), "4");
    Restart();
    EXPECT_EQ(Preferences().Int("lang"), 10);
}

TEST_F(StorageTest, ALateWriteThatFailedIsOwedUntilAFlushSucceeds) {
    const std::string inTheWay = folder + "/client/preferences.new";
    fs::create_directories(inTheWay + "/in the way");
    Preferences().Set("lang", 10);
    Preferences().FlushLater();
    EXPECT_TRUE(Preferences().HasFailed());
    EXPECT_FALSE(Preferences().Flush());
    EXPECT_THAT(TakeFault(), HasSubstr("cannot write"));
    Files::DeleteFolder(inTheWay);
    EXPECT_TRUE(Preferences().Flush());
    EXPECT_FALSE(Preferences().HasFailed());
    Restart();
    EXPECT_EQ(Preferences().Int("lang"), 10);
}

TEST_F(StorageTest, NothingIsSealedWithAKeyThatCouldNotBeStored) {
    Files::Write(folder + "/key.new/in the way", "");
    EncryptedPreferences().Set("gold", 5);
    EXPECT_FALSE(EncryptedPreferences().Flush());
    EXPECT_FALSE(Files::Exists(folder + "/client/records"));
    EXPECT_THAT(std::exchange(Faults::logged, {}), testing::Contains(HasSubstr("cannot write")));
}

TEST_F(StorageTest, TheDeviceIdOutlivesTheClientsFolder) {
    const std::string id = Files::DeviceId();
    Files::DeleteFolder(Files::DataFolder());
    EXPECT_EQ(Files::DeviceId(), id);
}

TEST_F(StorageTest, ACopiedDeviceIdIsTakenWithoutItsLineEndAndADamagedOneIsKeptAside) {
    for (const auto& [inFile, isTaken] :
         {std::pair(std::string("my-phone\r\n"), true), {std::string(65, 'x'), false}}) {
        Files::DeleteFolder(Files::DataFolder());
        Files::Write(folder + "/device", inFile);
        Restart();
        EXPECT_EQ(Files::DeviceId() == "my-phone", isTaken);
        EXPECT_LE(Files::DeviceId().size(), 64u);
        EXPECT_EQ(Files::Read(folder + "/device"), Files::DeviceId());
    }
    EXPECT_EQ(Files::Read(folder + "/device.damaged2"), std::string(65, 'x'));
}

TEST_F(StorageTest, TheDeviceIdIsReadOnceARun) {
    const std::string id = Files::DeviceId();
    Files::Delete(folder + "/device");
    fs::create_symlink("/proc/self/mem", folder + "/device");
    EXPECT_EQ(Files::DeviceId(), id);
}

TEST_F(StorageTest, NoGameStartsUnderADeviceIdThatCouldNotBeStored) {
    Files::Write(folder + "/device.new/in the way", "");
    EXPECT_THROW(Files::ClaimDataFolder(folder), std::runtime_error);
    EXPECT_THAT(TakeFault(), HasSubstr("cannot write"));
}
