#include "net/login/SignInProvider.h"

#include <map>

#include "analytics/CrashReporter.h"
#include "data/player/PlayerData.h"
#include "engine/platform/Loop.h"

static std::map<std::string, std::shared_ptr<SignInProvider>, std::less<>> installed;

// Installing a platform again replaces its service. Of dereferences what it finds, so the provider
// must not be null.
void SignInProvider::Install(const std::string& platform, std::shared_ptr<SignInProvider> provider) {
    installed[platform] = std::move(provider);
}

SignInProvider& SignInProvider::Of(std::string_view platform) {
    static SignInProvider standIn;
    const auto found = installed.find(platform);
    return found == installed.end() ? standIn : *found->second;
}

bool SignInProvider::IsAvailable(std::string_view platform) { return Of(platform).Available(); }

void SignInProvider::SignIn(const std::string& platform, Component* owner, CallBack callBack) {
    // Other threads only pass this pointer on: what it holds is used, once, and freed on the main thread.
    const auto pending = std::make_shared<CallBack>(ForThisLife(owner, std::move(callBack)));
    const Done done = [pending, platform](std::optional<Account> account) {
        Loop::Post([pending, platform, account] {
            // Taking the callback out leaves null behind, so if a service calls `done` twice, the
            // second outcome stops at the next line.
            const CallBack call = std::exchange(*pending, nullptr);
            if (!call) return;
            if (!account) return call(false, "", "");
            // A sign-in that brings no email keeps the address remembered before.
            if (!account->email.empty()) KZ::PlayerData::tempMail = account->email;
            call(true, platform, account->id);
        });
    };
    const auto ask = [&] {
        try {
            Of(platform).Ask(done);
        } catch (const std::exception& error) {
            // Rethrown after the report, so that Guard sees the failure too.
            if (platform == SignInPlatform::kFacebook) CrashReporter::ReportError(error.what());
            throw;
        }
    };
    // A service that throws may never call `done`, so the failure is delivered here. If it did
    // call it before throwing, the callback still runs once.
    if (!Faults::Guard("signing in with " + platform, ask)) done(std::nullopt);
}
