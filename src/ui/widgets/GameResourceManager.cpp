/*
 * Turns ids, grades and names into sprites, colours and puppet names. Sprite lookups end in
 * GetSprite, which tests that the name exists and otherwise answers an empty Sprite, so a caller
 * can check the result or try a fallback. The state kept here is the list of boss puppets, whose
 * order of adding decides their ids, and the word filter.
 */
#include "ui/widgets/GameResourceManager.h"

#include "core/NumberText.h"
#include "data/WordFilter.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Theme.h"
#include "engine/scene/Resources.h"
#include "engine/world/PuppetData.h"
#include "events/model/SeasonSpecs.h"
#include "growth/model/GrowthSpecs.h"

Sprite GameResourceManager::GetSprite(std::string_view name) { return Sprites::Exists(name) ? Sprite(name) : Sprite(); }

Sprite GameResourceManager::Numbered(std::string_view series, int number) {
    return GetSprite(std::string(series) + std::to_string(number));
}

// Only the argument is lowered, so this finds just those sprites whose registered names are in
// lower case.
Sprite GameResourceManager::GetAddressableSpriteByName(std::string_view name) { return GetSprite(ToLower(name)); }

Sprite GameResourceManager::GetCurrencyIcon(CurrencyType type) {
    return GetSprite("currency_" + ToLower(NameOf(type)));
}

Color GameResourceManager::GetGradeColor(int grade) {
    return Theme::FindColour("grade" + std::to_string(grade)).value_or(Color());
}

Sprite GameResourceManager::GetEquipmentIcon(int group, int grade) {
    constexpr int kGradeSS = 5;
    // Group 3 gives "eq_3" up to grade 4 and "eq_3_gold" from grade 5 on.
    return GetSprite(Format(grade >= kGradeSS ? "eq_{0}_gold" : "eq_{0}", group));
}

Sprite GameResourceManager::GetSkinIcon(int skinId) {
    const Sprite own = Numbered("skin_", skinId);
    return own ? own : GetSkinAddressableSprite(skinId);
}

Sprite GameResourceManager::GetSkinAddressableSprite(int skinId) {
    const SkinSpecData* row = SpecDataManager::GetSkinSpecData(skinId);
    return row ? GetSprite(row->key) : Sprite();
}

Sprite GameResourceManager::GetSeasonEventSprite(SeasonAutomationType type, const SeasonAutomationSpecData* row) {
    if (!row) row = SpecDataManager::GetCurSeasonAutomationSpecData();
    // The current season's row can be null as well, hence this second test.
    return row && !NameOf(type).empty() ? GetSeasonEventSprite(row->Art(type)) : Sprite();
}

Sprite GameResourceManager::GetDiceNumber(int number, const SeasonAutomationSpecData* row) {
    const auto face = FromName<SeasonAutomationType>("dice_" + std::to_string(number) + "_image");
    // A number without a matching enum name gets the blank die; a known face without a picture
    // still gives an empty sprite.
    return face ? GetSeasonEventSprite(*face, row) : GetSprite("dice_blank");
}

std::string GameResourceManager::GetSkeleton(std::string_view name) {
    // An exact match spares the walk over all names; otherwise the registered spelling is
    // returned, not the caller's.
    if (Puppets::Exists(name)) return std::string(name);
    for (const std::string& known : Puppets::Names())
        if (ToLower(known) == ToLower(name)) return known;
    return "";
}

static std::vector<std::string> bossSkeletons;

void GameResourceManager::AddBossSkeletonAsset(std::string puppet) { bossSkeletons.push_back(std::move(puppet)); }

std::string GameResourceManager::GetEqBossAsset(int monsterId) {
    // Id 1 reads entry 0; 0, negative ids and those past the end give "".
    return monsterId >= 1 && monsterId <= std::ssize(bossSkeletons) ? bossSkeletons[size_t(monsterId - 1)] : "";
}

const WordFilter& GameResourceManager::TextFilter() {
    static const WordFilter filter(Resources::Text("nameFilter").value_or(""));
    return filter;
}
