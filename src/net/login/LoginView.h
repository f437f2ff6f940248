// What the player sees of the login: the progress bar, and the buttons that sign in. A player who has signed in before
// is signed in again without them.
#pragma once

#include <string>

#include "engine/scene/Scene.h"

class AlertText;
class AudioSource;
class Button;
class PopupForceExit;
class Slider;
class Text;
struct ResPacketLogin;
struct ResPacketLoginData;

class LoginView : public Component {
public:
    void OnFirstLoadFinished();  // the tables are ready; `ZTNetwork::authFinished` says when the player is signed in
    void OpenPopupForceExit();   // this copy of the game lacks a part

    void Created() override;
    void EveryFrame() override { UpdateLoadingBar(); }

private:
    void OnClickLogin(const std::string& platform);
    void LoginCallBack(bool result, const std::string& platform, const std::string& id);
    void CachingLogin();  // as the last time
    void SendLogin(const std::string& platform, const std::string& id);
    void OnHandleLogin(const ResPacketLogin* res, const std::string& platform, const std::string& id);
    static void BecomeSignedIn(const ResPacketLoginData& account);
    void Fail(const char* alertKey);

    void ShowButtons();     // in the place of the bar
    void ShowLoadingBar();  // in the place of the buttons
    void UpdateLoadingBar();

    bool processLock = false;  // a sign-in is on its way to the server

    Node *buttonRoot{}, *progressUIRoot{};
    Button *guestButton{}, *googleButton{}, *appleButton{}, *facebookButton{}, *recoveryButton{}, *buttonExit{};
    Slider* progressBar{};
    Text *progressText{}, *progressText2{};  // the percentage; the account id
    AlertText* alert{};
    PopupForceExit* popupForceExit{};
    AudioSource* music{};
    SCENE(Component, buttonRoot, progressUIRoot, guestButton, googleButton, appleButton, facebookButton, recoveryButton,
          buttonExit, progressBar, progressText, progressText2, alert, popupForceExit, music)
};
