/*
 * Tests how the art and templates packed beside the program are opened: which copy of the pack is
 * taken, how a reference turns a catalogue guid into an asset name, and what the player sees
 * without a pack. The fixture points the streaming folder into the test's own folder, so a test
 * lays out files there, loads, and reads the registries and the logged faults. The last test
 * compares the monster pool of a battle with its blueprints instead.
 */
#include "battle/BattleTest.h"
#include "battle/field/ZTMonsterPool.h"
#include "engine/canvas/Widgets.h"
#include "engine/world/PuppetData.h"
#include "net/TitleTest.h"
#include "net/content/AssetPack.h"
#include "ui/widgets/GameResourceManager.h"

using testing::ElementsAre, testing::HasSubstr, testing::StartsWith;

namespace {

class AssetPack : public TitleTest {
protected:
    AssetPack() { AssetPackBundleManager::StreamingDir() = folder + "/pack"; }

    static void Put(const std::string& file, std::string_view text) {
        Files::Write(AssetPackBundleManager::StreamingDir() + "/" + file, text);
    }
    // The puppet's name marks the copy: Exists(name) tells later which folder the pack was read
    // from.
    static void PutBundle(const std::string& place, const std::string& puppet) {
        Put(place + "/asset_install/puppets/one.xml", "<puppets><puppet name='" + puppet + "'/></puppets>");
    }
    static Paths TakeFaults() { return std::exchange(Faults::logged, {}); }
};

}  // namespace

TEST_F(AssetPack, TheSaveTypeAndTheDeviceDecideWhichCopyIsOpened) {
    struct Case {
        const char* saveType;
        bool astc;
        Paths copies;
        std::string opened;
    };
    const std::map<std::string, std::string> places = {
        {"astc", "assetpack#tcf_astc"}, {"other", "assetpack"}, {"streaming", "Install"}};
    // With a save type the ASTC copy wins on a device that supports it, then the other one, then
    // the streaming one. Without a save type the streaming copy wins over both, and a lone ASTC
    // copy serves even a device without ASTC.
    const Case cases[] = {
        {"pad\n", true, {"astc", "other", "streaming"}, "astc"},
        {"pad", false, {"astc", "other", "streaming"}, "other"},
        {"pad", true, {"other", "streaming"}, "other"},
        {"pad", true, {"streaming"}, "streaming"},
        {nullptr, true, {"astc", "other", "streaming"}, "streaming"},
        {nullptr, false, {"astc"}, "astc"},
    };
    AssetDelivery::GetAssetLocation = [](std::string_view, const std::string& path) {
        const std::string place = AssetPackBundleManager::StreamingDir() + "/" + path;
        return Files::Exists(place) ? std::optional(place) : std::nullopt;
    };
    for (const Case& each : cases)
        EarlierRun([&] {
            // Files outlive an earlier run, so a copy left by the case before could be opened
            // here.
            Files::DeleteFolder(AssetPackBundleManager::StreamingDir());
            if (each.saveType) Put("savetype.txt", each.saveType);
            for (const std::string& copy : each.copies) PutBundle(places.at(copy), copy);
            AssetDelivery::supportsAstc = each.astc;
            EXPECT_TRUE(AssetPackBundleManager::LoadAssetPackInstallTime());
            for (const auto& [copy, place] : places) EXPECT_EQ(Puppets::Exists(copy), copy == each.opened) << copy;
            // A fault is due only when there is a save type and the streaming copy had to do, as
            // in the fourth case; the fifth opens the same copy silently.
            EXPECT_EQ(TakeFaults().size(), size_t(each.saveType && each.opened == "streaming"));
        });
}

TEST_F(AssetPack, AReferenceAsksTheCatalogueOnceAndNamesWhatIsMissing) {
    PutBundle("Install", "wolf");
    // The guid stands twice, and the later path, wolf, is the one expected.
    Put("catalog.json", R"({"data": [{"guid": "a", "path": "fox"}, {"guid": "a", "path": "wolf"}]})");
    EXPECT_EQ(AssetPackReference("a").LoadAsset(AssetType::Puppet), "wolf");
    EXPECT_EQ(AssetPackReference("").LoadAsset(AssetType::Puppet), "");
    EXPECT_EQ(AssetPackReference("a").LoadAsset(AssetType::Template), "");
    AssetPackReference unknown("b");
    // The same reference is asked twice but logs its missing path once.
    for (int i = 0; i < 2; i++) EXPECT_EQ(unknown.LoadAsset(AssetType::Puppet), "");
    EXPECT_THAT(TakeFaults(), ElementsAre("not found AssetPack wolf (Template)", "not found AssetPack Path : b"));
}

TEST_F(AssetPack, ItsOwnPicturesShowOnItsMonsters) {
    Put("Install/asset_install/sprites.csv", "name,size,picture\nfang,40,disc\n");
    Put("Install/asset_install/templates/units/Wolf.xml", R"(<image sprite="fang"/>)");
    Put("catalog.json", R"({"data": [{"guid": "a", "path": "units/Wolf"}]})");
    AssetPackReference wolf("a");
    EXPECT_EQ(Resources::Build(wolf.LoadAsset(AssetType::Template), root)->Get<Image>()->sprite.Size(), Vec2(40, 40));
}

TEST_F(AssetPack, WithoutItOnlyTheStoreAndTheWayOutAreLeft) {
    Launch();
    EXPECT_THAT(TextOf("popupForceExit"), HasSubstr("Can't Start")) << "before any text has come";
    Press("buttonExitGame");
    EXPECT_TRUE(Loop::Quitting());
    EXPECT_THAT(server->TakePaths(), testing::Not(testing::Contains("version")));
    EXPECT_THAT(TakeFaults(), ElementsAre(StartsWith("not found AssetPack Bundle!!")));
}

using ShippedPack = BattleTest;

TEST_F(ShippedPack, FillsTheMonsterPoolAndTheRegistry) {
    for (const std::string& name : Blueprints::Names()) {
        const bool ofATrial = name.starts_with("units/BossMaster") || name.starts_with("units/EnemyBee") ||
                              name == "units/EnemyCondorEgg_1" || name == "units/EnemyGoatSmall";  // they have no id
        const bool monster =
            ofATrial || name == "units/Stone" || (name.starts_with("units/") && Blueprints::Get(name).Find("enemyId"));
        // For a name without a slash rfind gives npos, and npos + 1 is 0, so the whole name is
        // used; units/Stone becomes Stone.
        EXPECT_EQ(ZTMonsterPool::PopFromPool(name.substr(name.rfind('/') + 1)) != nullptr, monster) << name;
    }
    // The ids just outside 1 to 7 must give an empty name.
    for (const auto& [monsterId, puppet] : {std::pair(0, ""), {1, "BossEq1"}, {7, "BossEq7"}, {8, ""}})
        EXPECT_EQ(GameResourceManager::GetEqBossAsset(monsterId), puppet);
}
