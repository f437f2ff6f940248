/*
 * Keeps the id of the last quick sign-in in the preferences and drops it when the platform calls
 * it revoked or unknown.
 */
#include "net/login/AppleLogin.h"

#include "core/PlayerPrefEx.h"

static constexpr std::string_view kAppleUserIdKey = "AppleUserId";

static void ForgetUser() { PlayerPrefEx::remove(kAppleUserIdKey); }

void AppleLogin::AttemptQuickLogin() {
    AskQuickly([](const std::optional<Account>& account) {
        if (account) PlayerPrefEx::setString(kAppleUserIdKey, account->id);
    });
}

void AppleLogin::InitializeLoginMenu() {
    WhenRevoked(ForgetUser);
    if (PlayerPrefEx::has(kAppleUserIdKey)) CheckCredentialStatusForUserId(PlayerPrefEx::getString(kAppleUserIdKey));
}

void AppleLogin::CheckCredentialStatusForUserId(const std::string& appleUserId) {
    AskCredentialState(appleUserId, [](std::optional<CredentialState> state) {
        // A failed question is an empty state, which equals neither value, so the id stays.
        if (state == CredentialState::Revoked || state == CredentialState::NotFound) ForgetUser();
    });
}
