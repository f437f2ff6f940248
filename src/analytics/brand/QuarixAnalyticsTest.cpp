// Two components with which a developer tries the brand's collector by hand.
#include "analytics/brand/Manager.h"
#include "analytics/brand/QuarixAnalyticsManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/io/Storage.h"
#include "engine/scene/Template.h"

using Quarix::QuarixAnalyticsManager;

class AnalyticsTestPersistentManagerComponent : public Quarix::ManagerSystemComponent {
    void DeclareManagers() override {
        node->kept = true;
        // The client is borrowed, not owned, by the registry, and sits on the same node as this
        // component. It is no `Service`, so the registry passes no calls on to it, and `StartTest`
        // has to call `Initialize` itself.
        RegisterInstance(node->Add<QuarixAnalyticsManager>(Quarix::UserInformation{"TestUser", Files::DeviceId()}));
    }
};
COMPONENT(AnalyticsTestPersistentManagerComponent)

// It sends only when the client's configuration was set up before.
class QuarixAnalyticsTest : public Component {
    void Created() override {
        buttonStart->onClick += [this] { StartTest(); };
    }

    static void LogEvent(std::string_view name, Analytics::Own own) {
        // Without a registered client the event is silently dropped.
        if (auto* client = Quarix::Manager::Get<QuarixAnalyticsManager>())
            client->LogEvent(name, std::vector<Quarix::EventParam>(own.begin(), own.end()));
    }

    Routine StartTest() {
        if (auto* client = Quarix::Manager::Get<QuarixAnalyticsManager>()) client->Initialize();
        co_await Seconds(1);
        LogEvent("level_start", {{"Param1", "LvStart"}});
        // The next two events are logged 2.5 seconds after the click and without a wait between
        // them. In batch mode they share one request; otherwise the second waits until the first
        // is done.
        co_await Seconds(1.5);
        LogEvent("level_clear", {{"ClearType", "Best"}, {"Score", 10000}});
        LogEvent("purchase", {{"Item1", 3.99}});
    }

    Button* buttonStart{};
    SCENE(Component, buttonStart)
};
COMPONENT(QuarixAnalyticsTest)
