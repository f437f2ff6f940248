#include "progression/tutorial/TriggerSystem.h"

#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Log.h"
#include "equipment/model/EquipmentRecords.h"
#include "progression/model/TutorialSwitch.h"
#include "progression/tutorial/TutorialManager.h"
#include "progression/tutorial/TutorialUIElement.h"
#include "ui/frame/FreeMoment.h"

namespace {

using Event = GameEventManager::TriggerEvent;
using World = GameEventManager::WorldEvent;
using Test = std::function<bool(const GameEvent& event)>;
using Action = std::function<void()>;

template <class T>
T Read(const std::string& text) {
    T value{};
    Parse(text, value);
    return value;
}

// ---- Conditions: each reads its row once, and answers the test for its event

Test Always(const TriggerSpecData&) {
    return [](const GameEvent&) { return true; };
}

Test SameNumber(const TriggerSpecData& row) {
    return
        [wanted = Read<int64_t>(row.condition_param_1)](const GameEvent& event) { return event.Get<int>() == wanted; };
}

Test SameText(const TriggerSpecData& row) {
    return [wanted = row.condition_param_1](const GameEvent& event) { return event.Get<std::string>() == wanted; };
}

Test SameProficiency(const TriggerSpecData& row) {
    const auto named = FromName<eWeaponClass>(row.condition_param_1);
    const auto weaponClass = named ? *named : eWeaponClass(Read<int64_t>(row.condition_param_1));
    return [weaponClass, level = Read<int64_t>(row.condition_param_2)](const GameEvent& event) {
        return event.Get<eWeaponClass>() == weaponClass && event.Get<int>(1) == level;
    };
}

Test AfterPreparingGradeUp(const TriggerSpecData&) {
    return [](const GameEvent& event) {
        TutorialManager::PrepareGradeUpLesson(event.Get<EquipmentItem>());
        return true;
    };
}

struct Condition {
    std::string_view name;
    Event event;
    Test (*testFor)(const TriggerSpecData& row);
};

constexpr Condition kConditions[] = {
    {"first_enter_stage", Event::FirstEnterStage, SameNumber},
    {"weapon_proficiency_level", Event::WeaponProficiencyLevelUp, SameProficiency},
    {"dialogue_end", Event::DialogueEnd, SameNumber},
    {"first_equip_item", Event::FirstEquipEquipment, SameNumber},
    {"wave_fail_count", Event::DungeonFail, SameNumber},
    {"mission_complete", Event::MissionComplete, SameNumber},
    {"hero_level", Event::HeroLevelUp, SameNumber},
    {"middle_boss_kill_count", Event::MiddleBossKillCount, SameNumber},
    {"first_equipment_acquisition", Event::FirstAcquireEquipment, SameNumber},
    {"returning_count", Event::ReturningCount, SameNumber},
    {"rush_count", Event::RushCount, SameNumber},
    {"first_encounter_boss", Event::EncounterBoss, SameText},
    {"first_currency_acquisition", Event::FirstCurrencyAcquisition, SameText},
    {"unlock_shop", Event::UnlockShop, Always},
    {"unlock_pet", Event::UnlockPet, Always},
    {"unlock_monster_card", Event::UnlockMonsterCard, Always},
    {"unlock_clover", Event::UnlockClover, Always},
    {"first_get_title", Event::FirstGetTitle, Always},
    {"gather_same_grade_equpiment", Event::GatherSameGradeEquipment, AfterPreparingGradeUp},
};

// ---- Actions

void DispatchStartDialogue(int step, bool holdsUnits) {
    if (PlayerDataManager::CheckDialogueHistory(step)) return;
    if (holdsUnits) {
        const auto holdWhileItShows = [](int row) {
            if (row == 0) GameEventManager::SendEvent(World::UpdateLock);
            if (row == TutorialUIElement::kEnd) GameEventManager::SendEvent(World::UpdateUnlock);
        };
        TutorialManager::AddDialogueEvent({step, holdWhileItShows});
    }
    TutorialManager::StartDialogue(step);
}

// The name of a new land and a toast stand where the balloon would be. Both may have waited for the same window, and
// behind it a guardian may have begun his greeting, or the hero have left the ladder. What he is already saying comes
// first, and all this may have changed by its end.
Routine SayWhenHeard(HeroEntity& hero, std::string key, float seconds) {
    co_await FreeMoment(Speaker::Hero);
    hero.Speech(ToLocalizedString(key), seconds, 1.3f);
}

void DispatchShowSpeechBubble(const std::string& key, float seconds) {
    SayWhenHeard(*ZTEntity::GetHeroEntity(), key, seconds);
}

Action ActionOf(const TriggerSpecData& row) {
    if (row.action == "start_dialogue")
        return std::bind(DispatchStartDialogue, int(Read<int64_t>(row.action_param_1)),
                         row.action_param_2 == "update_lock");
    if (row.action == "show_speech_balloon_hero")
        return std::bind(DispatchShowSpeechBubble, row.action_param_1, Read<float>(row.action_param_2));
    return nullptr;
}

void Enroll(const TriggerSpecData& row) try {
    const Condition* condition = std::ranges::find(kConditions, row.condition, &Condition::name);
    if (condition == std::end(kConditions)) return;
    const auto handler = [holds = condition->testFor(row), action = ActionOf(row)](const GameEvent& event) {
        if (!TutorialSwitch::IsOff() && holds(event) && action) action();
    };
    GameEventManager::RegisterEventHandler(condition->event, TutorialManager::ins.Get(), handler);
} catch (const std::invalid_argument& error) {
    Log::Info("spec_trigger: a row of '" + row.condition + "' is left out: " + error.what());
}

}  // namespace

void TriggerSystem::InitializeSystem() {
    for (const TriggerSpecData& row : SpecDataManager::GetTriggerSpecDatas()) Enroll(row);
}
