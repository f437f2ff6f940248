// The sign-in services of the device. The title screen signs in with them, and the settings link them to an account.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

class Component;

// What the game server and the remembered sign-in call them.
namespace SignInPlatform {
constexpr const char *kGuest = "guest", *kGoogle = "googlesign", *kApple = "applesign", *kFacebook = "facebook";
}

// A platform's build installs a subclass for each service that it has. This class itself stands in for the others: it
// is not available, and every sign-in fails.
class SignInProvider {
public:
    struct Account {
        std::string id, email;
    };
    using Done = std::function<void(std::optional<Account>)>;  // none: failed or cancelled
    using CallBack = std::function<void(bool success, const std::string& platform, const std::string& id)>;

    static void Install(const std::string& platform, std::shared_ptr<SignInProvider> provider);
    static bool IsAvailable(std::string_view platform);
    // Calls back on the main thread in a later frame, unless the owner is gone; after a failure with empty texts.
    static void SignIn(const std::string& platform, Component* owner, CallBack callBack);
    // Tells a service that also sells advertisements whether the player allows it to track.
    static void SetAdvertiserTracking(std::string_view platform, bool allowed) { Of(platform).AllowTracking(allowed); }

    virtual ~SignInProvider() = default;

private:
    virtual bool Available() const { return false; }
    virtual void Ask(Done done) { done(std::nullopt); }  // `done` may be called on any thread
    virtual void AllowTracking(bool /*allowed*/) {}      // most services track nobody

    static SignInProvider& Of(std::string_view platform);
};
