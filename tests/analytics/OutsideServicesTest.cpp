// What the game offers to the outside services, although no screen of this platform leads there.
#include "PlayerTest.h"
#include "analytics/AnalyticsSettings.h"
#include "analytics/TestCollector.h"
#include "analytics/brand/Manager.h"
#include "analytics/brand/QuarixAnalyticsManager.h"
#include "analytics/screens/ManagerIDFA.h"
#include "analytics/services/AnalyticsServices.h"
#include "analytics/services/StandIns.h"
#include "analytics/tracking/Tracking.h"
#include "core/UserConfiguration.h"
#include "engine/base/Codecs.h"
#include "engine/scene/Resources.h"
#include "net/login/SignInProvider.h"
#include "settings/SupportDeskScript.h"
#include "settings/model/Support.h"

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::MatchesRegex;

namespace {

// A network that is not available until a test says so, cannot start a sign-in, and notes each
// decision on tracking it is told.
struct SocialNetwork : SignInProvider {
    bool Available() const override { return ready; }
    void Ask(Done) override { throw std::runtime_error("no activity"); }
    void AllowTracking(bool allowed) override { told.push_back(allowed); }

    bool ready = false;
    std::vector<bool> told;
};

class OutsideServices : public GameTest {
protected:
    // The test keeps its own share of the network, to change its state and read what it was told
    // after installing it.
    OutsideServices() { SignInProvider::Install(SignInPlatform::kFacebook, network); }

