/*
 * Turns a request into a WebRequest by the rules of its route and reads the answer back. Pack
 * chooses host, headers and body. WebCommand::Complete then sends the answer through UnPack, and
 * one with a stopping code goes to StopTheGame in place of the caller's handler. The token is
 * taken in the constructor, so a later change of it does not reach a command already made.
 */
#include "net/protocol/WebCommand.h"

#include "data/player/PlayerDataManager.h"
#include "data/player/SaveJsonUtils.h"
#include "engine/base/Codecs.h"
#include "net/protocol/NetworkManager.h"

WebCommandBase::WebCommandBase(std::string_view subUrl, unsigned rules)
    : subUrl(subUrl), rules(rules), bearerToken(rules & kBearer ? NetworkManager::Token : "") {}

// Flattens the top level of a JSON object: {"a":"x","b":null,"c":5} becomes a=x&c=5.
static std::string FormOf(std::string_view record) {
    const JsonText json(record);
    std::string form;
    for (size_t i = 0; i < json.Root().Size(); i++) {
        const JsonValue member = json.Root().MemberAt(i);
        if (member.IsNull()) continue;
        std::string value = member.Json();
        // Raw JSON serves for numbers and nested values; a text is read out so that its quotes and
        // escapes stay out of the form.
        if (member.IsText()) member.Get(value);
        if (!form.empty()) form += '&';
        form += Codecs::PercentEncoded(json.Root().KeyAt(i)) + '=' + Codecs::PercentEncoded(value);
    }
    return form;
}

WebRequest WebCommandBase::Pack() const {
    const ServiceSettings& settings = ServiceSettings::Get();
    WebRequest request;
    request.headers = {{"Content-Type", rules & kForm ? "application/x-www-form-urlencoded" : "application/json"}};
    if (rules & kDownload) {
        request.url = settings.Address(settings.contentHost) + subUrl;
        request.timeLimit = settings.contentTimeLimit;
        // Leaves before method, body and token are set, so a download does not carry the player's
        // token.
        return request;
    }
    request.method = "POST";
    request.url = settings.Address(settings.gameServers[size_t(NetworkManager::ConnectURL)]) + subUrl;
    request.timeLimit = settings.serverTimeLimit;
    PackBody(request);
    if (!bearerToken.empty())
        request.headers.emplace_back(Routes::kTokenHeader, std::string(Routes::kTokenStart) + bearerToken);
    return request;
}

void WebCommandBase::PackBody(WebRequest& request) const {
    if (rules & kForm) {
        request.body = FormOf(RequestString());
        return;
    }
    // Compression comes first because the length and the digest below are taken from the
    // compressed bytes.
    request.body = Codecs::Gzip(RequestString());
    request.headers.emplace_back("Content-Encoding", "gzip");
    request.headers.emplace_back("Content-Length", std::to_string(request.body.size()));
    if (rules & kSigned) request.headers.emplace_back(Routes::kDigestHeader, Routes::Digest(request.body));
}

bool WebCommandBase::UnPack(std::string_view answer, const RecordType& type, void* res) const {
    try {
        // An answer that was read only in part could pass for that of an account without a save.
        if (rules & kSave) return SaveJsonUtils::Read(answer, type, res, nullptr);
        JsonText json(answer);
        if (!json.Root().IsObject()) return false;
        // Reading may throw halfway and leave res partly filled, so the caller must not use res
        // after false.
        type.Read(json.TolerantRoot(), res);
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

bool WebCommandBase::StopsTheGame(const ResPacketBase& res) const {
    // For an unheard route a stopping code is no exception: the answer goes on to the handler.
    return !(rules & kUnheard) &&
           (res.code == ResPacketBase::kAccountBlocked || res.code == ResPacketBase::kClientStopped);
}

// Res decides at compile time between this overload and the one for the version check.
void WebCommandBase::StopTheGame(const ResPacketBase& res) { NetworkManager::Instance->Freeze(res.code); }

// Before the sign-in only this answer can tell the player which account is meant.
void WebCommandBase::StopTheGame(const ResPacketVersionCheck& res) {
    // Fills in the account only while none is set, and before the freeze, so a known id is not
    // replaced.
    if (res.data && PlayerDataManager::UID == 0) PlayerDataManager::SetUID(res.data->uid);
    NetworkManager::Instance->Freeze(res.code);
}
