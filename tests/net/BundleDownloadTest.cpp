/*
 * Checks the download of additional content at the title: the question before it, the refusal of
 * an altered file, the retry, and a start with the files already on the device. The fixture fills
 * the catalogue and answers its address locally from a map, noting each file name asked for, so a
 * test can change what is served and then compare the fetches.
 */
#include "core/ResourcesAssetManager.h"
#include "engine/base/Codecs.h"
#include "engine/drawing/Sprite.h"
#include "engine/world/PuppetData.h"
#include "net/TitleTest.h"
#include "net/content/BundleDownload.h"
#include "net/content/PopupAddressableUpdate.h"

using testing::ElementsAre;

namespace {

class Bundles : public TitleTest {
protected:
    Bundles() {
        BundleDownload::Catalog() = {{Host("heroes.xml", R"(<puppets><puppet name="late_hero"/></puppets>)", 1024)},
                                     {Host("winter.csv", "name,size,picture\nLate_Snow,,disc", 512)}};
        Web::AnswerLocally(kHost, [this](const WebRequest& request) {
            fetched.push_back(request.url.substr(kHost.size()));
            return WebAnswer{.state = WebState::Finished, .status = 200, .body = files.at(fetched.back())};
        });
    }

    // The text is padded with spaces before it is hashed, so the catalogue's size and hash fit the
    // served body; 1024 + 512 bytes make the 1.5 KB of the prompt.
    BundleFile Host(const std::string& name, std::string text, size_t size) {
        text.resize(size, ' ');
        files[name] = text;
        return {kHost + name, int64_t(size), Codecs::Hex(Codecs::Sha256(text))};
    }

    const std::string kHost = "https://art.example/";
    std::map<std::string, std::string> files;
    Paths fetched;
};

}  // namespace

TEST_F(Bundles, NothingStartsUntilThePlayerAllowsTheDownload) {
    Launch();
    EXPECT_EQ(TextOf("sizeText"), "Download additional data\n(1.5 KB)");
    Press("cancelButton");
    EXPECT_FALSE(Visible("sizeText"));
    Run(0.6);
    EXPECT_THAT(fetched, ElementsAre());
    EXPECT_THAT(server->TakePaths(), testing::Not(testing::Contains("version")));

    Press("okButton");
    // The sheet writes Late_Snow, so the lookup must not depend on case.
    EXPECT_TRUE(Puppets::Exists("late_hero") && Sprites::Exists("late_snow"));
    EXPECT_TRUE(Visible("guestButton"));
}

TEST_F(Bundles, WhatIsOnTheDeviceLoadsWithoutAQuestion) {
    EarlierRun([this] {
        Launch();
        Press("okButton");
    });
    Launch();
    // The earlier run fetched both files, but only what it stored on the device carries over, not
    // this list.
    EXPECT_THAT(fetched, ElementsAre());
    EXPECT_TRUE(Sprites::Exists("late_snow") && Visible("guestButton"));
}

TEST_F(Bundles, AnAlteredFileIsRefusedAndFetchedAgainAtTheRetry) {
    // The catalogue keeps the hash of the padded original, so this shorter text cannot match it.
    const std::string original = std::exchange(files["winter.csv"], "name,size,picture\nlate_snow,,star\n");
    Launch();
    Press("okButton");
    EXPECT_FALSE(Sprites::Exists("late_snow"));
    files["winter.csv"] = original;
    Press("retry");
    EXPECT_THAT(fetched, ElementsAre("heroes.xml", "winter.csv", "winter.csv"));
    EXPECT_TRUE(Visible("guestButton"));
}

TEST(DownloadPrompt, NamesASizeInTheLargestUnitBelowIt) {
    // A unit needs more than one of itself: 1024 is not above 1 KB and stays in bytes, while
    // 3,500,000 / 1,048,576 = 3.338 gives 3.34 MB.
    const std::pair<int64_t, const char*> sizes[] = {
        {1, "0 Bytes"}, {1024, "1024 Bytes"}, {1 << 20, "1024 KB"}, {3'500'000, "3.34 MB"}, {(5LL << 30) + 1, "5 GB"}};
    for (const auto& [bytes, text] : sizes) EXPECT_EQ(PopupAddressableUpdate::FormatBytes(bytes), text);
}

TEST_F(Bundles, AResourceIsReadInTheBackground) {
    std::vector<double> progress;
    std::vector<bool> found;
    for (const char* name : {"bundles", "absent"}) {
        ResourcesAssetManager::LoadAsset<BundleCatalog>(
            Make<Component>(), name, [&](double share) { progress.push_back(share); },
            [&](std::optional<BundleCatalog> asset) { found.push_back(asset.has_value()); });
        Settle();
    }
    // The missing resource reports 0 and 1 as well, and still answers, with nothing.
    EXPECT_THAT(progress, ElementsAre(0, 1, 0, 1));
    EXPECT_THAT(found, ElementsAre(true, false));
}
