/*
 * Tests how the event manager delivers events to handlers that belong to components. Handlers
 * append a letter to one shared string, so its content shows who was called and in what order.
 * Events sent before the first frame are held back, so the tests of direct delivery call Frame
 * first.
 */
#include "GameTest.h"
#include "core/GameEventManager.h"
#include "data/spec/WeaponClass.h"

using Bus = GameEventManager;

class EventBus : public GameTest {
protected:
    void Listen(const char* id, Component* owner, const char* mark) {
        Bus::RegisterEventHandler(id, owner, [this, mark](auto&) { heard += mark; });
    }

    Bus* bus = Make<Bus>();
    Component *first = Make<Component>(), *second = Make<Component>();
    std::string heard;
};

TEST_F(EventBus, EarlyEventsWaitForTheFirstFrameIfSomebodyListensAlready) {
    // Nobody listens for WaveStart yet, so it is lost, while Dead below is kept until the frame
    // runs.
    Bus::SendEvent(Bus::WaveEvent::WaveStart, 0);
    Listen("WaveStart", first, "w");
    Listen("Dead", first, "d");
    Bus::SendEvent(Bus::EnemyEvent::Dead, 0);
    EXPECT_EQ(heard, "");
    Run(1);
    EXPECT_EQ(heard, "d");
}

TEST_F(EventBus, OnlyTheExactParametersAreDelivered) {
    Frame();
    Listen("WeaponProficiencyLevelUp", first, "p");
    Listen("UpdateLock", first, "l");
    Listen("RuneUnlocked", first, "r");
    // An int does not pass for an eWeaponClass, UpdateLock takes no parameter, and RuneUnlocked
    // needs one.
    Bus::SendEvent("WeaponProficiencyLevelUp", 1, 2);
    Bus::SendEvent("UpdateLock", 1);
    Bus::SendEvent("RuneUnlocked");
    EXPECT_EQ(heard, "");
    EXPECT_NE(TakeFault().find("WeaponProficiencyLevelUp"), std::string::npos);
    EXPECT_NE(TakeFault().find("UpdateLock"), std::string::npos);
    Bus::SendEvent("WeaponProficiencyLevelUp", eWeaponClass(1), 2);
    Bus::SendEvent("UpdateLock");
    EXPECT_EQ(heard, "pl");
}

TEST_F(EventBus, HandlersMayComeGoSendAndFailDuringASend) {
    Frame();
    Bus::RegisterEventHandler("Dead", first, [&](const GameEvent& event) {
        heard += "a";
        if (event.Get<int>() != 0) return;
        Bus::SendEvent("Dead", 1);
        Bus::UnRegisterEventHandler("Dead", first);
        Listen("Dead", bus, "c");
        throw std::runtime_error("broken");
    });
    Listen("Dead", second, "b");
    Bus::SendEvent("Dead", 0);
    EXPECT_NE(TakeFault().find("broken"), std::string::npos);
    // The first handler adds a, its nested send adds a and b, then the outer send goes on with b
    // and reaches c, which was added meanwhile. The exception ends only its own handler.
    EXPECT_EQ(std::exchange(heard, ""), "aabbc");
    // Destroying the node is enough to drop its handler.
    second->node->Destroy();
    Bus::SendEvent("Dead", 0);
    EXPECT_EQ(heard, "c");
}

TEST_F(EventBus, OneUnregisteringUndoesOneRegistering) {
    Frame();
    Listen("BossJump", first, "a");
    Listen("BossJump", first, "a");
    Bus::SendEvent("BossJump");
    Bus::UnRegisterEventHandler("BossJump", first);
    Bus::SendEvent("BossJump");
    // Two letters come from the first send and one from the second.
    EXPECT_EQ(heard, "aaa");
}

TEST_F(EventBus, ASecondOneRemovesItself) {
    // The later manager gives way, and Instance stays with the first.
    EXPECT_FALSE(Make<Bus>()->Alive());
    EXPECT_EQ(Bus::Instance.Get(), bus);
}
