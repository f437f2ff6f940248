// Hands an event to several analytics back ends, or to the one of a type. The game's catalogues do not need it.
#pragma once

#include <memory>
#include <typeinfo>
#include <vector>

#include "analytics/Parameters.h"

struct StoreProduct;

namespace Quarix {

class IAnalyticsService {
public:
    virtual ~IAnalyticsService() = default;
    virtual void Initialize() = 0;
    virtual void LogEvent(Analytics::Text eventName, const Analytics::Parameters& args) = 0;
    virtual void LogIAPEvent(Analytics::Text eventName, const Analytics::Parameters& args, const StoreProduct& product,
                             bool isRestored) = 0;
};

class AnalyticsManager {
public:
    void RegisterService(std::unique_ptr<IAnalyticsService> service) {  // each type once
        const IAnalyticsService& added = *service;
        for (const IAnalyticsService* known : Services<IAnalyticsService>())
            if (typeid(*known) == typeid(added)) return;
        services.push_back(std::move(service));
    }

    // Without a type: all of them, in the order of their registration.
    template <class T = IAnalyticsService>
    void Initialize() {
        for (T* service : Services<T>()) service->Initialize();
    }
    template <class T = IAnalyticsService>
    void LogEvent(Analytics::Text eventName, const Analytics::Parameters& args) {
        for (T* service : Services<T>()) service->LogEvent(eventName, args);
    }
    template <class T = IAnalyticsService>
    void LogIAPEvent(Analytics::Text eventName, const Analytics::Parameters& args, const StoreProduct& product,
                     bool isRestored) {
        for (T* service : Services<T>()) service->LogIAPEvent(eventName, args, product, isRestored);
    }

private:
    template <class T>
    std::vector<T*> Services() const {
        std::vector<T*> found;
        for (const auto& service : services)
            if (auto* wanted = dynamic_cast<T*>(service.get())) found.push_back(wanted);
        return found;
    }

    std::vector<std::unique_ptr<IAnalyticsService>> services;
};

}  // namespace Quarix
