/*
 * Keeps one account id and asks the auth service about it. SetUID tells the OnUID listeners, then
 * clears the result for account 0 or, if the settings allow, starts Auth. Auth notes the account
 * in lastRequestAuthUID, and Attempt posts and repeats, giving up as soon as that field names
 * another account. A readable answer is stored in authData and announced through onAuth. All of
 * this state is static, while AuthConvert only converts.
 */
#include "net/protocol/WrenAuth.h"

#include "core/ServiceSettings.h"
#include "engine/base/JsonValues.h"
#include "engine/scene/Tween.h"
#include "net/protocol/JsonPost.h"

namespace {

constexpr int kAttempts = 10;
constexpr double kSecondsBetweenAttempts = 5;

struct AuthExtra {
    int64_t uid = 0;
    FIELDS(uid)
};
struct AuthRequest {
    std::string token;
    AuthExtra extra_param;
    FIELDS(token, extra_param)
};

struct AuthOption {
    std::optional<std::string> option_id, option_value;
    FIELDS(option_id, option_value)
};
// Optional members tell a missing value from a zero or empty one: app_id 0 is accepted, an absent
// app_id is not.
struct AuthAnswerData {
    std::optional<int32_t> app_id;
    std::optional<std::string> jwt;
    std::optional<std::vector<RawJson>> spec_option;  // one that is no option is passed over
    FIELDS(app_id, jwt, spec_option)
};
struct AuthAnswer {
    AuthAnswerData data;
    FIELDS(data)
};

}  // namespace

std::vector<std::string> AuthData::GetAllSpecOptionId() const {
    std::vector<std::string> ids;
    // The map is sorted, so the ids come out in alphabetical order, not in that of the answer.
    for (const auto& [id, value] : specOptions) ids.push_back(id);
    return ids;
}

std::optional<std::string> AuthData::GetSpecOptionValue(std::string_view option_id) const {
    const auto found = specOptions.find(option_id);
    // An empty id finds nothing, even if the service sent an option under one.
    if (option_id.empty() || found == specOptions.end()) return std::nullopt;
    return found->second;
}

std::string AuthConvert::CreateAuthParamJson(const std::string& token, int64_t uid) {
    return ToJson(AuthRequest{token, {uid}});
}

std::optional<AuthData> AuthConvert::CreateAuthData(std::string_view jsonData) {
    const auto answer = TryFromJson<AuthAnswer>(jsonData);
    // All three parts must be present, but an empty option list is enough.
    if (!answer || !answer->data.app_id || !answer->data.jwt || !answer->data.spec_option) return std::nullopt;
    AuthData result{*answer->data.app_id, *answer->data.jwt, {}};
    for (const RawJson& option : *answer->data.spec_option) {
        // An unreadable option becomes one without id and value and is skipped below; if an id
        // comes twice, the later value wins.
        const auto [id, value] = TryFromJson<AuthOption>(option.text).value_or(AuthOption());
        if (id && value) result.specOptions[*id] = *value;
    }
    return result;
}

// Slashes of both kinds are trimmed at the joints: "host//" and "/auth" give "host/auth".
std::string AuthConvert::CombineUri(const std::vector<std::string_view>& uriParts) {
    constexpr std::string_view kSlashes = "\\/";
    if (uriParts.empty()) return "";
    std::string uri(uriParts.front());
    // If the text is nothing but slashes, npos + 1 wraps to 0 and all of it is erased.
    const auto trimEnd = [&] { uri.erase(uri.find_last_not_of(kSlashes) + 1); };
    trimEnd();
    for (size_t i = 1; i < uriParts.size(); i++) {
        // Needed again for each part: "a", "/", "b" first gives "a/", which must lose its slash
        // before "/b" follows.
        trimEnd();
        uri += '/';
        // The minimum turns npos into the part's length, so a part of slashes alone adds no text
        // and substr does not throw.
        uri += uriParts[i].substr(std::min(uriParts[i].size(), uriParts[i].find_first_not_of(kSlashes)));
    }
    return uri;
}

const std::string& WrenAuth::Token() { return ServiceSettings::Get().authToken; }

std::string WrenAuth::URL() {
    const ServiceSettings& settings = ServiceSettings::Get();
    return settings.Address(Server == EnumServer::DEV ? settings.authDevelopment : settings.authProduction);
}

void WrenAuth::SetUID(int64_t newUid) {
    if (newUid == uid) return;
    uid = newUid;
    lastRequestAuthUID = 0;  // an answer for the account before is of no use any more
    OnUID(uid);
    if (uid == 0) ClearAuth();
    else if (ServiceSettings::Get().enableServerAuth) Auth(uid);
}

void WrenAuth::Auth(int64_t account) {
    lastRequestAuthUID = account;
    Attempt(account, kAttempts);
}

void WrenAuth::Attempt(int64_t account, int attemptsLeft) {
    // Reached with 0 after the pause that follows the tenth failure, so nothing more is sent.
    if (attemptsLeft == 0 || account != lastRequestAuthUID) return;
    const WebRequest request =
        JsonPost(AuthConvert::CombineUri({URL(), "auth"}), AuthConvert::CreateAuthParamJson(Token(), account));
    Web::Send(request, [=](const WebAnswer& answer) {
        // Checked again because the account may have changed while the request was under way.
        if (account != lastRequestAuthUID) return;
        // Only a failed exchange is repeated; an answer that arrived ends the attempts, whatever
        // it holds.
        if (answer.Ok()) SetAuthJson(answer.body);
        else After(kSecondsBetweenAttempts, [=] { Attempt(account, attemptsLeft - 1); }).Real();
    });
}

bool WrenAuth::SetAuthJson(std::string_view json) {
    if (json.empty()) return false;
    authData = AuthConvert::CreateAuthData(json);
    if (!authData) return false;
    // Listeners get a copy, so one that clears authData during the call does not destroy what the
    // others still read.
    onAuth(AuthData(*authData));
    return true;
}

void WrenAuth::ClearAuth() {
    // The result is emptied before listeners hear of it, and they hear only if one was held.
    if (std::exchange(authData, std::nullopt)) OnAuthClear();
}

void WrenAuth::ReloadDomain() {
    authData.reset();
    // Zeroing the requested account also makes answers still under way, and waiting attempts, drop
    // out.
    uid = lastRequestAuthUID = 0;
    Server = EnumServer::PRODUCTION;
}

void WrenAuth::OnAuth(Mortal* owner, std::function<void(const AuthData&)> call) {
    onAuth.Add(owner, call);
    if (authData) call(*authData);
}
