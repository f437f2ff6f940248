// The way from the title screen into the game: the installed pack, bundles, the server's versions, tables and texts
// from the cache or the content host, the version gate, the sign-in, the server's save. A step that fails offers
// another try.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Enum.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class LoginView;
class Overlay;
class PopupAddressableUpdate;
class PopupUpdate;
class Text;
struct GameSpec;
struct ResPacketGetUserData;
struct ResPacketVersionCheck;

// Tables and texts that come from the cache skip their states.
ENUM(eLoginState, None, PackageConfigured, VersionConfigured, SpecConfigured, LocalizingConfigured, UserConfigured)

class LoginSystem : public Component {
public:
    static inline eLoginState LoginState = eLoginState::None;

    Routine StartLogin();  // ends by changing to the scene "Game"

private:
    Routine BundleCheck();

    void RequestVersion();
    void HandleVersionCheck(const ResPacketVersionCheck* res);

    void CheckSpecData();
    void DeserializeJsonAsync(std::string specJson, std::function<void(std::optional<GameSpec>&)> callback);
    void LoadSpecData();
    void CheckLanguageData();
    void LoadLanguageData();
    void CompleteSpecData();

    void StartAuthCheck();
    Routine StartAuth();
    void RequestUserData();
    void OnHandleGetUserData(const ResPacketGetUserData* res);

    void OfferRetry(const std::string& message, std::function<void()> retry);
    Reply<bool> AskForRetry();  // after data that could not be loaded

    LoginView* loginView{};
    PopupUpdate* popupUpdate{};
    PopupAddressableUpdate* popupAddressableUpdate{};
    Overlay* popupServerClosed{};
    Optional<Text> buildName;
    SCENE(Component, loginView, popupUpdate, popupAddressableUpdate, popupServerClosed, buildName)
};
