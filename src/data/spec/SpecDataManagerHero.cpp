// Rows of what the hero wears and learns.
#include <algorithm>

#include "data/spec/SpecLookups.h"

// Serves the rows of equipment, skins, skills, runes, relics, masteries, titles and clovers, as
// single pointers that may be null or as lists that may be empty. Skins, skills, runes and relics
// are fetched by id as a position in the table, so their rows must stay in id order; the other ids
// are compared with a column. Equipment also goes through lookups, by id in a map filled on demand
// and by group in lists prepared beforehand. The skin list for the season builds on the event
// lookups and so depends on the current time.
const std::vector<EquipmentSpecData>& SpecDataManager::GetEquipmentSpecDatas() { return Spec().spec_equipment; }

const EquipmentSpecData* SpecDataManager::GetEquipmentSpecData(int32_t id) {
    // Only rows that were found are remembered, so an unknown id searches the whole table at each
    // call.
    if (const auto known = lookups.equipmentById.find(id); known != lookups.equipmentById.end()) return known->second;
    const auto* row = FirstRow(Spec().spec_equipment, &EquipmentSpecData::id, id);
    if (row) lookups.equipmentById[id] = row;
    return row;
}

const EquipmentSpecData* SpecDataManager::GetEquipmentSpecData(int32_t group, int32_t grade) {
    return FirstRow(Spec().spec_equipment, &EquipmentSpecData::group, group, &EquipmentSpecData::grade, grade);
}

// Gives the first row of the group in table order, whatever its grade.
const EquipmentSpecData* SpecDataManager::GetEquipmentGroupSpecData(int32_t group) {
    return FirstRow(Spec().spec_equipment, &EquipmentSpecData::group, group);
}

// Refers to a list kept in lookups, so nothing is searched or built here, but the reference must
// not outlive the lookups.
const Rows<EquipmentSpecData>& SpecDataManager::GetEquipmentGroup(int32_t group) {
    return lookups.equipmentByGroup[group];
}

Rows<EquipmentSpecData> SpecDataManager::GetEquipmentSpecDatas(int32_t eq_type, int32_t grade, int32_t weaponClass) {
    return AllRows(Spec().spec_equipment, [=](const EquipmentSpecData& row) {
        // A weaponClass of -1 accepts every class; type and grade have to match in any case.
        return row.eq_type == eq_type && row.grade == grade && (weaponClass == -1 || row.eq_class == weaponClass);
    });
}

const std::vector<EquipmentBuffSpecData>& SpecDataManager::GetEquipmentBuffSpecDatas() {
    return Spec().spec_buff_equipment;
}

const TranscendenceSpecData* SpecDataManager::GetTranscendenceSpecData(int32_t id) {
    return FirstRow(Spec().spec_transcendence, &TranscendenceSpecData::id, id);
}

Rows<TranscendenceSpecData> SpecDataManager::GetTranscendenceSpecDataListForKey(std::string_view key) {
    return AllRows(Spec().spec_transcendence, &TranscendenceSpecData::stat_key, key);
}

const TranscendenceRateSpecData* SpecDataManager::GetTranscendenceRateSpecData(int32_t star) {
    return FirstRow(Spec().spec_transcendence_grade_rate, &TranscendenceRateSpecData::star, star);
}

const SmithySpecData* SpecDataManager::GetSmithySpecData(int32_t id) {
    return FirstRow(Spec().spec_smithy, &SmithySpecData::id, id);
}

const std::vector<SkinSpecData>& SpecDataManager::GetAllSkins() { return Spec().spec_skin; }

const SkinSpecData* SpecDataManager::GetSkinSpecData(int32_t id) { return RowAt(Spec().spec_skin, id); }

const SkinSpecData* SpecDataManager::GetSkinSpecData(int32_t setId, int32_t setCnt) {
    // The second argument is compared with the type column; no rows are counted.
    return FirstRow(Spec().spec_skin, &SkinSpecData::set_id, setId, &SkinSpecData::type, setCnt);
}

Rows<SkinSpecData> SpecDataManager::GetSkinSetSpecDatas(int32_t setId) {
    return AllRows(Spec().spec_skin, &SkinSpecData::set_id, setId);
}

Rows<SkinSpecData> SpecDataManager::GetSkinSpecDatas(int32_t weaponType, int32_t type, int32_t grade) {
    return AllRows(Spec().spec_skin, &SkinSpecData::weapon_type, weaponType, &SkinSpecData::type, type,
                   &SkinSpecData::grad, grade);
}

Rows<SkinSpecData> SpecDataManager::GetSkinSpecDatas(int32_t weaponType, int32_t type) {
    return AllRows(Spec().spec_skin, &SkinSpecData::weapon_type, weaponType, &SkinSpecData::type, type);
}

Rows<SkinSpecData> SpecDataManager::GetSkinSpecDatas(int32_t grade) {
    return AllRows(Spec().spec_skin, &SkinSpecData::grad, grade);
}

