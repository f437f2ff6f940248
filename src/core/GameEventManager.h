// The game's event bus. An event is known by the name of its enumeration value, and each has a fixed list of parameter
// types; a send that does not fit them is dropped, and logged as a fault. An event without a row in `kParameterTypes`
// is dropped without a word, as RuneUnlocked is.
//
//     GameEventManager::RegisterEventHandler(GameEventManager::WaveEvent::WaveStart, this, [this](auto&) { Show(); });
//     GameEventManager::SendEvent(GameEventManager::PlayerEvent::SkillLevelUp, skill);
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/SceneSingleton.h"
#include "engine/base/Enum.h"

// One parameter of an event: a value, or a record given by its address. Records are not copied.
class EventParameter {
public:
    template <class T>
    EventParameter(const T& given) : value(std::make_shared<T>(given)), type(NameOfType<T>()) {}
    template <class T>
    EventParameter(T* record)
        : value(std::shared_ptr<void>(), const_cast<std::remove_const_t<T>*>(record)),
          type(NameOfType<std::remove_const_t<T>>()) {}
    template <class T>
    EventParameter(const std::shared_ptr<T>& record) : value(record), type(NameOfType<T>()) {}
    EventParameter(const char* text) : EventParameter(std::string(text)) {}

    template <class T>
    T& As() const {
        if (!value || type != NameOfType<T>()) WrongType(NameOfType<T>());
        return *static_cast<T*>(value.get());
    }
    bool Fits(std::string_view wanted) const { return !value || type == wanted; }

private:
    template <class T>
    static std::string_view NameOfType() {  // without its namespaces
        static const std::string name = ShortName(typeid(T));
        return name;
    }
    static std::string ShortName(const std::type_info& type);
    [[noreturn]] void WrongType(std::string_view wanted) const;

    std::shared_ptr<void> value;
    std::string_view type;
};

struct GameEvent {
    std::string id;
    std::vector<EventParameter> data;
    template <class T>
    T& Get(size_t index = 0) const {
        return data.at(index).template As<T>();
    }
};

class GameEventManager : public SceneSingleton<GameEventManager> {
public:
    MEMBER_ENUM(PetEvent, EquipPet, RefreshPet)
    MEMBER_ENUM(HeroActionEvent, Attack, Skill, Hit)
    MEMBER_ENUM(WaveEvent, WaveStart, WaveEnd)
    MEMBER_ENUM(WorldEvent, UpdateLock, UpdateUnlock)
    MEMBER_ENUM(EnemyEvent, Dead)
    MEMBER_ENUM(UIEvent, BottomTab, UpdateMission, Navigate, BossJump)
    MEMBER_ENUM(PlayerEvent, SkillLevelUp, RuneUnlocked)
    MEMBER_ENUM(TriggerEvent, FirstEnterStage, WeaponProficiencyLevelUp, DialogueEnd, FirstEquipEquipment, DungeonFail,
                MissionComplete, HeroLevelUp, MiddleBossKillCount, FirstAcquireEquipment, ReturningCount, EncounterBoss,
                FirstCurrencyAcquisition, UnlockShop, GatherSameGradeEquipment, UnlockPet, UnlockMonsterCard,
                UnlockClover, FirstGetTitle, RushCount)
    MEMBER_ENUM(SpecialPacakgeEvent, Enroll, Update)

    // The name of an event: of an enumeration value, or a text from a table.
    class EventId {
    public:
        template <NamedEnum E>
        EventId(E event) : name(NameOf(event)) {}
        EventId(std::string_view name) : name(name) {}
        EventId(const std::string& name) : name(name) {}
        EventId(const char* name) : name(name) {}
        const std::string_view name;
    };
    using EventHandler = std::function<void(const GameEvent& event)>;

    static bool Initialized() { return bool(Instance); }

    // Called in the order registered, until its owner is destroyed or unregisters.
    static void RegisterEventHandler(EventId id, Mortal* owner, EventHandler handler);
    // The owner's first handler for this event; within a dispatch of the event it is still called to the end of it.
    static void UnRegisterEventHandler(EventId id, Mortal* owner);

    // Calls the handlers at once; before the bus's first frame the event waits for that frame.
    template <class... T>
    static void SendEvent(EventId id, const T&... data) {
        Send({std::string(id.name), {EventParameter(data)...}});
    }
    static void Send(GameEvent event);

    void EveryFrame() override;

private:
    struct Handler {
        Ref<Mortal> owner;
        EventHandler call;
        bool removed = false;
    };
    struct Handlers {
        std::vector<std::shared_ptr<Handler>> list;
        int dispatching = 0;  // sends of this event on the stack
        void Sweep();
    };
    void Dispatch(const GameEvent& event);

    std::map<std::string, Handlers, std::less<>> handlers;
    std::vector<GameEvent> earlyEvents;
    bool updateLoopStarted = false;
};
