/*
 * Carries events from senders to the handlers registered under the same name. Send checks the
 * parameters against the table, then either dispatches at once or, until the first EveryFrame,
 * puts the event in a queue that this frame empties in order. Dispatch walks the handler list by
 * index while a counter holds off removal, because a handler may change that list. Unregistering
 * therefore only marks an entry, and Sweep erases it once no send of that event is running.
 */
#include "core/GameEventManager.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/base/Faults.h"
#include "engine/scene/Template.h"

COMPONENT(GameEventManager)

static const std::map<std::string, std::vector<std::string_view>, std::less<>> kParameterTypes = {
    {"EquipPet", {"int"}},
    {"RefreshPet", {"int"}},
    {"Attack", {"int"}},
    {"Skill", {"int"}},
    {"Hit", {"int"}},
    {"WaveStart", {"int"}},
    {"WaveEnd", {"int"}},
    {"UpdateLock", {}},
    {"UpdateUnlock", {}},
    {"Dead", {"int"}},
    {"BottomTab", {"int"}},
    {"UpdateMission", {"Mission"}},
    {"Navigate", {"text"}},
    {"BossJump", {}},
    {"SkillLevelUp", {"Skill"}},
    {"FirstEnterStage", {"int"}},
    {"WeaponProficiencyLevelUp", {"eWeaponClass", "int"}},
    {"DialogueEnd", {"int"}},
    {"FirstEquipEquipment", {"int"}},
    {"DungeonFail", {"int"}},
    {"MissionComplete", {"int"}},
    {"HeroLevelUp", {"int"}},
    {"MiddleBossKillCount", {"int"}},
    {"FirstAcquireEquipment", {"int"}},
    {"ReturningCount", {"int"}},
    {"EncounterBoss", {"text"}},
    {"FirstCurrencyAcquisition", {"text"}},
    {"UnlockShop", {}},
    {"GatherSameGradeEquipment", {"EquipmentItem"}},
    {"UnlockPet", {}},
    {"UnlockMonsterCard", {}},
    {"UnlockClover", {}},
    {"FirstGetTitle", {}},
    {"RushCount", {"int"}},
    {"Enroll", {"SpecialPackageType"}},
    {"Update", {}},
};

static bool Fits(const GameEvent& event) {
    const auto types = kParameterTypes.find(event.id);
    if (types == kParameterTypes.end()) return false;
    // The count must match as well as each type in order: WeaponProficiencyLevelUp takes an
    // eWeaponClass and then an int. A null record fits whatever type is wanted.
    const bool fits = std::ranges::equal(event.data, types->second, &EventParameter::Fits);
    if (!fits) Faults::Log("the event " + event.id + " was sent with other parameters than it has");
    return fits;
}

std::string EventParameter::ShortName(const std::type_info& type) {
    if (type == typeid(std::string)) return "text";
    const std::string name = TypeName(type);
    // "a::b::Skill" becomes "Skill", the form the table is written in.
    const size_t colon = name.rfind(':');
    return colon == name.npos ? name : name.substr(colon + 1);
}

void EventParameter::WrongType(std::string_view wanted) const {
    throw std::invalid_argument("the event's parameter is " + (value ? "of type " + std::string(type) : "missing") +
                                ", not " + std::string(wanted));
}

void GameEventManager::RegisterEventHandler(EventId id, Mortal* owner, EventHandler handler) {
    Instance->handlers[std::string(id.name)].list.push_back(
        std::make_shared<Handler>(Handler{owner, std::move(handler)}));
}

void GameEventManager::UnRegisterEventHandler(EventId id, Mortal* owner) {
    if (!Instance) return;
    const auto found = Instance->handlers.find(id.name);
    if (found == Instance->handlers.end()) return;
    Handlers& all = found->second;
    // One call takes off one handler, so an owner that registered twice for an event must
    // unregister twice.
    const auto first = std::ranges::find_if(
        all.list, [&](const auto& handler) { return !handler->removed && handler->owner == owner; });
    if (first != all.list.end()) (*first)->removed = true;
    all.Sweep();
}

void GameEventManager::Handlers::Sweep() {
    if (dispatching == 0) std::erase_if(list, [](const auto& handler) { return handler->removed || !handler->owner; });
}

void GameEventManager::Send(GameEvent event) {
    // An event that nobody has registered for yet is dropped here, even before the first frame, so
    // a handler added later does not receive it from the queue.
    if (!Instance || !Fits(event) || !Instance->handlers.contains(event.id)) return;
    if (Instance->updateLoopStarted) Instance->Dispatch(event);
    else Instance->earlyEvents.push_back(std::move(event));
}

// Handlers may send, register and unregister, so the list only grows until the outermost send has ended.
void GameEventManager::Dispatch(const GameEvent& event) {
    Handlers& all = handlers[event.id];
    all.dispatching++;
    // The size is read anew in each round, so a handler registered during the dispatch is called
    // in it too. An index survives the reallocation that such a push_back may cause; an iterator
    // would not.
    for (size_t i = 0; i < all.list.size(); i++) {
        const auto handler = all.list[i];
        if (handler->owner) Faults::Guard(event.id, [&] { handler->call(event); });
    }
    all.dispatching--;
    all.Sweep();
}

void GameEventManager::EveryFrame() {
    // The flag is set before the queue is sent, otherwise Send would put the events back into it.
    if (std::exchange(updateLoopStarted, true)) return;
    for (GameEvent& event : std::exchange(earlyEvents, {})) Send(std::move(event));
}
