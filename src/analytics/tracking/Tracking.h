// The advertising id, and the consent to it for a platform that asks for one. This one does not, and the game uses none
// of this.
#pragma once

#include <functional>
#include <string>

#include "analytics/brand/Manager.h"
#include "analytics/services/OutsideServices.h"

namespace Quarix {

namespace AdId {
void GetAdId(const std::function<void(const AdvertisingId&)>& callback);  // without a device service: the device's own
}

class IAppTrackingTransparencyManager : public Service {
public:
    using Service::Initialize;
    virtual void RefreshStatus() = 0;
    virtual void Initialize(const std::function<void()>& callback) = 0;
    virtual bool IsDetermined() const = 0;
    virtual bool IsEnabled() const = 0;
    virtual bool IsDenied() const = 0;
    virtual bool CountUpToRequest() = 0;
    virtual void Request(const std::function<void()>& callback) = 0;
};

// Where there is no such consent: nobody is asked, and whoever waits goes on at once.
class MockUpAppTrackingTransparencyManager : public IAppTrackingTransparencyManager {
public:
    using IAppTrackingTransparencyManager::Initialize;
    void RefreshStatus() override {}
    void Initialize(const std::function<void()>& callback) override { Request(callback); }
    bool IsDetermined() const override { return false; }
    bool IsEnabled() const override { return false; }
    bool IsDenied() const override { return false; }
    bool CountUpToRequest() override { return true; }
    void Request(const std::function<void()>& callback) override {
        if (callback) callback();
    }
};

namespace AppIndexByBundleName {
std::string GetAppIndex();  // "" for a game that the settings do not list
}

namespace AppTrackingTransparencyServerRequest {
// Asks the brand whether this version is to ask for consent. Every failure answers false.
void Send(const std::string& id, const std::string& applicationVersion, const std::function<void(bool)>& callback);
}  // namespace AppTrackingTransparencyServerRequest

}  // namespace Quarix
