/*
 * Keeps services in two process-wide tables keyed by type: those already made, and the factories
 * of lazy ones that wait for their first lookup. A component declares its services in `Created`,
 * which makes or parks them, and then passes the events of its own life on to those with hooks.
 * `Destroyed` lets them dispose first and then takes the declared keys out of both tables.
 */
#include "analytics/brand/Manager.h"

#include <algorithm>
#include <map>

#include "engine/platform/Loop.h"

namespace Quarix {

static std::map<std::type_index, ServiceInstance> managerTable;
static std::map<std::type_index, std::function<ServiceInstance()>> lazyManagerTable;

static void AddInstance(std::type_index key, ServiceInstance instance) {
    if (instance.object) managerTable.emplace(key, std::move(instance));
}

void* Manager::Find(std::type_index key) {
    // The factory leaves the table before it runs, so it runs once at most, and a lookup of the
    // same key from inside it answers null instead of recursing.
    if (const auto lazy = lazyManagerTable.extract(key)) AddInstance(key, lazy.mapped()());
    return Holds(key) ? managerTable.at(key).object.get() : nullptr;
}

bool Manager::Holds(std::type_index key) { return managerTable.contains(key); }

std::shared_ptr<ManagerCreationInfo> ManagerSystemComponent::Declare(ManagerCreationInfo info) {
    const auto made = std::make_shared<ManagerCreationInfo>(std::move(info));
    // For a key declared before, the caller still gets a record, but one outside the list, on
    // which `SetLazy` has no effect.
    if (std::ranges::find(declared, made->To, &ManagerCreationInfo::To) == declared.end()) declared.push_back(made);
    return made;
}

// The table is asked anew at each call: a lazy service is passed over until it is made, and then
// hears only what comes later.
void ManagerSystemComponent::TellAll(const std::function<void(Service&)>& tell) const {
    for (const auto& info : declared)
        if (const auto found = managerTable.find(info->To); found != managerTable.end() && found->second.hooks)
            tell(*found->second.hooks);
}

void ManagerSystemComponent::Created() {
    DeclareManagers();
    // Nothing is made until `DeclareManagers` has returned, so `SetLazy` on a returned record
    // still counts.
    for (const auto& info : declared) {
        if (managerTable.contains(info->To) || lazyManagerTable.contains(info->To)) continue;
        if (info->Lazy) lazyManagerTable[info->To] = info->make;
        else AddInstance(info->To, info->make());
    }
    TellAll(&Service::PreInitialize);
    Loop::onQuit.Add(this, [this] { TellAll(&Service::OnApplicationQuit); });
    Loop::onPause.Add(this, [this](bool paused) {
        TellAll([paused](Service& service) { service.OnApplicationFocus(!paused); });
        TellAll([paused](Service& service) { service.OnApplicationPause(paused); });
    });
}

void ManagerSystemComponent::FirstFrame() { TellAll(&Service::Initialize); }
void ManagerSystemComponent::EveryFrame() { TellAll(&Service::Tick); }

void ManagerSystemComponent::Destroyed() {
    TellAll(&Service::Dispose);
    for (const auto& info : declared) {
        managerTable.erase(info->To);
        lazyManagerTable.erase(info->To);
    }
}

}  // namespace Quarix
