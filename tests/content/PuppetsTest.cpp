// A missing skin shows only in the log, and a missing clip or hit as a unit that never strikes.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>

#include "battle/BattleTest.h"
#include "core/NumberText.h"
#include "data/spec/ContentFolder.h"
#include "data/spec/GameSpec.h"
#include "engine/world/PuppetData.h"
#include "net/content/AssetPack.h"
#include "progression/model/ProgressionSpecs.h"
#include "progression/model/TutorialProgress.h"

class ShippedPuppets : public testing::Test {
    // A failed assert here makes the framework skip the test body, so no test looks at puppets
    // when the asset pack did not load.
    void SetUp() override { ASSERT_TRUE(AssetPackBundleManager::LoadAssetPackInstallTime()); }
};

TEST_F(ShippedPuppets, EveryUnitHasItsClipsAndStrikesOnceInAnAttack) {
    for (const std::string& name : Puppets::Names()) {
        // The prefix of the name decides which clips are required. Puppets with none of the three
        // prefixes are passed over.
        const bool hero = name.starts_with("Hero"), boss = name.starts_with("Boss");
        if (!hero && !boss && !name.starts_with("Enemy")) continue;
        SCOPED_TRACE(name);
        std::vector<std::string> wanted = {"Idle", "Move", "Stun", "Death"};
        if (hero) wanted.insert(wanted.end(), {"Return", "Return_Loop"});
        if (boss)
            wanted.insert(wanted.end(), {"Ready", "Spell_1", "Spell_1_Fail", "Spell_1_Success", "Spell_2", "Spell_3"});
        const auto& clips = Puppets::Named(name).clips;
        for (const std::string& clip : wanted) EXPECT_TRUE(clips.contains(clip)) << clip;
        // Zero hits would leave the attack without effect, two would strike twice. A unit without
        // an Attack clip fails as well, because `at` throws, so Attack needs no place in `wanted`.
        EXPECT_EQ(std::ranges::count(clips.at("Attack").events, "Attack_Hit", &PuppetClip::Event::name), 1);
    }
}

TEST_F(ShippedPuppets, EveryCostumeAndTailIsASkin) {
    const auto expect = [](const std::string& puppet, const std::string& skin) {
        EXPECT_TRUE(Puppets::Named(puppet).skins.contains(skin)) << puppet << " " << skin;
    };
    // Indexed by the row's type less one, so type 1 gives 3, type 2 gives 1 and type 3 gives 2. A
    // type 1 row with skin name 4 asks for "03/03-04". A type outside 1 to 3 makes `at` throw and
    // fails the test.
    constexpr std::array kPartCodes = {3, 1, 2};
    const GameSpec spec = ContentFolder::ReadTables(ContentFolder::Shipped());
    for (const auto& row : spec.spec_skin)
        expect(Format("Hero{0}", row.weapon_type),
               Format("{0:D2}/{0:D2}-{1:D2}", kPartCodes.at(size_t(row.type - 1)), row.spine_skin_name));
    for (const auto& row : spec.spec_vip) expect("Hero1", Format("Tail/Tail_{0:D2}", row.tail_skin));
}

// Without its clip a line would be told over an empty picture.
TEST_F(ShippedPuppets, TheStorysEndHasAClipForTheLinesThatChangeIt) {
    const GameSpec spec = ContentFolder::ReadTables(ContentFolder::Shipped());
    std::vector<std::string> lines, clips;
    for (const auto& row : spec.spec_dialogue)
        if (row.group == Dialogue::kEnding) lines.push_back(row.content_key);
    for (const auto& [name, clip] : Puppets::Named("story").clips)
        if (name.starts_with("dialogue_")) clips.push_back(name);
    // Only the first line must have a clip of its own; a later line may go without one. With no
    // ending lines at all, `at` throws.
    EXPECT_THAT(clips, testing::Contains(lines.at(0)));
    // The other direction: a clip whose name is no line's key would not be asked for by the
    // ending.
    EXPECT_THAT(lines, testing::IsSupersetOf(clips));
}

using RegionMonsters = BattleTest;

// A stage's boss is drawn from the same places as its monsters; without one the stage would stand still.
TEST_F(RegionMonsters, AllHaveABossOfTheirNumberAndBothHaveTheSkin) {
    int32_t region = 1;
    for (auto looks = Utils::GetMonsterColorData(region); !looks.empty(); looks = Utils::GetMonsterColorData(++region))
        for (const MonsterColorData& look : looks)
            for (const char* rank : {"Enemy", "Boss"}) {
                SCOPED_TRACE(Format("kRegionMonsters, region {0}: {1}{2}", region, rank, look.monsterIdx));
                Entity* monster = nullptr;
                // If creation throws, `monster` stays null, the failure is noted and the loop goes
                // on to the next look without asking for a skin.
                EXPECT_NO_THROW(monster = Utils::CreateMonster(rank + std::to_string(look.monsterIdx), 1, 1, {}));
                if (monster) EXPECT_TRUE(monster->spine->HasSkin(Format("Skin{0}", look.colorIdx))) << look.colorIdx;
            }
    // The loop ends at the first region without looks. Were that region 1, nothing would have been
    // checked, and this line keeps such a run from passing.
    EXPECT_GT(region, 1);
}
