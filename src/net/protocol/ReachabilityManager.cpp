/*
 * A routine started on the first frame probes a configured address while the device reports a
 * network and keeps the outcome in status, which the static queries read. Failed exchanges only
 * raise inDoubt; the routine lowers it before a probe starts, so a failure reported during that
 * probe still leads to another.
 */
#include "net/protocol/ReachabilityManager.h"

#include "core/ServiceSettings.h"
#include "engine/io/Web.h"
#include "engine/scene/Template.h"

COMPONENT(ReachabilityManager)

static constexpr double kSecondsBetweenTries = 2;

NetStatus ReachabilityManager::CurrentNetStatus() {
    // The device is asked first, so a lost network counts as offline at once; status itself is
    // never set to Offline.
    if (Web::Reachable() == Reachability::None) return NetStatus::Offline;
    return Instance ? Instance->status : NetStatus::PendingVerification;
}

bool ReachabilityManager::IsNetworkErrorOrOffline() {
    return !IsNetworkOnline() && CurrentNetStatus() != NetStatus::PendingVerification;
}

void ReachabilityManager::ExchangeFailed() {
    if (Instance) Instance->inDoubt = true;
}

Routine ReachabilityManager::Verify() {
    for (;;) {
        const Reachability network = Web::Reachable();
        const auto changed = [network] { return Web::Reachable() != network; };
        status = NetStatus::PendingVerification;
        while (network != Reachability::None && !changed()) {
            inDoubt = false;
            status = co_await Probe();
            const double nextTry = Clock::real + kSecondsBetweenTries;
            // A verified network is probed again only when in doubt; otherwise two real seconds
            // after the last probe ended.
            const auto due = [&] { return status == NetStatus::NetVerified ? inDoubt : Clock::real >= nextTry; };
            co_await Until([&] { return changed() || due(); });
        }
        co_await Until(changed);
    }
}

Reply<NetStatus> ReachabilityManager::Probe() {
    const ServiceSettings& settings = ServiceSettings::Get();
    const Reply<NetStatus> found;
    // Without a configured address, a network that the device reports counts as verified.
    if (settings.reachabilityAddress.empty()) {
        found.Give(NetStatus::NetVerified);
        return found;
    }
    WebRequest request;
    request.url = settings.Address(settings.reachabilityAddress);
    Web::Send(std::move(request), this, [found](const WebAnswer& answer) {
        if (answer.state != WebState::Finished) found.Give(NetStatus::Error);
        else found.Give(Trim(answer.body) == kExpectedText ? NetStatus::NetVerified : NetStatus::Mismatch);
    });
    return found;
}
