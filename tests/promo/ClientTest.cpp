/*
 * Drives the cross-promotion SDK from start to click and close against web answers that the tests
 * prepare. A test puts an answer under the last part of an address, or offers an ad, then calls
 * the SDK and lets simulated time run. What happened is then read back as events, as steps and as
 * raw requests. Some tests skip the SDK and call the decoders, the video player, the form posting,
 * the texture painter or the tablet check directly.
 */
#include <sys/resource.h>

#include "PromoTest.h"
#include "engine/base/Codecs.h"
#include "engine/base/Log.h"
#include "engine/canvas/Input.h"
#include "engine/drawing/AtlasPainter.h"
#include "engine/io/Worker.h"
#include "engine/scene/Resources.h"
#include "engine/world/Camera.h"
#include "promo/crosspromotion/Utils.h"
#include "promo/crosspromotion/media/Decoding.h"
#include "promo/crosspromotion/media/VideoPlayer.h"
#include "promo/crosspromotion/views/AdWidgets.h"

using Client::AdType;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::MatchesRegex;
using testing::Not;
using testing::StartsWith;

class PromoClient : public PromoTest {
protected:
    // The picture a playing video shows at this moment, read from the texture of its surface. Two
    // copies taken at different times tell whether the video moved on.
    std::vector<Color> VideoPixels() { return Find("surface").Get<Client::RawImage>()->texture->Pixels(); }
};

TEST_F(PromoClient, AsksForOneSessionAtATimeAndAgainAfterEachFailure) {
    // A refusal, an answer that comes too late, an empty body and a body that is no JSON. The 999
    // is the delay of the answer, so the request gives up long before it.
    const std::pair<WebAnswer, std::string> failures[] = {
        {Answer("gone", 404), "NetworkError: Error: HTTP 404 / Message: gone"},
        {Answer("{}", 200, 999), "NetworkError: Error: TimedOut / Message: "},
        {Answer(""), "NetworkResultEmpty: The result is empty."},
        {Answer("<html>"), "NetworkResultException: Exception occured during parsing / "},
    };
    for (const auto& [answer, error] : failures) {
        answers["session"] = answer;
        Sdk::Initialize(kKey, true);
        // This call comes while the first session request is still open. It must add neither a
        // second request nor a second error, which is why one event and one step are expected
        // below.
        Sdk::Initialize("another key", false);
        Run(10.1);
        EXPECT_THAT(TakeEvents(), ElementsAre(StartsWith(error)));
        EXPECT_THAT(TakeSteps(), ElementsAre("session"));
        EXPECT_FALSE(Sdk::IsInitialized());
    }
    // Without a prepared answer the default session comes back, so a start succeeds after four
    // failures in a row.
    answers.clear();
    Sdk::Initialize("another key", false);
    RunUntil(Sdk::IsInitialized);
    // The pattern has to match the whole address, so an added, missing or reordered parameter
    // fails here. The key is not the one passed in the latest call.
    EXPECT_THAT(requests.at(0).url,
                MatchesRegex(kRoot + "test/v1/session\\?device_model=Desktop&os_version=Linux&app_version=1.0.0&"
                                     "sdk_version=1.2.0&screen_width=1280&screen_height=720&"
                                     "timezone_offset_minutes=-?[0-9]+&key=secret-key-1234&user_id=[-0-9a-f]{36}"));
}

TEST_F(PromoClient, TheLogNeverShowsTheKey) {
    Log::verbose = true;
    testing::internal::CaptureStderr();
    Start();
    LoadAndShow(AdType::Banner);
    const std::string log = testing::internal::GetCapturedStderr();
    Log::verbose = false;
    // The key has 15 characters: 11 become stars and the last four stay readable. It is masked in
    // the query of an address and, below, in a JSON body as well.
    EXPECT_THAT(log, HasSubstr("&key=***********1234&"));
    EXPECT_THAT(log, HasSubstr(R"("key":"***********1234")"));
    EXPECT_THAT(log, Not(HasSubstr("secret")));
}

