// What SpecDataManager derives from the table document. All of it points into the document, and goes with it.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"

struct SpecDataManager::Lookups {
    // Built by `Initialize`.
    std::unordered_map<std::string_view, int32_t> options;
    std::unordered_map<std::string_view, const LocalizedTextSpecData*> texts;
    RowGroups<EquipmentSpecData> equipmentByGroup;
    RowGroups<MonsterCardSpecData> cardsByGrade;
    std::unordered_map<std::string, const MonsterCardSpecData*> cardsByKey;
    RowGroups<CageProbabilitySpecData> cageOdds;
    Rows<ShopSpecData> gemSpecialPackages;

    // Filled at their first use.
    std::unordered_map<int32_t, const EquipmentSpecData*> equipmentById;
    Rows<SeasonPassSpecData> seasonPass, stagePass;
    Rows<MonsterCardOptionSpecData> synergies;

    static std::string CardKey(int32_t type, int32_t grade, int32_t star) {
        return std::to_string(type) + "_" + std::to_string(grade) + "_" + std::to_string(star);
    }
};
