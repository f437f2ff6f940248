// The client of the maker's auth service. It keeps the account id for the maker's other services and, when the settings
// allow it, has the service vouch for that account. Nothing in the game waits for the result.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Notice.h"

struct AuthData {
    int32_t AppId = 0;
    std::string JWT;
    std::map<std::string, std::string, std::less<>> specOptions;  // values by option id

    std::vector<std::string> GetAllSpecOptionId() const;
    std::optional<std::string> GetSpecOptionValue(std::string_view option_id) const;
};

namespace AuthConvert {
std::string CreateAuthParamJson(const std::string& token, int64_t uid);
std::optional<AuthData> CreateAuthData(std::string_view jsonData);
std::string CombineUri(const std::vector<std::string_view>& uriParts);  // with exactly one slash between them
}  // namespace AuthConvert

ENUM(EnumServer, DEV, PRODUCTION)

class WrenAuth {
public:
    static const std::string& Token();  // the game's, at the maker's services
    static std::string URL();
    static int64_t UID() { return uid; }  // 0: none
    static const std::optional<AuthData>& Result() { return authData; }

    static void SetUID(int64_t uid);
    static void Auth(int64_t uid);  // ten attempts, 5 s apart; only the newest account's answer counts
    static bool SetAuthJson(std::string_view json);
    static void ClearAuth();
    static void ReloadDomain();  // as at the start of the run; tells nobody

    static void OnAuth(Mortal* owner, std::function<void(const AuthData&)> call);  // at once too, when one is held
    static inline Notice<> OnAuthClear;
    static inline Notice<int64_t> OnUID;

    static inline EnumServer Server = EnumServer::PRODUCTION;

private:
    static void Attempt(int64_t uid, int attemptsLeft);

    static inline int64_t uid = 0, lastRequestAuthUID = 0;
    static inline std::optional<AuthData> authData;
    static inline Notice<const AuthData&> onAuth;
};