TEST_F(PromoClient, AShowFallsBackWithoutAnAdOrAgainstARatioOfZero) {
    // Only the reward ratio is given, so the banner is left with a ratio of zero.
    answers["session"] = Answer(R"({"data":{"reward_placement_ratio":100}})");
    Start();
    Sdk::Show(AdType::Reward);
    EXPECT_THAT(TakeEvents(), ElementsAre("fallback"));
    // This ad does get loaded, yet its show ends in the fallback, and the empty steps prove that
    // no impression is reported for it.
    LoadAndShow(AdType::Banner);
    EXPECT_THAT(TakeEvents(), ElementsAre("fallback"));
    EXPECT_THAT(TakeSteps(), IsEmpty());
}

TEST_F(PromoClient, WhatCannotBeLoadedEndsInOneErrorAndLeavesNoFile) {
    const std::string clip = Media("clip.mp4"), png = Media("banner.png"), jpeg = Media("picture.jpg");
    const std::string noPicture = "NoAdResource: Can't find and load a resource.",
                      noFile = "NoAdResource: Can't find a resource.";
    const std::string noVideo = "TimeOutVideoPrepare: Time out to prepare video.";
    const WebAnswer closed{WebState::Error, 0, {}, "", "Cut"};
    // The downloads fail in transit, arrive cut short or hold something else than their kind says.
    // The last rows have good content but a file name that is a parent folder, empty, a path with
    // backslashes or split by a null character, or a kind in the wrong case.
    const struct {
        std::string kind, file;
        WebAnswer download;
        std::string error;
    } cases[] = {
        {"image", "a", closed, "NetworkError: Error: Cut / Message: "},
        {"image", "a", Answer(png, 200, 999), "NetworkError: Error: TimedOut / Message: "},
        {"image", "a", Answer("no such file", 404), "NetworkError: Error: HTTP 404 / Message: "},
        {"image", "a", Answer(""), noPicture},
        {"image", "a", Answer("<html>"), noPicture},
        {"image", "a", Answer(png.substr(0, png.size() / 2)), noPicture},
        {"image", "a", Answer(jpeg.substr(0, jpeg.size() / 2)), noPicture},
        {"video", "a", Answer(png), noVideo},
        {"video", "a", Answer(clip.substr(0, clip.size() * 3 / 4)), noVideo},
        {"video", "a", Answer("ffconcat version 1.0\nfile /etc/passwd\n"), noVideo},
        {"image", "..", Answer(png), noFile},
        {"image", "", Answer(png), noFile},
        {"image", R"(..\\..\\a)", Answer(png), noFile},
        {"image", R"(a\u0000.png)", Answer(png), noFile},
        {"IMAGE", "a", Answer(png), "NotSupportResource: Can't download a resource."},
    };
    Start();
    // Taken after the start, so that files the start itself stores are not blamed on the loads.
    const Lines before = StoredFiles();
    for (const auto& [kind, file, download, error] : cases) {
        SCOPED_TRACE(kind + " " + file + " " + std::to_string(download.body.size()));
        Offer(7, "reward", kind, file);
        answers["a"] = download;
        Sdk::Load(AdType::Reward);
        // Long enough for both the download and the preparation of a video to time out.
        Run(10.5);
        EXPECT_THAT(TakeEvents(), ElementsAre(error));
        EXPECT_FALSE(Sdk::IsLoaded(AdType::Reward));
        EXPECT_EQ(StoredFiles(), before);
    }
}

