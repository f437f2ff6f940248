// Base of the tests that talk to the local server in its own terms: paths, headers and JSON texts.
#pragma once

#include <optional>

#include "GameTest.h"
#include "engine/base/Codecs.h"
#include "engine/io/Storage.h"
#include "net/protocol/Routes.h"
#include "server/LocalServer.h"

// An aggregate, so TestPlayer{"phone"} alone is a caller without an account: uid 0 and an empty
// token, which is how SignIn sends its first request.
struct TestPlayer {
    std::string device;
    int32_t uid = 0;
    std::string token = "";

    // Takes bare JSON members such as "level":12, without braces, and adds the comma before them
    // only if there are some. Nothing is escaped, so the texts must already be valid inside JSON.
    std::string Body(const std::string& members) const {
        return R"({"v":1,"p":"android","d":")" + device + R"(","uid":)" + std::to_string(uid) + R"(,"token":")" +
               token + '"' + (members.empty() ? "" : ",") + members + "}";
    }
    // Compressed, signed and with the token, whatever the path.
    WebRequest Wrap(const std::string& path, const std::string& body) const {
        WebRequest request{"POST", "/ewk/" + path, {{"Content-Encoding", "gzip"}}, Codecs::Gzip(body)};
        request.headers.emplace_back("Authorization", "Bearer" + token);
        // The digest covers the compressed bytes, so it has to come after Gzip, and a body
        // replaced later no longer matches it.
        request.headers.emplace_back("EWKG-ENC", Routes::Digest(request.body));
        return request;
    }
    WebRequest Request(const std::string& path, const std::string& members = "") const {
        return Wrap(path, Body(members));
    }
    WebRequest Save(const std::string& record) const {
        return Request("data/setUserData", R"("level":12,"data":{"userData":)" + record + "}");
    }
};

template <class Res = ResPacketBase>
Res Decoded(const WebAnswer& answer) {
    // A failed expectation doesn't stop here, because a function that returns a value can't use
    // ASSERT. Refusals by the game's own codes also arrive with status 200 and are read from the
    // parsed body.
    EXPECT_EQ(answer.status, 200) << answer.error;
    Res res;
    FromJson(answer.body, res);
    return res;
}

struct FetchedSave {
    // Left as raw text, so that tests can compare a save character by character with what was
    // sent.
    RawJson userData;
    double saveTimeStamp = 0;
    FIELDS(userData, saveTimeStamp)
};
struct ResFetchedSave {
    FetchedSave data;
    FIELDS(data)
};

class ServerTest : public GameTest {
protected:
    virtual WebAnswer Send(WebRequest request) = 0;

    template <class Res = ResPacketBase>
    Res Ask(WebRequest request) {
        return Decoded<Res>(Send(std::move(request)));
    }
    TestPlayer SignIn(const std::string& device, const std::string& platform = "guest", const std::string& id = "") {
        const std::string signIn = R"("auth_platform":")" + platform + R"(","auth_id":")" + id + '"';
        const auto data = Ask<ResPacketLogin>(TestPlayer{device}.Request("auth/login", signIn)).data.value();
        return {device, data.uid, data.token};
    }
    FetchedSave SaveOf(const TestPlayer& player) {
        return Ask<ResFetchedSave>(player.Request("data/getUserData")).data;
    }
    // A file that can't be read counts as empty text.
    std::string State() const { return Files::Read(stateFile).value_or(""); }

    const std::string stateFile = folder + "/state.json";
};