// Starts from all skins of the weapon and type, then takes out those tied to an event that has not
// begun. Skins that no event offers stay in the list.
Rows<SkinSpecData> SpecDataManager::GetSkinSpecDatasWithSeasonEvent(int32_t weaponType, int32_t type) {
    auto skins = GetSkinSpecDatas(weaponType, type);
    // Fetched once for the whole loop, since building it parses the start date of each event.
    const auto started = GetBeforeSeasonEventSpecDataList();
    // One offer from an event that has not begun is enough to drop a skin, even if an earlier
    // event offered it too. An offer whose event has no row counts as not begun.
    for (const auto* offer : GetSeasonEventExchangeSpecDatas("skin", -1))
        if (std::ranges::find(started, offer->event_id, &SeasonEventSpecData::id) == started.end())
            std::erase_if(skins, [&](const SkinSpecData* skin) { return skin->id == offer->reward_id; });
    return skins;
}

bool SpecDataManager::HaveSkinSet(const SkinSpecData& skin) {
    // Set id 0 means that the skin has no set for a third stat, so the set list is not fetched.
    if (skin.stat_3_set_id == 0) return false;
    return std::ranges::any_of(skin.GetSetSpecList(), [](const SkinSpecData* row) {
        // Both an empty key and "0" stand for no stat; a single row of the set with a real key is
        // enough.
        return !row->stat_key_3.empty() && row->stat_key_3 != "0";
    });
}

const std::vector<SkillSpecData>& SpecDataManager::GetSkillSpecDatas() { return Spec().spec_skill; }

const SkillSpecData* SpecDataManager::GetSkillSpecData(int32_t id) { return RowAt(Spec().spec_skill, id); }

const RuneSpecData* SpecDataManager::GetRuneSpecdata(int32_t id) { return RowAt(Spec().spec_rune, id); }

Rows<RuneSpecData> SpecDataManager::GetRuneSpecdatas(int32_t skillId) {
    return AllRows(Spec().spec_rune, &RuneSpecData::skill_id, skillId);
}

const std::vector<RelicsSpecData>& SpecDataManager::GetRelicsArray() { return Spec().spec_relics; }

const RelicsSpecData* SpecDataManager::GetRelicSpecData(int32_t id) { return RowAt(Spec().spec_relics, id); }

int32_t SpecDataManager::GetRelicsSpecGradeAllCnt(int32_t grade) {
    // Counts the grade and all below it. For relics of grades 1, 1, 2 and 3, grade 2 gives 3 here
    // and 1 in GetRelicsSpecCnt.
    return int32_t(std::ranges::count_if(Spec().spec_relics, [=](const auto& row) { return row.grade <= grade; }));
}

int32_t SpecDataManager::GetRelicsSpecCnt(int32_t grade) {
    return int32_t(std::ranges::count(Spec().spec_relics, grade, &RelicsSpecData::grade));
}

const std::vector<MarsterySpecData>& SpecDataManager::GetMasteryArray() { return Spec().spec_mastery; }

const MarsterySpecData* SpecDataManager::GetMarsterySpecData(int32_t id) {
    return FirstRow(Spec().spec_mastery, &MarsterySpecData::id, id);
}

const std::vector<TitleSpecData>& SpecDataManager::GetTitleSpecDataAll() { return Spec().spec_title; }

const TitleSpecData* SpecDataManager::GetTitleSpecData(int32_t id) {
    return FirstRow(Spec().spec_title, &TitleSpecData::id, id);
}

const TitleSpecData* SpecDataManager::GetTitleSpecDataByWeaponAndLevel(int32_t weaponClass, int32_t level) {
    return FirstRow(Spec().spec_title, &TitleSpecData::weapon_class, weaponClass, &TitleSpecData::dungeon_level, level);
}

// Finds the next threshold still ahead. Callers count slots from 0 and the table from 1, hence the
// + 1. This relies on the rows of a slot being sorted by need_exp. With thresholds 0, 100 and 300,
// an exp of 100 gives the row of 300; at 300 or more the result is null.
const CloverSpecData* SpecDataManager::GetCloverNeedExp(int32_t slot, int32_t myExp) {
    return FirstRow(Spec().spec_clover, [=](const auto& row) { return row.slot == slot + 1 && row.need_exp > myExp; });
}

const CloverSpecData* SpecDataManager::GetExpToCloverSpecData(int32_t slot, int32_t myExp) {
    // The counterpart of GetCloverNeedExp: the last threshold already reached. With 0, 100 and
    // 300, an exp of 100 gives the row of 100, because an exact match counts as reached.
    return LastRow(Spec().spec_clover, [=](const auto& row) { return row.slot == slot + 1 && row.need_exp <= myExp; });
}

const CloverSpecData* SpecDataManager::GetCloverSpecData(int32_t slot, int32_t level) {
    // Only the slot is shifted by one; the level is compared as it stands.
    return FirstRow(Spec().spec_clover, &CloverSpecData::slot, slot + 1, &CloverSpecData::lv, level);
}
