// The texts and options that the tables ask for.
#include "content/Validator.h"
#include "data/spec/Rows.h"

using namespace Validator;
using std::to_string;

namespace {

// Gathers complete names, never partial ones, and notes the table as the one that asks.
class NeedList {
public:
    // The names that each row of a table gives; empty ones are none.
    template <class Row, class NamesOfRow>
    void Of(const char* tableName, const std::vector<Row>& table, NamesOfRow names) {
        // The list is a temporary that lives as long as the inner loop, so its strings can be
        // moved out.
        for (const Row& row : table)
            for (std::string& name : std::vector<std::string>(names(row)))
                if (!name.empty()) needs.push_back({std::move(name), tableName});
    }

    Needs needs;
};

using List = std::vector<std::string>;

// An empty key stays empty instead of becoming the bare prefix, and `NeedList::Of` then drops it.
// So an unused cell asks for nothing.
std::string With(const std::string& start, const std::string& key) { return key.empty() ? "" : start + key; }
// The same for numbers, where 0 means that the cell is unused.
std::string With(const std::string& start, int id) { return id == 0 ? "" : start + to_string(id); }

// Key columns that hold a complete text key are passed as they are, the others get the prefix
// under which their text is kept.
void HeroTexts(NeedList& list, const GameSpec& spec) {
    list.Of("spec_equipment", spec.spec_equipment, [](auto& row) {
        return List{row.key, row.stat_key_1, row.stat_key_2, row.stat_key_3, row.stat_key_4, row.stat_key_5};
    });
    list.Of("spec_transcendence", spec.spec_transcendence, [](auto& row) { return List{row.stat_key}; });
    list.Of("spec_smithy", spec.spec_smithy, [](auto& row) { return List{row.stat_key}; });
    // Each skill needs two texts, its name and its description. They are joined without `With`, so
    // an empty key would still ask for "_desc".
    list.Of("spec_skill", spec.spec_skill, [](auto& row) { return List{row.key, row.key + "_desc"}; });
    list.Of("spec_rune", spec.spec_rune, [](auto& row) {
        return List{With("rune_", row.id), With("rune_desc_", row.id)};
    });
    // The name goes by the relic's id, but the descriptions go by its effects. Relics with the
    // same effect share one description.
    list.Of("spec_relics", spec.spec_relics, [](auto& row) {
        return List{With("relics_name_", row.id), With("relics_desc_", row.stats_1), With("relics_desc_", row.stats_2)};
    });
    // Joined directly, so an empty cell asks for the bare prefix and shows up as a missing text.
    // The same holds for the stat of a title below.
    list.Of("spec_clover", spec.spec_clover, [](auto& row) { return List{"clover_stat_" + row.stat_key}; });
    list.Of("spec_skin", spec.spec_skin, [](auto& row) {
        return List{row.key,
                    With("skin_", row.stat_key_1),
                    With("skin_", row.stat_key_2),
                    With("skin_", row.stat_key_3),
                    With("skin_quest_", row.discount_condition),
                    With("costume_set_name_", row.set_id)};
    });
    list.Of("spec_title", spec.spec_title, [](auto& row) { return List{row.key, "stat_" + row.stat_key_1}; });
    list.Of("spec_mastery", spec.spec_mastery, [](auto& row) {
        return List{With("mastery_name_", row.id), With("mastery_desc_", row.id)};
    });
}

void CollectionTexts(NeedList& list, const GameSpec& spec) {
    list.Of("spec_pet", spec.spec_pet, [](auto& row) { return List{With("pet_name_", row.id)}; });
    list.Of("spec_pet_ability", spec.spec_pet_ability, [](auto& row) { return List{With("pet_stats_desc_", row.id)}; });
    // Both texts are numbered by the value of the element's enum, not by the row's id; an element
    // with the value 0 asks for none.
    list.Of("spec_pet_element", spec.spec_pet_element, [](auto& row) {
        return List{With("pet_element_name_", int(row.ElementType())),
                    With("pet_element_desc_", int(row.ElementType()))};
    });
    list.Of("spec_cage", spec.spec_cage, [](auto& row) {
        return List{With("pet_box_name_", row.id), With("pet_box_kind_", row.id), With("pet_box_desc_", row.id)};
    });
    list.Of("spec_pet_quest_item", spec.spec_pet_quest_item,
            [](auto& row) { return List{With("pet_quest_item_name_", row.id)}; });
    list.Of("spec_monster_card", spec.spec_monster_card, [](auto& row) {
        return List{With("monster_card_name_", row.monster_type), With("stat_", row.stat_key_1),
                    With("stat_", row.stat_key_2), With("stat_", row.stat_key_3)};
    });
    // Only a synergy row has a text key in this column. The other rows give an empty name, which
    // is dropped.
    list.Of("spec_monster_card_option", spec.spec_monster_card_option,
            [](auto& row) { return List{row.key == "synergy" ? row.val_3 : ""}; });
    // Each star level has its own wording, so the level is added at the end: a key "attack" for
    // two stars asks for "stat_attack_2".
    list.Of("spec_monster_card_set", spec.spec_monster_card_set, [](auto& row) {
        return List{With("card_set_name_", row.id), "stat_" + row.star_1_stat_key + "_1",
                    "stat_" + row.star_2_stat_key + "_2", "stat_" + row.star_3_stat_key + "_3"};
    });
}

void ProgressTexts(NeedList& list, const GameSpec& spec) {
    list.Of("spec_wave_reward", spec.spec_wave_reward,
            [](auto& row) { return List{With("bg_title_", row.monster_id)}; });
    list.Of("spec_mission", spec.spec_mission, [](auto& row) { return List{row.object_key}; });
    list.Of("spec_dialogue", spec.spec_dialogue, [](auto& row) { return List{row.content_key, row.talker}; });
    // For the action start_dialogue the parameter is not a text key, so it must not be looked up
    // as one.
    list.Of("spec_trigger", spec.spec_trigger,
            [](auto& row) { return List{row.action == "start_dialogue" ? "" : row.action_param_1}; });
    list.Of("spec_quest", spec.spec_quest, [](auto& row) { return List{row.quest_type}; });
}

void ShopAndEventTexts(NeedList& list, const GameSpec& spec) {
    list.Of("spec_shop", spec.spec_shop, [](auto& row) {
        // Both conditions have to hold before a title is asked for. A time pack named "pack_a"
        // needs "pack_a" and "pack_a_Title".
        const bool isTimePack = row.product_type == "timePack" && row.key_name.starts_with("pack");
        return List{row.key_name, row.price_per_local_type, isTimePack ? row.key_name + "_Title" : ""};
    });
    list.Of("spec_vip", spec.spec_vip, [](auto& row) {
        // Keys that begin with attack_damage have a separate text for this table: "attack_damage"
        // asks for "vip_attack_damage_vip". An empty key passes through the second branch and
        // stays empty.
        const auto perk = [](const std::string& key) {
            return With("vip_", key.starts_with("attack_damage") ? key + "_vip" : key);
        };
        return List{perk(row.stat_1), perk(row.stat_2), perk(row.stat_3)};
    });
    list.Of("spec_biweekly_event_localize", spec.spec_biweekly_event_localize, [](auto& row) {
        return List{row.key_stone, row.key_firefly, row.key_fossil};
    });
    list.Of("spec_season_localizing", spec.spec_season_localizing, [](auto& row) { return List{row.call_localizing}; });
    list.Of("spec_season_event_pass_quest", spec.spec_season_event_pass_quest,
            [](auto& row) { return List{row.quest_type}; });
}

}  // namespace

