/*
 * Carries commands to the web client and settles what becomes of each when it is answered or
 * fails. StartNetwork lists a command as pending until the game is initialised, and PushWebCommand
 * packs and sends it. Ended receives the outcome: an answer completes the command and starts the
 * next pending one, while a failure goes to Fail, which gives up one command or stops the whole
 * exchange until TryRetry.
 */
#include "net/protocol/NetworkManager.h"

#include <algorithm>

#include "data/GameHost.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "net/protocol/ReachabilityManager.h"
#include "net/protocol/WebCommand.h"

COMPONENT(NetworkManager)

static void CompleteWithNone(NetworkManager::Command cmd) {
    // Posted, so that a caller is never called back from inside its own request. The empty body
    // stands for no answer.
    Loop::Post([cmd = std::move(cmd)] { cmd->Complete(""); });
}

static std::string MessageOf(const WebAnswer& failure) {
    if (failure.state != WebState::Error) return "Timeout";
    return failure.error.empty() ? "NetError" : failure.error;
}

void NetworkManager::StartNetwork(Command cmd) {
    if (IsStopNetwork || !Instance) return CompleteWithNone(std::move(cmd));
    if (!GameHost::Initialized) Instance->cmdListQueue.push_back(cmd);
    Instance->PushWebCommand(cmd);
}

bool NetworkManager::TryRetry() {
    OnRetry();
    if (!Instance || Instance->cmdListQueue.empty()) return false;
    // The copy keeps the command alive: giving up inside the call erases the front entry, and a
    // reference to it would dangle.
    Instance->PushWebCommand(Command(Instance->cmdListQueue.front()));
    return true;
}

void NetworkManager::Freeze(int32_t code) {
    TimeScale::Hold(this);
    IsStopNetwork = true;
    code == ResPacketBase::kAccountBlocked ? OnAccountBlocked() : OnClientStopped();
}

void NetworkManager::PushWebCommand(const Command& cmd) {
    // A save that arrived twice would leave the server with a newer time stamp than the one that the game is told.
    if (inFlight.contains(cmd)) return;
    if (ReachabilityManager::IsNetworkErrorOrOffline()) return Fail(cmd, "Network Offline");

    WebRequest request;
    if (!Faults::Guard("writing a request", [&] { request = cmd->Pack(); })) return GiveUp(cmd);
    // The handler needs the exchange's number, which is known only once Send returns, so both
    // share this cell. If exchange 4 was cancelled and the command resent as 5, a late answer to 4
    // does not match and is ignored.
    const auto number = std::make_shared<int>();
    *number = inFlight[cmd] = Web::Send(std::move(request), this, [this, cmd, number](const WebAnswer& answer) {
        const auto current = inFlight.find(cmd);
        if (current == inFlight.end() || current->second != *number) return;  // abandoned
        inFlight.erase(current);
        Ended(cmd, answer);
    });
}

// The HTTP status is not looked at: the answer's own code decides.
void NetworkManager::Ended(const Command& cmd, const WebAnswer& answer) {
    if (answer.state != WebState::Finished) {
        ReachabilityManager::ExchangeFailed();
        return Fail(cmd, MessageOf(answer));
    }
    // The next pending command is started before this one's callback runs.
    if (std::erase(cmdListQueue, cmd) > 0) TryRetry();
    cmd->Complete(answer.body);
}

void NetworkManager::Fail(const Command& cmd, const std::string& errMsg) {
    Log::Debug("network: " + errMsg);
    GameHost::Initialized ? GiveUp(cmd) : StopNetwork(errMsg);
}

// Those that wait behind a pending command get their turn.
void NetworkManager::GiveUp(const Command& cmd) {
    CompleteWithNone(cmd);
    if (std::erase(cmdListQueue, cmd) > 0) TryRetry();
}

void NetworkManager::StopNetwork(const std::string& errMsg) {
    // The map is emptied before cancelling, so an answer that still arrives finds no entry. The
    // pending list stays for TryRetry.
    for (const auto& [cmd, exchange] : std::exchange(inFlight, {})) Web::Cancel(exchange);
    OnNetworkError(errMsg);
}
