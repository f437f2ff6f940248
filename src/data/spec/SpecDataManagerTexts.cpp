// Texts in the player's language.
#include <map>

#include "core/UserConfiguration.h"
#include "data/spec/SpecLookups.h"
#include "engine/Template.h"
#include "engine/Widgets.h"

namespace {

using Row = LocalizedTextSpecData;

constexpr std::pair<int, std::string Row::*> kColumns[] = {
    {23, &Row::kr},  {15, &Row::de},   {34, &Row::es},   {28, &Row::pt}, {30, &Row::ru},
    {6, &Row::cn_s}, {40, &Row::cn_s}, {41, &Row::cn_t}, {22, &Row::jp}, {39, &Row::vn},
};

const std::string& TextIn(const Row& row, int language) {
    for (const auto& [number, column] : kColumns)
        if (number == language) return row.*column;
    return row.en;
}

struct ManagedText {
    Ref<Text> widget;
    std::function<std::string()> getter;
};
std::map<const Text*, ManagedText> managedTexts;

void ForgetDestroyedTexts() {
    std::erase_if(managedTexts, [](const auto& entry) { return !entry.second.widget; });
}

}  // namespace

std::string SpecDataManager::GetLocalizedText(std::string_view key) {
    const auto row = lookups.texts.find(key);
    if (row == lookups.texts.end()) return std::string(key);
    const std::string& text = TextIn(*row->second, UserConfiguration::CurrentLanguage());
    return text.empty() ? EnglishLocalize(key) : text;
}

std::string SpecDataManager::EnglishLocalize(std::string_view key) {
    const auto row = lookups.texts.find(key);
    return row == lookups.texts.end() || row->second->en.empty() ? std::string(key) : row->second->en;
}

void SpecDataManager::ManageText(Text* widget, std::function<std::string()> getter) {
    // Windows come and go all day: sweeping whenever the map has doubled keeps it small at a constant cost for each.
    static size_t sweepAt = 256;
    if (managedTexts.size() >= sweepAt) {
        ForgetDestroyedTexts();
        sweepAt = 2 * managedTexts.size() + 256;
    }
    managedTexts[widget] = {widget, std::move(getter)};
}

void SpecDataManager::UpdateManagedTexts() {
    LanguageChanged();
    ForgetDestroyedTexts();
    for (const auto& entry : std::map(managedTexts)) {  // a getter may register others
        const ManagedText& managed = entry.second;
        if (managed.widget && managed.getter)
            Faults::Guard("a text that follows the language", [&] { managed.widget->text = managed.getter(); });
    }
}