// The four functions must keep the same signature, since the loop holds them as one pointer type.
// A new one has to be added to this list to take effect.
Needs Validator::TextsOfTables(const GameSpec& spec) {
    NeedList list;
    for (const auto add : {HeroTexts, CollectionTexts, ProgressTexts, ShopAndEventTexts}) add(list, spec);
    return list.needs;
}

// Kept apart from the texts because these names are to be found among other things than text keys.
// Lines without a focus ask for nothing.
Needs Validator::TargetsOfDialogues(const GameSpec& spec) {
    NeedList list;
    list.Of("spec_dialogue", spec.spec_dialogue, [](auto& row) { return List{row.focus_element_id}; });
    return list.needs;
}

// Lists the options whose names are built from a number, which a search of the code can only see
// in pieces.
Needs Validator::OptionsOfTables(const GameSpec& spec) {
    Needs needs;
    // Puts each number from `first` to `last`, both included, in place of the first #.
    // "RELICS_UPGRADE_#" with 1 and 4 gives four names. A key without # would make `replace`
    // throw. The pattern itself is noted as what asks.
    const auto series = [&](const std::string& key, int first, int last) {
        for (int n = first; n <= last; n++)
            needs.push_back({std::string(key).replace(key.find('#'), 1, to_string(n)), key});
    };
    // How many steps a package has is itself an option. If LEVEL_UP_PACKAGE_1_MAX_LEVEL is 5, the
    // levels 1 to 5 and the gems 1 to 5 are asked for. Without that option one step is still
    // expected.
    const auto steps = [&](const std::string& package, const char* threshold, const char* reward) {
        const auto* most = LastRow(spec.spec_option, &OptionSpecData::option_id, package + "_MAX_LEVEL");
        for (const char* key : {threshold, reward}) series(package + key, 1, most ? most->option_value : 1);
    };
    steps("LEVEL_UP_PACKAGE_1", "_LEVEL_#", "_GEM_#");
    steps("LEVEL_UP_PACKAGE_2", "_LEVEL_#", "_GEM_#");
    steps("CARD_POINT_PACKAGE_1", "_STAGE_#", "_REWARD_#");
    // This series starts at 0 and so has 31 options, while the ones below start at 1 or 16.
    series("GOLD_DUNGEON_REWARD_#", 0, 30);
    for (const char* key : {"DUNGEON_EQ_REWARD_CNT_#", "DUNGEON_EQ_GRADE_A_PER_#", "DUNGEON_EQ_GRADE_B_PER_#"})
        series(key, 1, 30);
    series("DUNGEON_EQ_REWARD_DICE_CNT_#", 16, 30);
    // Each row asks for just one number, its own level. Rows with the same level repeat a need,
    // which does no harm as `Unmet` reports a name once.
    for (const auto& row : spec.spec_title)
        for (const char* key : {"REF_HP_MASTER_STAGE_#", "REF_ATK_MASTER_STAGE_#"})
            series(key, row.dungeon_level, row.dungeon_level);
    for (const auto& row : spec.spec_cage) series("PET_MILAGE_POINT_GRADE_#", row.grade, row.grade);
    // The hundreds of a node's id choose the option, by whole division: the nodes 201 and 215 both
    // ask for MASTERY_UNLOCK_LV_2.
    for (const auto& row : spec.spec_mastery) series("MASTERY_UNLOCK_LV_#", row.id / 100, row.id / 100);
    series("GRADE_#_EQUIPMENT_MAX_LEVEL", 1, 6);
    series("RELICS_UPGRADE_#", 1, 4);
    return needs;
}
