/*
 * Tests how the document of spec tables is taken in: it is checked first, replaces the lookups as
 * a whole or not at all, and passes through JSON and an encrypted cache file unchanged.
 * SetSpecData is the gate, and the Get methods show what came through. The cache file is also read
 * directly, to see what really lies on disk.
 */
#include "GameTest.h"
#include "TestTables.h"
#include "engine/io/Storage.h"

using SpecLoading = GameTest;
using Tables = SpecDataManager;

TEST_F(SpecLoading, ADocumentWithAnEmptyTableIsRefusedAndThePresentOneStays) {
    TestTables::Load();
    GameSpec spec = TestTables::Make();
    EachField(spec, [&](std::string_view name, auto& table) {
        // One table at a time is emptied and then put back, so the others are filled at each
        // check. Only spec_localizing may be empty.
        auto rows = std::exchange(table, {});
        EXPECT_EQ(spec.CheckIsValid(), name == "spec_localizing") << name;
        table = std::move(rows);
    });
    spec.spec_note[0].vn_desc = "";
    // The damage of 1 is a mark: had this row of the refused document been taken over, the lookup
    // would show it.
    spec.spec_skill[0].damage = 1;
    EXPECT_FALSE(Tables::SetSpecData(spec));
    EXPECT_NE(Tables::GetSkillSpecData(1)->damage, 1);
}

TEST_F(SpecLoading, TheDocumentSurvivesItsJson) {
    GameSpec read;
    FromJson(ToJson(TestTables::Make()), read);
    EXPECT_TRUE(read == TestTables::Make());
}

TEST_F(SpecLoading, ASecondDocumentReplacesEveryLookupAndKeepsTheTexts) {
    TestTables::SetText("hello", "Hello");
    ASSERT_NE(Tables::GetEquipmentSpecData(5), nullptr);
    GameSpec next = TestTables::Make();
    next.spec_equipment[4].key = "new";
    next.spec_option.push_back({0, "BOSS_EXP", 7});
    ASSERT_TRUE(Tables::SetSpecData(std::move(next)));
    EXPECT_EQ(Tables::GetEquipmentSpecData(5)->key, "new");
    EXPECT_EQ(Tables::GetEquipmentGroup(1)[4]->key, "new");
    EXPECT_EQ(Tables::GetOptionValue("BOSS_EXP"), 7);
    EXPECT_EQ(Tables::GetLocalizedText("hello"), "Hello");
}

TEST_F(SpecLoading, TheCacheIsEncryptedAndATornOneReadsAsNone) {
    const std::string path = Files::DataFolder() + "/SpecDataFile.txt";
    EXPECT_EQ(Tables::LoadSpecData("SpecDataFile"), std::nullopt);
    EXPECT_FALSE(Files::Exists(path));

    ASSERT_TRUE(Tables::SaveSpecData("SpecDataFile", "{\"불꽃\":1}"));
    EXPECT_EQ(Tables::LoadSpecData("SpecDataFile"), "{\"불꽃\":1}");
    const std::string stored = *Files::Read(path);
    EXPECT_EQ(stored.find('{'), std::string::npos);

    Files::Write(path, stored.substr(0, stored.size() - 1));
    EXPECT_EQ(Tables::LoadSpecData("SpecDataFile"), std::nullopt);
}

TEST_F(SpecLoading, TheLastRowOfAnOptionWinsOverEarlierOnesAndItsDefault) {
    EXPECT_EQ(Tables::GetOptionValue("STAGE_PASS_VERSION"), 1);
    TestTables::SetOption("STAGE_PASS_VERSION", 2);
    TestTables::SetOption("STAGE_PASS_VERSION", 3);
    EXPECT_EQ(Tables::GetOptionValue("STAGE_PASS_VERSION"), 3);
    // Option names are matched with their case, and an unknown one reads as 0.
    EXPECT_EQ(Tables::GetOptionValue("stage_pass_version"), 0);
}
