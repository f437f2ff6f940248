// Texts in the player's language.
#include <map>

#include "core/UserConfiguration.h"
#include "data/spec/SpecLookups.h"
#include "engine/canvas/Widgets.h"
#include "engine/io/Storage.h"
#include "engine/scene/Template.h"

namespace {

using namespace Languages;
using Row = LocalizedTextSpecData;

// Both kChinese and kChineseSimplified read cn_s. English needs no entry, as TextIn falls back to
// it for any number not listed.
constexpr std::pair<int, std::string Row::*> kColumns[] = {
    {kKorean, &Row::kr},
    {kGerman, &Row::de},
    {kSpanish, &Row::es},
    {kPortuguese, &Row::pt},
    {kRussian, &Row::ru},
    {kChinese, &Row::cn_s},
    {kChineseSimplified, &Row::cn_s},
    {kChineseTraditional, &Row::cn_t},
    {kJapanese, &Row::jp},
    {kVietnamese, &Row::vn},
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
// The address serves only as a key, so registering a widget again replaces its getter. The Ref in
// the entry tells whether the widget still exists.
std::map<const Text*, ManagedText> managedTexts;

void ForgetDestroyedTexts() {
    std::erase_if(managedTexts, [](const auto& entry) { return !entry.second.widget; });
}

}  // namespace

const std::vector<LocalizedTextSpecData>& SpecDataManager::TitleTexts() {
    // Read once, at the first call, and kept apart from the table document, so these texts are
    // there even when lookups.texts is empty.
    static const auto rows = ReadTable<Row>(Files::ReadAsset("resources/title_texts.csv"));
    return rows;
}

std::string SpecDataManager::GetLocalizedText(std::string_view key) {
    return GetLocalizedText(key, UserConfiguration::CurrentLanguage());
}

std::string SpecDataManager::GetLocalizedText(std::string_view key, int language) {
    const auto found = lookups.texts.find(key);
    // The document comes first and the title texts fill in for keys it lacks.
    const Row* row = found == lookups.texts.end() ? FirstRow(TitleTexts(), &Row::key, key) : found->second;
    if (!row) return std::string(key);
    // An empty cell counts as not translated: a German text left blank gives the English one, and
    // if that is blank too, the key itself, so a gap shows up on screen as its key.
    if (const std::string& text = TextIn(*row, language); !text.empty()) return text;
    return row->en.empty() ? std::string(key) : row->en;
}

void SpecDataManager::ManageText(Text* widget, std::function<std::string()> getter) {
    // Windows come and go all day: sweeping whenever the map has doubled keeps it small at a constant cost for each.
    static size_t sweepAt = 256;
    if (managedTexts.size() >= sweepAt) {
        ForgetDestroyedTexts();
        // With 300 entries left, the next sweep comes at 856.
        sweepAt = 2 * managedTexts.size() + 256;
    }
    managedTexts[widget] = {widget, std::move(getter)};
}

void SpecDataManager::UpdateManagedTexts() {
    LanguageChanged();
    // Swept before the map is copied, so that entries of destroyed widgets are not copied too.
    ForgetDestroyedTexts();
    for (const auto& entry : std::map(managedTexts)) {  // a getter may register others
        const ManagedText& managed = entry.second;
        if (managed.widget && managed.getter)
            Faults::Guard("a text that follows the language", [&] { managed.widget->text = managed.getter(); });
    }
}
