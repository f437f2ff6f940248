// The country lookup and the maker's auth client.
#include <gmock/gmock.h>

#include "GameTest.h"
#include "TestServer.h"
#include "net/protocol/CountryCode.h"
#include "net/protocol/WrenAuth.h"

using testing::ElementsAre;

namespace {

class OutsideServices : public GameTest {
protected:
    OutsideServices() {
        Web::AnswerLocally(LocalServer::kAddress, [this](const WebRequest& request) {
            requests.push_back(request);
            return answer;
        });
    }
    void AnswerWith(std::string body, int status = 200, double delay = 0) {
        answer = {.state = WebState::Finished, .status = status, .body = std::move(body), .delay = delay};
    }
    static std::string Vouching(const std::string& jwt) {
        return R"({"data":{"app_id":3,"jwt":")" + jwt + R"(","spec_option":[]}})";
    }

    std::string LookUpCountry() {
        std::string code = "no answer";
        Await(Make<Component>(), &code);
        Run(6.1);
        return code;
    }
    static Routine Await(Component*, std::string* code) { *code = co_await CountryCode::AsyncGetCountryCode(); }

    WebAnswer answer;
    std::vector<WebRequest> requests;
};

}  // namespace

TEST_F(OutsideServices, OnlyACountryThatTheServiceNamedIsKept) {
    AnswerWith(R"({"countryCode":"KR"})", 200, 7);
    EXPECT_EQ(LookUpCountry(), "US");
    AnswerWith("<html>");
    EXPECT_EQ(LookUpCountry(), "US");
    EXPECT_FALSE(CountryCode::Code);

    AnswerWith(R"({"countryCode":"KR"})");
    EXPECT_EQ(LookUpCountry() + LookUpCountry(), "KRKR");
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_THAT(requests[0].url, testing::HasSubstr("/json/?fields=49155&key="));
}

TEST_F(OutsideServices, OnlyTheNewestAccountIsVouchedFor) {
    std::vector<std::string> heard;
    const auto listen = [&] { WrenAuth::OnAuth(&root, [&](const AuthData& data) { heard.push_back(data.JWT); }); };
    listen();
    WrenAuth::OnAuthClear.Add(&root, [&] { heard.push_back("cleared"); });

    for (const int uid : {5, 6, 6}) {
        AnswerWith(Vouching(std::to_string(uid)), 200, uid == 5 ? 2 : 0);
        WrenAuth::SetUID(uid);
        Frame();
    }
    Run(3);
    listen();
    WrenAuth::Auth(6);
    WrenAuth::SetUID(0);
    Run(1);
    EXPECT_THAT(heard, ElementsAre("6", "6", "cleared"));
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_EQ(requests[0].url, "http://127.0.0.1:8787/auth");
    EXPECT_EQ(requests[0].body, R"({"token":"development","extra_param":{"uid":5}})");
}

TEST_F(OutsideServices, TheAuthServiceIsTriedTenTimesFiveSecondsApart) {
    AnswerWith(Vouching("refused"), 503);
    WrenAuth::SetUID(5);
    Run(11);
    EXPECT_EQ(requests.size(), 3u);
    Run(60);
    EXPECT_EQ(requests.size(), 10u);
    EXPECT_FALSE(WrenAuth::Result());
}

TEST(AuthConvert, NeedsAllThreeMembersAndTakesTheLastOfAnOption) {
    for (const char* text :
         {"[", "{}", R"({"data":{"app_id":1,"jwt":"t"}})", R"({"data":{"jwt":"t","spec_option":[]}})",
          R"({"data":{"app_id":1,"jwt":null,"spec_option":[]}})"})
        EXPECT_FALSE(AuthConvert::CreateAuthData(text)) << text;
    const auto data = AuthConvert::CreateAuthData(R"({"data":{"app_id":1,"jwt":"t","spec_option":[
        {"option_id":"a","option_value":"1"}, {"option_id":"b"}, 7, null, {"option_id":"c","option_value":[]},
        {"option_id":"a","option_value":"2"}]}})");
    EXPECT_THAT(data.value().GetAllSpecOptionId(), ElementsAre("a"));
    EXPECT_EQ(data.value().GetSpecOptionValue("a"), "2");
    EXPECT_EQ(data->GetSpecOptionValue("b"), std::nullopt);
    EXPECT_EQ(AuthConvert::CombineUri({"https://host//", "\\/auth"}), "https://host/auth");
}