TEST_F(PromoClient, AnAnswerWithoutAnAdOfTheTypeOrWithTwoFails) {
    const std::string ad = R"({"placement_type":"banner","landing_destination":"x"})";
    // An answer must hold the asked type in exact spelling: "Banner" does not count as "banner". A
    // local file address ends in a network error, and two ads in one answer are refused even
    // though one of them fits.
    const std::pair<std::string, std::string> cases[] = {
        {"{}", "NoAdData: No advertisement data."},
        {R"({"data":null})", "NoAdData"},
        {R"({"data":{"banner":{"placement_type":"banner","resource_type":"image","resource_url":"file:///etc/passwd",)"
         R"("impression_postback":null}}})",
         "NetworkError"},
        {R"({"data":{"banner":{"placement_type":"banner"},"reward":null}})", "NoAdData"},
        {R"({"data":{"banner":{"placement_type":"Banner","resource_url":"x"}}})", "NoAdData"},
        {R"({"data":{"banner":)" + ad + R"(,"reward":)" + ad + "}}", "NetworkResultException"},
    };
    Start();
    for (const auto& [answer, error] : cases) {
        answers["request"] = Answer(answer);
        Sdk::Load(AdType::Banner);
        // The second call falls into the running load, so a single error is expected for both.
        Sdk::Load(AdType::Banner);
        Run(0.1);
        EXPECT_THAT(TakeEvents(), ElementsAre(StartsWith(error))) << answer;
        EXPECT_THAT(requests.back().url, EndsWith("&ad_type=banner"));
    }
}

TEST_F(PromoClient, AdsWhoseAddressesEndAlikeHaveAFileEach) {
    Start();
    Offer(1, "banner", "image", "banner.png");
    LoadAndShow(AdType::Banner);
    Offer(2, "reward", "image", "banner.png");
    LoadAndShow(AdType::Reward);
    // The number of the ad goes in front of the file name, so the second picture does not
    // overwrite the first, which may still be on screen.
    EXPECT_THAT(StoredFiles(), testing::IsSupersetOf({"1_banner.png", "2_banner.png"}));
    Sdk::Close(AdType::Reward);
    EXPECT_THAT(StoredFiles(), Not(testing::Contains("2_banner.png")));
}

TEST_F(PromoClient, ABannerIsReplacedOnlyByAnotherAndNotAfterItsClose) {
    Start();
    LoadAndShow(AdType::Banner);
    EXPECT_THAT(TakeSteps(), ElementsAre("postback", "impression"));
    Run(14.5);
    EXPECT_THAT(TakeSteps(), IsEmpty());
    // Now 15.5 seconds have passed and the banner asks for its successor. The same ad comes back:
    // its picture is not downloaded again and no new impression is counted.
    Run(1);
    EXPECT_THAT(TakeSteps(), ElementsAre("request", "loaded"));

    // Another ad does replace the shown one, with a download and an impression. Its 20 replaces
    // the usual 15 seconds, so the 18 seconds before the close pass without a request.
    Offer(9, "banner", "image", "picture.jpg", 20);
    Run(15);
    EXPECT_THAT(TakeSteps(), ElementsAre("request", "picture.jpg", "loaded", "impression"));
    Run(18);
    Sdk::Close(AdType::Banner);
    // Four times the usual interval, to show that the close also ended the asking for successors.
    Run(60);
    EXPECT_THAT(TakeSteps(), IsEmpty());
    EXPECT_THAT(TakeEvents(), ElementsAre("finished", "loaded", "loaded", "finished", "closed"));
    EXPECT_TRUE(Sdk::IsLoaded(AdType::Banner));
}

TEST_F(PromoClient, AShowReportsOneFinishOrOneSkip) {
    // Each row gives the seconds until the ad may be left, a moment just past them, whether to tap
    // skip then, and the report expected. With 0 the ad runs its 15 seconds.
    const struct {
        int skippable;
        double watched;
        bool skips;
        std::string report;
    } cases[] = {
        {0, 15.1, false, "finish"}, {3, 3.1, true, "skip"}, {20, 20.1, false, "finish"}, {40, 40.1, false, "finish"}};
    Start();
    TimeScale::Set(0);  // ads count real time
    for (const auto& [skippable, watched, skips, report] : cases) {
        SCOPED_TRACE(skippable);
        Offer(skippable, "interstitial", "image", "picture.jpg", skippable);
        // Closing an ad requests the next one. The delay keeps that answer from adding steps and
        // events before they are checked at the end of the round.
        answers["request"].delay = 1;
        // The previous round left an ad loaded. It has to go, or the show would use it instead of
        // the one just offered.
        if (Sdk::IsLoaded(AdType::Interstitial)) Sdk::Close(AdType::Interstitial);
        LoadAndShow(AdType::Interstitial);
        Run(watched - 0.2);
        EXPECT_FALSE(Visible("skipObject") || Visible("closeObject") || Visible("soundButton"));
        // Just before the button appears, "finished" has been sent only in the row of 40, at 39.8
        // to 39.9 seconds; the other rows stop at 19.9 or earlier and have no event yet.
        EXPECT_EQ(events.size(), watched > 30);
        Run(0.2);
        if (skips) Tap("skipObject");
        Run(30);
        EXPECT_FALSE(Visible("skipObject"));
        Tap("closeObject");
        EXPECT_THAT(TakeEvents(), ElementsAre("finished", "closed"));
        EXPECT_THAT(TakeSteps(), ElementsAre("impression", report, "request"));
        Run(1.5);
    }
}

