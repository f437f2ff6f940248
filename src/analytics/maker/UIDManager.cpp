/*
 * Loads a small record from the preferences, compares the new account with it to set the four
 * flags, and stores the updated record. The flags hold until the next call.
 */
#include "analytics/maker/UIDManager.h"

#include <utility>

#include "core/Lists.h"
#include "engine/base/JsonValues.h"
#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"

namespace {

constexpr std::string_view kKey = "Analytics_FirstInfo";

struct FirstInfo {
    std::string version;
    int64_t uid_first_login = -1, uid_version_first_login = -1;           // the account seen last
    std::vector<int64_t> device_first_login, device_version_first_login;  // all that were seen
    FIELDS(version, uid_first_login, uid_version_first_login, device_first_login, device_version_first_login)

    void CheckVersion(const std::string& current) {
        // The new version is stored and the old one compared in one step. Only the memory for the
        // version is cleared; the lasting one stays.
        if (std::exchange(version, current) == current) return;
        uid_version_first_login = -1;
        device_version_first_login.clear();
    }
};

bool AddIfNew(std::vector<int64_t>& seen, int64_t uid) {
    if (Contains(seen, uid)) return false;
    seen.push_back(uid);
    return true;
}

}  // namespace

void UIDManager::SetUID(int64_t uid) {
    // A record that is missing or unreadable counts as empty, so the account is new in every
    // respect.
    FirstInfo info = TryFromJson<FirstInfo>(Preferences().Text(kKey, "{}")).value_or(FirstInfo());
    // Compares with the last account only: for 5, 7, 5 this flag is true three times, while the
    // device's flag is false at the third.
    IsUIDFirstLogin = std::exchange(info.uid_first_login, uid) != uid;
    IsDeviceFirstLogin = AddIfNew(info.device_first_login, uid);
    // Has to precede the two version checks, or they would compare with accounts seen under the
    // earlier version.
    info.CheckVersion(Resources::Device().appVersion);
    IsUIDVersionFirstLogin = std::exchange(info.uid_version_first_login, uid) != uid;
    IsDeviceVersionFirstLogin = AddIfNew(info.device_version_first_login, uid);
    Preferences().Set(kKey, ToJson(info));
}
