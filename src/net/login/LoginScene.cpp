/*
 * Subscribes to the network's two notices, then sends the launch events, starts the services and
 * hands over to the login system.
 */
#include "analytics/NewAppEvent.h"
#include "analytics/notifications/NotificationManager.h"
#include "data/Localize.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "net/login/LoginSystem.h"
#include "net/protocol/CountryCode.h"
#include "net/protocol/NetworkManager.h"
#include "ui/frame/Overlay.h"
#include "ui/windows/PopupNetWorkError.h"

// The title scene: starts the outside services and the login, and tells the player when the server refuses the game.
class LoginScene : public Component {
    void Created() override {
        NetworkManager::OnAccountBlocked.Add(this, [this] { cvsBlackListUI->Open(); });
        NetworkManager::OnClientStopped.Add(this, [] {
            // The popup's action is to quit, where a failed login step passes a retry instead.
            PopupNetWorkError::Show(PopupNetWorkError::kError, ToLocalizedString("ui_notice_exit_game"), Loop::Quit);
        });
    }

    void FirstFrame() override {
        NewAppEvent::AppLaunched();
        NewAppEvent::InitialLaunchFunnel(eFunnel::APP_LAUNCHED, -1);
        CountryCode::AsyncGetCountryCode();
        Analytics::StartServices();
        NotificationManager::Init();
        // Stays behind the launch events, since StartLogin sends the next step of the same funnel,
        // TITLE_SCREEN_IS_DISPLAYED.
        loginSystem->StartLogin();
    }

    LoginSystem* loginSystem{};
    Overlay* cvsBlackListUI{};
    SCENE(Component, loginSystem, cvsBlackListUI)
};
COMPONENT(LoginScene)