TEST_F(PromoClient, AClickReportsItsPlaceAndOpensTheDestination) {
    Start();
    LoadAndShow(AdType::Interstitial);  // 960 by 720 units, in the middle
    // The run ends at 4.2167 seconds, and one frame of a sixtieth more gives the 4.2333 expected
    // as playback time.
    Run(4.25 - 2 / 60.0);
    // A press beside the picture counts too. On the screen it is at 80 / 1280 = 0.0625. The
    // picture begins at 160, so within it the place is (80 - 160) / 960 = -0.0833. The height is
    // 540 / 720 = 0.75 for both.
    Input::Press({80, 540});
    Frame();
    Input::Release();
    Frame();
    Run(0.1);
    EXPECT_EQ(requests.back().url, kRoot + "test/v1/click");
    EXPECT_EQ(HeaderOf(requests.back().headers, "Content-Type"), "application/json");
    EXPECT_THAT(requests.back().body,
                EndsWith(R"("ad_id":"2","params":{"playback_time":"4.2333","screen_rx":"0.0625","screen_ry":"0.75",)"
                         R"("media_rx":"-0.0833","media_ry":"0.75"}})"));
    EXPECT_EQ(requests.front().url + requests.front().body, kRoot + "postback/{}");
    EXPECT_THAT(Resources::addressesAskedFor, ElementsAre("https://store.emberwake.example/sister"));
}

TEST_F(PromoClient, AVideoPlaysStandsStillInTheBackgroundAndIsSkippedToItsLastFrame) {
    Start();
    LoadAndShow(AdType::Reward);
    const std::vector<Color> first = VideoPixels();
    Run(1.2);
    const std::vector<Color> second = VideoPixels();
    EXPECT_TRUE(first != second);
    Tap("soundButton");
    EXPECT_TRUE(Visible("soundOffObject"));

    Loop::Pause();
    // Time in the background counts neither for the video nor towards the skip button.
    Run(10);
    Loop::Resume();
    EXPECT_TRUE(VideoPixels() == second);
    EXPECT_FALSE(Visible("skipObject"));

    Screen::SetPixels({1600, 720});
    Run(1);
    // On the wider screen the surface keeps its 16:9 shape at full height instead of stretching to
    // 1600.
    EXPECT_EQ(Find("surface").Size(), (Vec2{1280, 720}));
    Tap("skipObject");
    Run(0.1);
    Client::VideoClip clip(Media("clip.mp4"));
    Texture last(clip.width, clip.height);
    EXPECT_FALSE(clip.Approach(6)) << "it decodes half of the clip at once";
    // The clip lasts 5 seconds, so a target of 6 is past its end. Calls are repeated until one
    // reports that the last frame is reached.
    while (!clip.Approach(6)) {
    }
    clip.Draw(last);
    EXPECT_TRUE(VideoPixels() == last.Pixels());
}

TEST_F(PromoClient, APictureIsDecodedInTheBackground) {
    Start();
    Sdk::Load(AdType::Banner);
    while (requests.empty()) Frame();
    // Runs the parts of a frame by hand, to look between them: after the web part the file is
    // stored, but the ad counts as loaded only once the worker has had its turn.
    Clock::frame++;
    Web::RunFrame();
    EXPECT_THAT(StoredFiles(), testing::Contains("1_banner.png"));
    EXPECT_FALSE(Sdk::IsLoaded(AdType::Banner));
    Worker::RunFrame();
    EXPECT_TRUE(Sdk::IsLoaded(AdType::Banner));
}

