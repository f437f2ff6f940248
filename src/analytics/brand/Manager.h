// The platform brand's registry of services, by type. The game builds its client by hand; the brand's test scene finds
// it here.
#pragma once

#include <functional>
#include <memory>
#include <typeindex>
#include <vector>

#include "engine/scene/Node.h"

namespace Quarix {

// A service that derives from this follows the life of the component that declared it.
class Service {
public:
    virtual ~Service() = default;
    virtual void PreInitialize() {}
    virtual void Initialize() {}
    virtual void Tick() {}
    virtual void OnApplicationFocus(bool /*hasFocus*/) {}
    virtual void OnApplicationPause(bool /*pauseStatus*/) {}
    virtual void OnApplicationQuit() {}
    virtual void Dispose() {}
};

struct ServiceInstance {
    std::shared_ptr<void> object;  // as the type of its key
    Service* hooks = nullptr;

    template <class Key, class Built>
    static ServiceInstance Of(std::shared_ptr<Built> built) {
        Service* service = nullptr;
        if constexpr (std::is_base_of_v<Service, Built>) service = built.get();
        return {std::shared_ptr<Key>(built), service};
    }
};

struct ManagerCreationInfo {
    std::type_index To;
    std::function<ServiceInstance()> make;
    bool Lazy = false;  // made at the first `Get`

    void SetLazy(bool lazy) { Lazy = lazy; }
};

class Manager {
public:
    template <class T>
    static T* Get() {  // null: there is none
        return static_cast<T*>(Find(typeid(T)));
    }
    template <class T>
    static bool Has() {  // a lazy one only once it is made
        return Holds(typeid(T));
    }

private:
    static void* Find(std::type_index key);
    static bool Holds(std::type_index key);
};

// Declares services, and keeps them in the registry while it lives. The first declaration of a key holds.
class ManagerSystemComponent : public Component {
public:
    void Created() override;
    void FirstFrame() override;
    void EveryFrame() override;
    void Destroyed() override;

protected:
    virtual void DeclareManagers() = 0;

    template <class Built, class Key = Built, class... Args>
    std::shared_ptr<ManagerCreationInfo> Register(Args... args) {
        return Declare({typeid(Key), [=] { return ServiceInstance::Of<Key>(std::make_shared<Built>(args...)); }});
    }
    template <class T>
    void RegisterInstance(T* instance) {  // it stays its owner's, who must keep it as long as this component
        const std::shared_ptr<T> borrowed(std::shared_ptr<void>(), instance);
        Declare({typeid(T), [=] { return ServiceInstance::Of<T>(borrowed); }});
    }

private:
    std::shared_ptr<ManagerCreationInfo> Declare(ManagerCreationInfo info);
    void TellAll(const std::function<void(Service&)>& tell) const;

    std::vector<std::shared_ptr<ManagerCreationInfo>> declared;
};

}  // namespace Quarix
