/*
 * Picks one of a table row's three text keys by the theme in the player's biweekly record; a theme
 * other than Firefly or Fossil gets the Stone key.
 */
#include "events/model/BiweeklyThemeLocalizer.h"

#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/BiweeklyRecords.h"
#include "events/model/BiweeklySpecs.h"

std::string BiweeklyThemeLocalizer::GetThemeKey(std::string_view key_id) {
    const auto* row = SpecDataManager::GetBiweeklyEventLocalizeSpec(key_id);
    if (!row) return "";
    switch (PlayerDataManager::GetBiweeklyEventDataSet().curEventThemeType) {
        case eBiweeklyThemeType::Firefly:
            return row->key_firefly;
        case eBiweeklyThemeType::Fossil:
            return row->key_fossil;
        default:
            return row->key_stone;
    }
}