// All black, with one bit for a pixel.
static std::string EmptyPng(uint32_t width, uint32_t height) {
    // PNG stores its numbers with the highest byte first.
    const auto big = [](uint32_t number) {
        return std::string{char(number >> 24), char(number >> 16), char(number >> 8), char(number)};
    };
    // The content starts with the four letters of the chunk's type. The length leaves them out,
    // while the checksum covers them.
    const auto chunk = [&](const std::string& content) {
        return big(uint32_t(content.size() - 4)) + content + big(Codecs::Crc32(content));
    };
    // A row is one filter byte and then its pixels, eight to a byte and rounded up: 513 bytes for
    // a width of 4096.
    const std::string rows(height * (1 + (width + 7) / 8), '\0'), packed = Codecs::Gzip(rows);
    // PNG wants a zlib stream, so the 10 bytes of gzip header and 8 of trailer are cut off and a
    // zlib header and Adler-32 sum put in their place. For n zero bytes that sum is n modulo 65521
    // in the upper half and 1 in the lower.
    return "\x89PNG\r\n\x1a\n" + chunk("IHDR" + big(width) + big(height) + std::string{1, 0, 0, 0, 0}) +
           chunk("IDAT\x78\x01" + packed.substr(10, packed.size() - 18) +
                 big(uint32_t(rows.size() % 65521) << 16 | 1)) +
           chunk("IEND");
}

TEST_F(PromoClient, APictureMayHaveAsManyPixelsAsALargeScreen) {
    // About 9.4 million pixels are accepted but scaled down to a width of 2046. The height would
    // be 2304 * 2046 / 4096 = 1150.875 and loses its fraction. The 33.5 million below are refused.
    EXPECT_EQ(Client::DecodePicture(EmptyPng(4096, 2304))->Size(), (Vec2{2046, 1150}));
    EXPECT_THROW(Client::DecodePicture(EmptyPng(8192, 4096)), std::runtime_error);
}

// The claims stand where the shipped clip has other numbers.
TEST_F(PromoClient, AVideoThatClaimsMoreThanItHoldsTakesNoMemory) {
    // The length is given because the text would otherwise end at its first null byte.
    constexpr std::string_view kMillions{"\x01\0\0\0", 4};  // 17
    const struct {
        std::string box, renamed;
        std::vector<std::pair<size_t, std::string_view>> claims;  // from the box's name on
    } cases[] = {
        {"stsz", "stsz", {{8, {"\0\0\0\1", 4}}, {12, kMillions}}},
        {"udta", "keys", {{8, kMillions}}},
    };
    // Linux counts this peak in kilobytes, and it never falls during the life of the process.
    const auto peak = [] {  // megabytes
        rusage use{};
        getrusage(RUSAGE_SELF, &use);
        return use.ru_maxrss >> 10;
    };
    // Decoding the intact clip first puts the ordinary needs of the decoder into the peak, so that
    // only the false claims can raise it later.
    Client::VideoClip(Media("clip.mp4"));
    for (const auto& [box, renamed, claims] : cases) {
        std::string clip = Media("clip.mp4");
        const size_t at = clip.find(box);
        // The new name is as long as the old one, so all later offsets in the clip stay valid.
        clip.replace(at, 4, renamed);
        for (const auto& [offset, claim] : claims) clip.replace(at + offset, 4, claim);
        clip.replace(clip.find("stsc") + 16, 4, kMillions);  // all of them in one piece
        const auto before = peak();
        EXPECT_THROW(Client::VideoClip{clip}, std::runtime_error) << renamed;
        // Room for 16777216 entries of just four bytes would already be 64 megabytes, above this
        // limit.
        EXPECT_LT(peak() - before, 50) << renamed;
    }
}

