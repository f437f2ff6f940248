/*
 * Opens gift links in a running game and compares what is paid and what the player is told. The
 * fixture enciphers a query, wraps it in Base64 as a link, opens it through a script and returns
 * gems gained and announcement as one text. Other tests open the link before the game boots, or
 * try the cipher helpers alone.
 */
#include "StageTest.h"
#include "analytics/AnalyticsSettings.h"
#include "analytics/links/CryptoUtil.h"
#include "analytics/links/DeepLinks.h"
#include "data/Announce.h"
#include "engine/base/Codecs.h"
#include "progression/model/TutorialSwitch.h"

namespace {

class DeepLinkGifts : public StageTest {
protected:
    DeepLinkGifts() {
        // Each announcement replaces the one before, so a test sees just the last.
        Announce::OnAlert.Add(&root, [this](std::string_view key, bool, float) { told = key; });
        Announce::OnReward.Add(&root, [this](const RewardShowing&) { told = "reward"; });
    }

    static std::string Ciphered(std::string_view query) {
        return Codecs::EncryptCbc(query, AnalyticsSettings::Get().deepLinkKey, AnalyticsSettings::Get().deepLinkIv);
    }
    static std::string LinkOf(std::string_view bytes) { return "emberwake://gift?dldata=" + Codecs::Base64(bytes); }
    static std::string Link(std::string_view query) { return LinkOf(Ciphered(query)); }
    static uint64_t Gems() { return Player::GetCurrency(CurrencyType::GEM); }

    // The gems gained, and what the player was told.
    std::string Open(const std::string& link) {
        const uint64_t before = Gems();
        told.clear();
        Play("link " + link + "\nrun 0.2\ngone goLoading 30");
        return std::to_string(Gems() - before) + " " + told;
    }

    std::string told;
};

TEST_F(DeepLinkGifts, OnlyAGoodLinkPaysAndOnlyOnce) {
    BootAt(2);
    Run(1);
    const std::string good = "id=a&expired=2026-01-05&gem=50";
    // Changing byte 20 of the ciphertext garbles bytes 16 to 31 of the deciphered text and one bit
    // of byte 36. All of these lie within the long id (bytes 3 to 62), so date, gems and padding
    // still read well and the damaged id alone must stop the payment.
    std::string forged = Ciphered("id=" + std::string(60, 'x') + "&expired=2026-01-05&gem=50");
    forged[20] ^= 1;
    // The order matters: the good link pays once, and the same link after it is told so. A link is
    // still good on the day it names, while a missing or differently written date counts as
    // expired.
    const std::pair<std::string, std::string> cases[] = {
        {LinkOf(forged), "0 "},
        {LinkOf(Ciphered(good).substr(0, 16)), "0 "},
        {"emberwake://gift?dldata=" + good, "0 "},
        {Link("id=a&expired=2026-01-04&gem=50"), "0 deepLink_reward_expired"},
        {Link("id=a&expired=2026/01/05&gem=50"), "0 deepLink_reward_expired"},
        {Link("id=a&gem=50"), "0 deepLink_reward_expired"},
        {Link("id=&expired=2026-01-05&gem=50"), "0 "},
        {Link("id=a&expired=2026-01-05&gem=-1"), "0 "},
        {Link("id=a&expired=2026-01-05&gem=100001"), "0 "},
        {Link(good + "&GEM=7"), "0 "},
        {Link("id=%FF%FE&expired=2026-01-05&gem=50"), "0 "},
        {Link("id=" + std::string(2000, 'x') + "&expired=2026-01-05&gem=50"), "0 "},
        {"x?dldata=abc&" + Link(good) + "&from=mail", "50 reward"},
        {Link(good), "0 deepLink_reward_already"},
        {Link("id=b+%21&expired=2026-01-05&gem=5"), "5 reward"}};
    for (const auto& [link, outcome] : cases) EXPECT_EQ(Open(link), outcome) << link;
    // Only the two paid ids are recorded, the second with its plus sign and %21 decoded.
    EXPECT_THAT(server.LastBody(), testing::HasSubstr(R"("deepLinkRwdList":["a","b !"])"));

    server.Fail("data/setUserData", {.code = 500});
    EXPECT_EQ(Open(Link("id=c&expired=2026-01-05&gem=9")), "9 exit_save_desc2");
}

TEST_F(DeepLinkGifts, TheLinkThatLaunchedTheGameWaitsForTheRecord) {
    DeepLinks::Open(Link("id=a&expired=2026-01-05&gem=50"));
    BootAt(2);
    Run(0.2);
    EXPECT_TRUE(Record().DeepLinkRewarded("a"));
    EXPECT_EQ(told, "reward");
}

TEST_F(DeepLinkGifts, ALinkThatStartsANewPlayersGameWaitsForTheEndOfTheStory) {
    TutorialSwitch::Set(true);
    DeepLinks::Open(Link("id=a&expired=2026-01-05&gem=50"));
    Boot();
    // Two seconds would be ample for the reward if the story did not hold it back.
    Run(2);
    EXPECT_TRUE(Visible("Story"));
    EXPECT_EQ(told, "");
    Game().ExitTutorial();
    RunUntil([] { return Game()._isPlaying; });
    Run(0.2);
    EXPECT_EQ(told, "reward");
}

TEST(TextCipher, ReadsWhatItWroteAndNothingElse) {
    using namespace CryptoUtil;
    constexpr std::string_view kKey = "0123456789abcdef";
    EXPECT_EQ(DecryptAes128FromHex(*EncryptAes128ToHex("gift", kKey), kKey), "gift");
    EXPECT_EQ(DecryptAes128FromBase64(*EncryptAes128ToBase64("gift", kKey), kKey), "gift");
    EXPECT_FALSE(EncryptAes128("gift", "short"));
    // Two bytes are no whole block of 16.
    EXPECT_FALSE(DecryptAes128FromHex("0AFF", kKey));
    // The odd last digit is dropped.
    EXPECT_EQ(ByteToHex(*HexToByte("0aFf7")), "0AFF");
    EXPECT_FALSE(IsBase64("abc") || IsBase64("abc\n"));
}

}  // namespace
