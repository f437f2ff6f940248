// A missing skin shows only in the log, and a missing clip or hit as a unit that never strikes.
#include <gtest/gtest.h>

#include <algorithm>
#include <array>

#include "core/NumberText.h"
#include "data/spec/ContentFolder.h"
#include "data/spec/GameSpec.h"
#include "engine/world/PuppetData.h"
#include "net/content/AssetPack.h"

class ShippedPuppets : public testing::Test {
    void SetUp() override { ASSERT_TRUE(AssetPackBundleManager::LoadAssetPackInstallTime()); }
};

TEST_F(ShippedPuppets, EveryUnitHasItsClipsAndStrikesOnceInAnAttack) {
    for (const std::string& name : Puppets::Names()) {
        const bool hero = name.starts_with("Hero"), boss = name.starts_with("Boss");
        if (!hero && !boss && !name.starts_with("Enemy")) continue;
        SCOPED_TRACE(name);
        std::vector<std::string> wanted = {"Idle", "Move", "Stun", "Death"};
        if (hero) wanted.insert(wanted.end(), {"Return", "Return_Loop"});
        if (boss)
            wanted.insert(wanted.end(), {"Ready", "Spell_1", "Spell_1_Fail", "Spell_1_Success", "Spell_2", "Spell_3"});
        const auto& clips = Puppets::Named(name).clips;
        for (const std::string& clip : wanted) EXPECT_TRUE(clips.contains(clip)) << clip;
        EXPECT_EQ(std::ranges::count(clips.at("Attack").events, "Attack_Hit", &PuppetClip::Event::name), 1);
    }
}

TEST_F(ShippedPuppets, EveryCostumeTailAndMonsterColourIsASkin) {
    const auto expect = [](const std::string& puppet, const std::string& skin) {
        EXPECT_TRUE(Puppets::Named(puppet).skins.contains(skin)) << puppet << " " << skin;
    };
    constexpr std::array kPartCodes = {3, 1, 2};
    const GameSpec spec = ContentFolder::ReadTables(ContentFolder::Shipped());
    for (const auto& row : spec.spec_skin)
        expect(Format("Hero{0}", row.weapon_type),
               Format("{0:D2}/{0:D2}-{1:D2}", kPartCodes.at(size_t(row.type - 1)), row.spine_skin_name));
    for (const auto& row : spec.spec_vip) expect("Hero1", Format("Tail/Tail_{0:D2}", row.tail_skin));
    for (int kind = 1; kind <= 10; kind++)
        for (const char* skin : {"Skin1", "Skin2", "Skin3"})
            for (const char* rank : {"Enemy", "Boss"}) expect(rank + std::to_string(kind), skin);
}
