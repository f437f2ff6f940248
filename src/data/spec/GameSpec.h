// The table document: every table of the game, under the name it has in JSON and in content/.
#pragma once

#include <vector>

#include "cards/model/CardSpecs.h"
#include "data/spec/TextSpecs.h"
#include "data/spec/WaveSpecs.h"
#include "equipment/model/EquipmentSpecs.h"
#include "events/model/BiweeklySpecs.h"
#include "events/model/SeasonSpecs.h"
#include "growth/model/GrowthSpecs.h"
#include "pets/model/PetSpecs.h"
#include "progression/model/ProgressionSpecs.h"
#include "shop/model/ShopSpecs.h"
#include "skills/model/SkillSpecs.h"

// One vector for each table, rows in the order they were read. The member name is also the key in
// the document and the file name in the content folder, so renaming a member renames both. Lookups
// hand out pointers into these vectors, so a document in use must not have rows added, removed or
// reordered unless the lookups are rebuilt afterwards.
struct GameSpec {
    // Not inline: every file that makes or drops a document would compile those of all its tables.
    GameSpec();
    // Copies every row of every table, and pointers into the source do not refer to the copy.
    // SetSpecData therefore takes its document by value and moves it on.
    GameSpec(const GameSpec&);
    GameSpec(GameSpec&&) noexcept;
    GameSpec& operator=(const GameSpec&);
    GameSpec& operator=(GameSpec&&) noexcept;
    ~GameSpec();

    // Rows that share a group are collected under it, in table order.
    std::vector<EquipmentSpecData> spec_equipment;
    // The one table that may be empty in a valid document. It is read and replaced separately, and
    // of several rows with the same key the first counts.
    std::vector<LocalizedTextSpecData> spec_localizing;
    std::vector<SkillSpecData> spec_skill;
    std::vector<RuneSpecData> spec_rune;
    std::vector<MarsterySpecData> spec_mastery;
    // Rows whose item_1 is "stage" are also kept as a list of their own.
    std::vector<ShopSpecData> spec_shop;
    std::vector<ShopOrderSpecData> spec_shop_order;
    std::vector<SkinSpecData> spec_skin;
    // Holds several kinds of rows told apart by stat_key; those of "game_speed" unlock a speed
    // once the player's clover level reaches their lv.
    std::vector<CloverSpecData> spec_clover;
    // The first row has a special part: CheckIsValid asks it whether it is complete, so putting
    // another row in front changes what is checked.
    std::vector<NoteSpecData> spec_note;
    std::vector<PetQuestLevelSpecData> spec_pet_quest_level;
    std::vector<PetQuestSpecData> spec_pet_quest_item;
    std::vector<MissionSpecData> spec_mission;
    std::vector<DialogueSpecData> spec_dialogue;
    std::vector<RelicsSpecData> spec_relics;
    std::vector<WaveRewardSpecData> spec_wave_reward;
    std::vector<TriggerSpecData> spec_trigger;
    // Key and number pairs. A later row replaces an earlier one with the same option_id, and any
    // row replaces the default built into the code.
    std::vector<OptionSpecData> spec_option;
    std::vector<WaveSpecData> spec_wave;
    std::vector<DailyRewardSpecData> spec_daily_reward;
    std::vector<PetSpecData> spec_pet;
    std::vector<PetAbilitySpecData> spec_pet_ability;
    std::vector<PetElementSpecData> spec_pet_element;
    std::vector<CageSpecData> spec_cage;
    // Several rows share a probability_id and together form the odds that are looked up by it.
    std::vector<CageProbabilitySpecData> spec_cage_probability;
    std::vector<EquipmentBuffSpecData> spec_buff_equipment;
    std::vector<QuestSpecData> spec_quest;
    std::vector<SeasonPassSpecData> spec_season_pass;
    std::vector<VipSpecData> spec_vip;
    std::vector<TimePackageSpecData> spec_time_package;
    // A card is found by monster type, grade and star together; the rows of star 1 also form a
    // list for each grade.
    std::vector<MonsterCardSpecData> spec_monster_card;
    std::vector<MonsterCardOptionSpecData> spec_monster_card_option;
    std::vector<MonsterCardSetSpecData> spec_monster_card_set;
    std::vector<SeasonEventSpecData> spec_season_event;
    std::vector<SeasonEventQuestSpecData> spec_season_event_quest;
    std::vector<SeasonEventExchangeSpecData> spec_season_event_exchange;
    std::vector<SeasonEventBoardSpecData> spec_season_event_board;
    std::vector<TitleSpecData> spec_title;
    std::vector<BiweeklyEventSpecData> spec_biweekly_event;
    std::vector<BiweeklyEventMinigameSpecdata> spec_biweekly_event_minigame;
    std::vector<BiweeklyEventDailyRewardSpecData> spec_biweekly_daily_reward;
    std::vector<BiweeklyEventPassSpecData> spec_biweekly_event_pass;
    std::vector<BiweeklyEventShopSpecData> spec_biweekly_event_shop;
    std::vector<BiweeklyEventLocalizeSpecData> spec_biweekly_event_localize;
    std::vector<TranscendenceSpecData> spec_transcendence;
    std::vector<SmithySpecData> spec_smithy;
    std::vector<TranscendenceRateSpecData> spec_transcendence_grade_rate;
    std::vector<VeskRewardSpecData> spec_vesk_reward;
    std::vector<SeasonAutomationSpecData> spec_season_automation;
    std::vector<SeasonEventPassSpecData> spec_season_event_pass;
    std::vector<SeasonLocalizingSpecData> spec_season_localizing;
    std::vector<SeasonShopSpecData> spec_season_shop;
    std::vector<SeasonEventPassQuestSpecData> spec_season_event_pass_quest;
    // EachField sees only what is listed here. A new table that is declared above but left out
    // would not be read from its CSV file, and CheckIsValid would not notice that it is empty.
    FIELDS(spec_equipment, spec_localizing, spec_skill, spec_rune, spec_mastery, spec_shop, spec_shop_order, spec_skin,
           spec_clover, spec_note, spec_pet_quest_level, spec_pet_quest_item, spec_mission, spec_dialogue, spec_relics,
           spec_wave_reward, spec_trigger, spec_option, spec_wave, spec_daily_reward, spec_pet, spec_pet_ability,
           spec_pet_element, spec_cage, spec_cage_probability, spec_buff_equipment, spec_quest, spec_season_pass,
           spec_vip, spec_time_package, spec_monster_card, spec_monster_card_option, spec_monster_card_set,
           spec_season_event, spec_season_event_quest, spec_season_event_exchange, spec_season_event_board, spec_title,
           spec_biweekly_event, spec_biweekly_event_minigame, spec_biweekly_daily_reward, spec_biweekly_event_pass,
           spec_biweekly_event_shop, spec_biweekly_event_localize, spec_transcendence, spec_smithy,
           spec_transcendence_grade_rate, spec_vesk_reward, spec_season_automation, spec_season_event_pass,
           spec_season_localizing, spec_season_shop, spec_season_event_pass_quest)

    // Every table but the texts, which travel in a file of their own, has a row, and the first notice is complete.
    bool CheckIsValid() const;
};

// Keeps each file that includes this header from instantiating the description of all the tables;
// GameSpec.cpp has the one instantiation.
extern template const RecordType& RecordOf<GameSpec>();
