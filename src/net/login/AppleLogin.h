// The base of the sign-in service that can also sign in without asking, and remembers who that was. The title screen
// offers no quick sign-in.
#pragma once

#include "net/login/SignInProvider.h"

class AppleLogin : public SignInProvider {
public:
    enum class CredentialState { Revoked, Authorized, NotFound, Transferred };
    using StateAnswer = std::function<void(std::optional<CredentialState>)>;  // none: the question failed

    void AttemptQuickLogin();
    void InitializeLoginMenu();  // forgets the remembered id when the service disowns it, now or later
    void CheckCredentialStatusForUserId(const std::string& appleUserId);

private:
    // The platform's side. These answer on the main thread.
    virtual void AskQuickly(Done done) = 0;
    virtual void AskCredentialState(const std::string& appleUserId, StateAnswer answer) = 0;
    virtual void WhenRevoked(std::function<void()> handler) = 0;
};