    TestCollector collector;
    const std::shared_ptr<SocialNetwork> network = std::make_shared<SocialNetwork>();
};

TEST_F(OutsideServices, ASignInThatCannotStartFailsAndGoesToTheCrashReports) {
    Resources::Build("analytics/Services", root)->SetActive(true);
    std::vector<std::string> heard;
    AnalyticsServices* services = AnalyticsServices::Instance.Get();
    static_cast<StandInMobileAnalytics*>(services->mobile)->OnError.Add(services, [&](auto logLine, auto error) {
        heard.insert(heard.end(), {std::string(logLine), std::string(error)});
    });
    SignInProvider::SignIn(SignInPlatform::kFacebook, services,
                           [&](bool success, auto&, auto&) { heard.push_back(NumberText(success)); });
    Frame();
    EXPECT_THAT(heard, ElementsAre(MatchesRegex("platform : android\n build_version : [1-9][0-9]*\nlanguage : [0-9]+"),
                                   "no activity", "False"));
    // The exception does not escape from the sign-in; it is logged as a fault, which is taken
    // here.
    EXPECT_THAT(TakeFault(), HasSubstr("no activity"));
}

struct SlowPhone : StandInDevice {
    void AskAppSetId(std::function<void(std::optional<std::string>)> answer) override {
        // The first question gets no id. The second gets "set 2", since the count has already
        // risen; a third would get "set 3".
        if (asked++ == 0) answer(std::nullopt);
        else answer("set " + NumberText(asked));
    }
    void AskAdvertisingId(std::function<void(const AdvertisingId&)> answer) override { answer({"ad", false}); }
    int asked = 0;
};

TEST_F(OutsideServices, ThePhoneIsAskedForItsAppSetIdUntilItKnowsOneAndForTheAdvertisingId) {
    Resources::Build("analytics/Services", root)->SetActive(true);
    // Takes the place of the device that the services started with.
    AnalyticsServices::Instance->device = Make<SlowPhone>();
    std::vector<std::string> answers;
    for (int report = 0; report < 3; report++)
        answers.push_back(AnalyticsServices::Instance->GetAppSetID().value_or("none"));
    Quarix::AdId::GetAdId([&](const AdvertisingId& ad) { answers.push_back(ad.id); });
    // The second "set 2" shows that a known id is kept and the phone not asked again, while the
    // missing first answer was not kept.
    EXPECT_THAT(answers, ElementsAre("none", "set 2", "set 2", "ad"));
}

TEST_F(OutsideServices, WhereConsentIsWantedThePopupAnswersAndTheNetworkIsToldOnceItIsReady) {
    Show("analytics/TrackingConsent");
    ManagerIDFA& consent = *ManagerIDFA::Instance;
    // The name of the service becomes part of the address, and the collector's reply stands for a
    // game that the server knows.
    AnalyticsSettings::Get().trackingStatusService = "status";
    collector.reply = R"({"id":1,"app_name":"game","status":1})";
    consent.ReqCheckGameServer();
    Run(0.1);
    EXPECT_THAT(collector.Bodies("/common/ios_idfa_status"), ElementsAre("studio_id=dev&app_key=development"));

    // The popup is wanted only where this is set, so the test sets it by hand. The answer given
    // there goes on to the sign-in network.
    consent.isIos14 = true;
    ManagerIDFA::ShowIDFA([&](bool allowed) { consent.HandOverTracking(allowed); });
    // Before the texts are imported, a key stands for itself.
    EXPECT_EQ(consent.GetIdfaLocalText("txtTitle"), "txtTitle");
    consent.ImportLocalizedJson();
    consent.langType = Languages::kGerman;
    // Texts already on the screen take the new language only when refreshed, whereas a lookup
    // follows langType at once, as the Spanish one below does.
    consent.RefreshTextUI();
    ManagerIDFA::ShowPopup();
    Play("run 0.5\ninspect\ntap buttonGoSetting");
    EXPECT_EQ(TextOf("txtCancel"), "Abbrechen");
    consent.langType = Languages::kSpanish;
    EXPECT_EQ(consent.GetIdfaLocalText("txtCancel"), "Cancelar");
    // Going to the settings asks for one address and leaves the popup open, so it can still be
    // cancelled.
    EXPECT_THAT(Resources::addressesAskedFor, ElementsAre("app-settings:root=NOTIFICATIONS_ID"));
    Play("tap buttonCancel\nrun 1");
    EXPECT_FALSE(Visible("txtTitle"));
    // The refusal is already given, but it has to wait until the network is available. It is then
    // handed over once.
    EXPECT_THAT(network->told, IsEmpty());
    network->ready = true;
    Run(0.1);
    EXPECT_THAT(network->told, ElementsAre(false));
}

TEST_F(OutsideServices, TheBrandsTestSceneSendsItsSamples) {
    Show("analytics/BrandTest");
    // The scene's samples go to the address set here, so this comes before the tap that sends
    // them.
    Quarix::Manager::Get<Quarix::QuarixAnalyticsManager>()->SetUpConfig({.URL = "brand", .APIKey = "key"});
    Play("run 0.1\ntap buttonStart\nrun 3");
    // Choosing by the sample user leaves out any other report to the same address.
    EXPECT_THAT(collector.Bodies("/brand", R"("user_id":"TestUser")"),
                ElementsAre(HasSubstr("LvStart"), HasSubstr(R"("numeric_value":10000)"), HasSubstr(":3.99}")));
}

using SupportDesk = PlayerTest;

TEST_F(SupportDesk, OpensOnlyWhatANumberNamesAndTellsWhoAsks) {
    Resources::Build("analytics/SupportDesk", root)->SetActive(true);
    const SupportDeskScript& desk = *SupportDeskScript::ins;
    desk.Login();
    desk.RequestUnreadCount();
    // Only the 7 between blanks opens a section. An empty text, a word and a number with a letter
    // behind it are refused, and so is 40000, so digits alone are not enough.
    for (const char* typed : {"", "help", "7x", "40000", " 7 "}) desk.ShowFAQSection(typed);
    desk.ShowSingleFAQ("12");
    desk.ShowConversation();
    desk.Logout();
    const std::string config = Support::GetConversationConfig();
    // Exactly three addresses: logging in, asking for the unread count and logging out open none.
    // The conversation carries the whole configuration in its address, percent-encoded.
    EXPECT_THAT(Resources::addressesAskedFor, ElementsAre(HasSubstr("/sections/7?"), HasSubstr("/faqs/12?"),
                                                          HasSubstr(Codecs::PercentEncoded(config))));
    EXPECT_THAT(config,
                testing::StartsWith(
                    R"({"tags":["foo","bar"],"customIssueFields":{"ewk_vip":{"type":"singleline","value":"1"})"));
    EXPECT_THAT(config, HasSubstr(R"("platform: ----platformId: ")"));
}

}  // namespace
