// The one way out to the game server and the content host.
//
// Until the game is initialised, commands stay pending until they are answered: a failure ends all exchanges and raises
// `OnNetworkError`, and `TryRetry` replays the pending ones in order. Afterwards a failure concerns only its own
// command, which completes without an answer. No command is in flight twice, and none completes twice.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/SceneSingleton.h"
#include "core/ServiceSettings.h"
#include "engine/base/Notice.h"

class WebCommandBase;
struct WebAnswer;

class NetworkManager : public SceneSingleton<NetworkManager> {
public:
    using Command = std::shared_ptr<WebCommandBase>;

    // While networking is stopped, or there is no transport, the command completes without an answer.
    static void StartNetwork(Command cmd);
    static void SetToken(std::string token) { Token = std::move(token); }
    static bool TryRetry();     // false: nothing is pending
    void Freeze(int32_t code);  // after one of the two answer codes that stop the game

    // ---- What the windows listen to
    static inline Notice<const std::string&> OnNetworkError;   // show this message, with a button that calls TryRetry
    static inline Notice<> OnRetry;                            // close that window
    static inline Notice<> OnAccountBlocked, OnClientStopped;  // the server's last word: the game is frozen for good

    static constexpr URLList ConnectURL = URLList::Release;
    static inline bool IsStopNetwork = false;
    static inline std::string Token;  // of the signed-in account

private:
    void PushWebCommand(const Command& cmd);
    void Ended(const Command& cmd, const WebAnswer& answer);
    void GiveUp(const Command& cmd);
    void Fail(const Command& cmd, const std::string& errMsg);
    void StopNetwork(const std::string& errMsg);

    std::vector<Command> cmdListQueue;  // the pending commands
    std::map<Command, int> inFlight;    // with the numbers of their exchanges at the web client
};
