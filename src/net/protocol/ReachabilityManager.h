// Whether the device really reaches the internet: a network that the device reports is verified by fetching a known
// text, tried again as long as that fails, and verified anew after an exchange has failed.
#pragma once

#include "core/SceneSingleton.h"
#include "engine/base/Enum.h"
#include "engine/scene/Routine.h"

// Mismatch: something else answered, as the sign-in page of a hotel's network does.
ENUM(NetStatus, Offline, PendingVerification, Error, Mismatch, NetVerified)

class ReachabilityManager : public SceneSingleton<ReachabilityManager> {
public:
    static constexpr const char* kExpectedText = "reachable";

    static NetStatus CurrentNetStatus();
    static bool IsNetworkOnline() { return CurrentNetStatus() == NetStatus::NetVerified; }
    static bool IsNetworkErrorOrOffline();  // not while the verification is pending
    static void ExchangeFailed();

    void FirstFrame() override { Verify(); }

private:
    Routine Verify();
    Reply<NetStatus> Probe();

    NetStatus status = NetStatus::PendingVerification;
    bool inDoubt = false;  // an exchange has failed since the last probe began
};
