/*
 * Looks up texts by key and binds widgets to them through a getter, which the table's manager can
 * call again.
 */
#include "data/Localize.h"

#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Widgets.h"
#include "events/model/SeasonSpecs.h"

LocalText ToLocalizedString(std::string_view key) {
    return LocalText(key.empty() ? "" : SpecDataManager::GetLocalizedText(key));
}

std::string ToLocalizedSeasonString(std::string_view key) {
    const auto* row = key.empty() ? nullptr : SpecDataManager::GetCurSeasonLocalizingSpecData(key);
    // Two steps: the season's row names another key, and that one is looked up in the text table.
    return row ? ToLocalizedString(row->call_localizing) : std::string(key);
}

void Localize(Text* widget, std::function<std::string()> getter) {
    if (!widget) return;
    widget->text = getter();
    SpecDataManager::ManageText(widget, std::move(getter));
}

void Localize(Text* widget, std::string key) {
    // The lambda owns its key, because it outlives this call.
    Localize(widget, [key = std::move(key)] { return ToLocalizedString(key); });
}
