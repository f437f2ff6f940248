/*
 * Types coupon codes into the entry form against a test server and checks the alert and what is
 * left in the input. The four cases share one server, so their order counts: the dropped request
 * leaves WELCOME usable, the next one uses it up, and the last is therefore refused.
 */
#include "TestServer.h"
#include "net/protocol/NetworkManager.h"
#include "net/protocol/PostPackets.h"
#include "net/protocol/SingleRequest.h"
#include "progression/model/PostHandler.h"
#include "ui/FrameTest.h"

using Coupon = FrameTest;

TEST_F(Coupon, EachCodeEndsInAnAlertAndOnlyAGoodOneIsPostedOnce) {
    TestTables::SetOption("COUPON_UI_VISIBLE_ANDROID", 1);
    TestServer server;
    server.SignIn();
    Make<NetworkManager>();
    Show("shop/CouponEntry");
    const TextInput& input = *Find("codeInputField").Get<TextInput>();

    const struct {
        std::string code;
        bool lost;
        const char* toast;
    } cases[] = {{"WRONG", false, "ui_failed_consume_coupon_60000"},
                 {"WELCOME", true, "coupon_no_answer"},
                 {"WELCOME", false, "ui_successed_consume_coupon_200"},
                 {"WELCOME", false, "ui_failed_consume_coupon_60001"}};
    for (const auto& [code, lost, toast] : cases) {
        SCOPED_TRACE(toast);
        if (lost) server.Fail("user/coupon", {.drop = true});
        else server.Mend("user/coupon");
        Play("type codeInputField " + code + "\ntap buttonConsumeCoupon");
        // Polls in half-second steps up to the request's own time limit, because a dropped request
        // brings no answer that could end the wait sooner.
        for (double waited = 0; waited <= SingleRequest::kTimeLimit && Toast() != toast; waited += 0.5) Run(0.5);
        EXPECT_EQ(Toast(), toast);
        EXPECT_EQ(input.text, lost ? code : "");  // kept for another try
    }
    EXPECT_EQ(std::ranges::count(PostHandler::GetPosts(), "mail_coupon_reward", &ResPacketGetPostData::message), 1);
}
