#include "progression/tutorial/TriggerSystem.h"

#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "core/Lists.h"
#include "data/Localize.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Log.h"
#include "equipment/model/EquipmentRecords.h"
#include "growth/model/TitleRecords.h"
#include "progression/model/TutorialSwitch.h"
#include "progression/tutorial/TutorialManager.h"
#include "progression/tutorial/TutorialUIElement.h"
#include "skills/model/SkillRecords.h"
#include "ui/frame/FreeMoment.h"

namespace {

using Player = PlayerDataManager;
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

int StepIn(const TriggerSpecData& row) { return int(Read<int64_t>(row.action_param_1)); }
int64_t NumberIn(const TriggerSpecData& row) { return Read<int64_t>(row.condition_param_1); }

eWeaponClass WeaponClassIn(const TriggerSpecData& row) {
    const auto named = FromName<eWeaponClass>(row.condition_param_1);
    return named ? *named : eWeaponClass(NumberIn(row));
}

// ---- Conditions: each reads its row once, and answers the test for its event

Test Always(const TriggerSpecData&) {
    return [](const GameEvent&) { return true; };
}

Test SameNumber(const TriggerSpecData& row) {
    return [wanted = NumberIn(row)](const GameEvent& event) { return event.Get<int>() == wanted; };
}

Test SameText(const TriggerSpecData& row) {
    return [wanted = row.condition_param_1](const GameEvent& event) { return event.Get<std::string>() == wanted; };
}

Test SameProficiency(const TriggerSpecData& row) {
    return [weaponClass = WeaponClassIn(row), level = Read<int64_t>(row.condition_param_2)](const GameEvent& event) {
        return event.Get<eWeaponClass>() == weaponClass && event.Get<int>(1) == level;
    };
}

Test AfterPreparingGradeUp(const TriggerSpecData&) {
    return [](const GameEvent& event) {
        TutorialManager::PrepareGradeUpLesson(event.Get<EquipmentItem>());
        return true;
    };
}

// ---- Whether a condition was met before this start, as the record knows

template <int32_t GamePlayData::*count>
bool Counted(const TriggerSpecData& row) {
    return Player::GetGamePlayData().*count >= NumberIn(row);
}

template <std::vector<int32_t> GamePlayData::*history>
bool Listed(const TriggerSpecData& row) {
    return Contains(Player::GetGamePlayData().*history, int32_t(NumberIn(row)));
}

template <bool Option::*tab>
bool Opened(const TriggerSpecData&) {
    return Player::GetOption().*tab;
}

bool HasLevel(const TriggerSpecData& row) { return Player::GetLevel() >= NumberIn(row); }
bool HasDoneMission(const TriggerSpecData& row) { return Player::GetCurrentMission().step > NumberIn(row); }
bool HasTitle(const TriggerSpecData&) { return !Player::GetTitleDataSet().TitleDatas().empty(); }

bool HasScrolls(const TriggerSpecData& row) {
    return row.condition_param_1 == "scroll" && Player::GetCurrency(CurrencyType::EQUIPMENT_STONE) > 0;
}

bool HasProficiency(const TriggerSpecData& row) {
    return Player::GetWeaponProficiency(WeaponClassIn(row)).level >= Read<int64_t>(row.condition_param_2);
}

struct Condition {
    std::string_view name;
    Event event;
    Test (*testFor)(const TriggerSpecData& row);
    bool (*wasMet)(const TriggerSpecData& row);  // null: its event comes again
};

constexpr Condition kConditions[] = {
    {"first_enter_stage", Event::FirstEnterStage, SameNumber, Counted<&GamePlayData::maxReachedStage>},
    {"weapon_proficiency_level", Event::WeaponProficiencyLevelUp, SameProficiency, HasProficiency},
    {"dialogue_end", Event::DialogueEnd, SameNumber, Listed<&GamePlayData::dialogueHistory>},
    {"first_equip_item", Event::FirstEquipEquipment, SameNumber, Listed<&GamePlayData::equippedHistory>},
    {"wave_fail_count", Event::DungeonFail, SameNumber, Counted<&GamePlayData::wavefailCount>},
    {"mission_complete", Event::MissionComplete, SameNumber, HasDoneMission},
    {"hero_level", Event::HeroLevelUp, SameNumber, HasLevel},
    {"middle_boss_kill_count", Event::MiddleBossKillCount, SameNumber, Counted<&GamePlayData::middleBossKillCount>},
    {"first_equipment_acquisition", Event::FirstAcquireEquipment, SameNumber,
     Listed<&GamePlayData::acquisitionHistory>},
    {"returning_count", Event::ReturningCount, SameNumber, Counted<&GamePlayData::returningCount>},
    {"rush_count", Event::RushCount, SameNumber, Counted<&GamePlayData::rushCount>},
    {"first_encounter_boss", Event::EncounterBoss, SameText, nullptr},
    {"first_currency_acquisition", Event::FirstCurrencyAcquisition, SameText, HasScrolls},
    {"unlock_shop", Event::UnlockShop, Always, Opened<&Option::shopOpened>},
    {"unlock_pet", Event::UnlockPet, Always, Opened<&Option::petOpened>},
    {"unlock_monster_card", Event::UnlockMonsterCard, Always, Opened<&Option::monsterCardOpened>},
    {"unlock_clover", Event::UnlockClover, Always, nullptr},
    {"first_get_title", Event::FirstGetTitle, Always, HasTitle},
    {"gather_same_grade_equpiment", Event::GatherSameGradeEquipment, AfterPreparingGradeUp, nullptr},
};

// ---- Actions

void DispatchStartDialogue(int step, bool holdsUnits) {
    if (step == Dialogue::kBeaten) {
        // It comes again to who is beaten on, but only where it helps: nobody may rush while it waits.
        if (Dialogue::IsLearned(step)) return Player::AddDialogueHistory(step);
        Player::RemoveDialogueHistory(step);
    }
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
    do {
        co_await FreeMoment(Speaker::Hero);
        hero.Speech(ToLocalizedString(key), seconds, 1.3f);
        co_await Until([&hero] { return !hero.IsSpeeching(); });
    } while (hero.wasCutShort && !TutorialManager::canStartDialogue);  // a lesson did not hear him out
}

void DispatchShowSpeechBubble(const std::string& key, float seconds) {
    SayWhenHeard(*ZTEntity::GetHeroEntity(), key, seconds);
}

Action ActionOf(const TriggerSpecData& row) {
    if (row.action == "start_dialogue")
        return std::bind(DispatchStartDialogue, StepIn(row), row.action_param_2 == "update_lock");
    if (row.action == "show_speech_balloon_hero")
        return std::bind(DispatchShowSpeechBubble, row.action_param_1, Read<float>(row.action_param_2));
    return nullptr;
}

void Enroll(const Condition& condition, const TriggerSpecData& row) {
    const auto handler = [holds = condition.testFor(row), action = ActionOf(row)](const GameEvent& event) {
        if (!TutorialSwitch::IsOff() && holds(event) && action) action();
    };
    GameEventManager::RegisterEventHandler(condition.event, TutorialManager::ins.Get(), handler);
}

// What the hero says belongs to its moment.
void AskAgain(const Condition& condition, const TriggerSpecData& row) {
    if (row.action != "start_dialogue" || !condition.wasMet || !condition.wasMet(row)) return;
    if (!Player::CheckDialogueHistory(StepIn(row))) ActionOf(row)();
}

void ForEachRow(void (*use)(const Condition& condition, const TriggerSpecData& row)) {
    for (const TriggerSpecData& row : SpecDataManager::GetTriggerSpecDatas()) {
        try {
            const Condition* condition = std::ranges::find(kConditions, row.condition, &Condition::name);
            if (condition != std::end(kConditions)) use(*condition, row);
        } catch (const std::logic_error& error) {
            Log::Info("spec_trigger: a row of '" + row.condition + "' is left out: " + error.what());
        }
    }
}

}  // namespace

void TriggerSystem::InitializeSystem() { ForEachRow(Enroll); }
void TriggerSystem::AskForLostLessons() { ForEachRow(AskAgain); }