TEST_F(PromoClient, ACloseWhileAVideoIsPreparedDoesNotEndLoadingForGood) {
    Start();
    LoadAndShow(AdType::Reward);
    // Set before the close, because the close starts the next load, which then gets a clip that
    // cannot be prepared.
    answers["clip.mp4"] = Answer("never ready");
    Sdk::Close(AdType::Reward);
    Run(1);
    // Closes again while that clip is still being prepared. The load must still end with its
    // timeout error, or later loads would wait for it forever.
    Sdk::Close(AdType::Reward);
    Run(10);
    EXPECT_THAT(TakeEvents(), ElementsAre("closed", "closed", StartsWith("TimeOutVideoPrepare")));
    answers.clear();
    LoadAndShow(AdType::Reward);
    EXPECT_TRUE(Sdk::IsShowing(AdType::Reward));
}

TEST_F(PromoClient, AVideoIsAlsoPlayedFromItsAddress) {
    auto* player = Make<Client::VideoPlayer>();
    player->SetSource(kRoot + "media/clip.mp4");
    player->Prepare();
    // Preparing takes some frames, as the clip has to come over the web first; the length is known
    // only afterwards.
    RunUntil([&] { return player->IsPrepared(); });
    EXPECT_DOUBLE_EQ(player->Length(), 5);
}

TEST_F(PromoClient, AFormIsPostedEncoded) {
    Client::ServerNetwork::PostRequest(kRoot + "form", {{"a b", "c&d"}, {"key", "12345"}}, 1,
                                       {[](const auto&) {}, [](const auto&, const auto&) {}});
    Run(0.1);
    // A space becomes %20 and not a plus sign, and the & inside a value is escaped so that it does
    // not split the pair.
    EXPECT_EQ(requests.at(0).method + " " + requests.at(0).body, "POST a%20b=c%26d&key=12345");
}

TEST_F(PromoClient, TheSoundOfAVideoIsDecodedForTheMixer) {
    const Client::VideoClip clip(Media("clip.mp4"));
    EXPECT_DOUBLE_EQ(clip.length, 5);
    // There are 44100 samples a second. This has to stop the test on failure, since the loop below
    // reads the samples without checking the size.
    ASSERT_NEAR(double(clip.sound.size()) / 44100, 5, 0.15);
    int waves = 0;  // of its tone of 330 Hz, in half a second
    // Counts the upward zero crossings from 1.25 to 1.75 seconds, one per wave: 330 * 0.5 = 165.
    for (size_t i = 55125; i < 77175; i++) waves += clip.sound[i] < 0 && clip.sound[i + 1] >= 0;
    EXPECT_NEAR(waves, 165, 3);
}

TEST_F(PromoClient, ATextureIsDrawnAnewOnceItWasRewritten) {
    SoftwareSurface surface;
    // The same painter serves both rounds, so a copy kept from the red round would show up in the
    // blue one.
    AtlasPainter painter(surface);
    Texture texture(1, 1);
    for (const Color color : {Color{255, 0, 0, 255}, Color{0, 0, 255, 255}}) {
        *texture.Rewrite() = color;
        painter.Begin({});
        texture.Draw(painter, {0, 700, 20, 20});
        painter.Flush();
        // The square covers heights 700 to 720, the top of the screen, and rows are read from the
        // top, so row 10 and column 10 lie in its middle.
        EXPECT_EQ(surface.Read().at(10 * 1280 + 10), color);
    }
}

TEST(PromoUtils, ATabletIsSquatAndLarge) {
    using Client::DeviceDetectingUtils::IsTablet;
    // The diagonal is about 3019 pixels, or 10 inches, at a ratio of 1.6. The phone below has 6.7
    // inches but fails with its ratio of 2.2.
    EXPECT_TRUE(IsTablet({{2560, 1600}, 300}));
    EXPECT_FALSE(IsTablet({{2400, 1080}, 392}));
    EXPECT_FALSE(IsTablet({{520, 390}, 100}));  // just 6.5 inches
    // The diagonal is 650 pixels, exactly 6.5 inches at a density of 100, which is not enough.
    // With an unknown density of 0 the same screen passes as large.
    EXPECT_TRUE(IsTablet({{520, 390}, 0}));
}
