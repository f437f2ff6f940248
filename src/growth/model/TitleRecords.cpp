/*
 * A title stores only its number; its name, bonus and text are looked up in its table row on each
 * call, and come out empty or 0 when there is no row. The set sums the bonuses of all its titles,
 * while showing or hiding one changes nothing but the stored number.
 */
#include "growth/model/TitleRecords.h"

#include <charconv>

#include "core/Lists.h"
#include "core/NumberText.h"
#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"

const TitleSpecData* TitleData::SpecData() const { return SpecDataManager::GetTitleSpecData(_id); }

std::string TitleData::Name() const { return SpecData() ? ToLocalizedString(SpecData()->key) : ""; }

// The table holds the bonus as text: "12.5" gives 12.5, and text that does not start with a number
// leaves the 0.
float TitleData::BonusValue() const {
    float value = 0;
    if (const TitleSpecData* row = SpecData())
        std::from_chars(row->stat_value_1.data(), row->stat_value_1.data() + row->stat_value_1.size(), value);
    return value;
}

Stat TitleData::TitleStat() const {
    Stat stat;
    const TitleSpecData* row = SpecData();
    if (row && !row->stat_key_1.empty()) stat.AddValueByKey(row->stat_key_1, BonusValue());
    return stat;
}

std::vector<std::string> TitleData::StatDescriptions() const {
    const TitleSpecData* row = SpecData();
    // The list still has one entry, an empty one, so a reader may take the first without a test.
    if (!row || row->stat_key_1.empty()) return {""};
    const std::string& key = row->stat_key_1;
    std::string value = TitleStat().GetStatValueToString(key, true);
    // A bonus that is no plain stat leaves no usable text in the Stat, so its number is taken from
    // the row itself.
    if (value.empty() || value == "0") {
        // Bonuses per proficiency level are stored as fractions: 0.02 is shown as 2. Others are
        // shown as they stand.
        const bool isFraction = key.starts_with("attack_damage_per_by_") && key.ends_with("_level");
        value = NumberText(BonusValue() * (isFraction ? 100.f : 1.f));
    }
    return {Format(ToLocalizedString("stat_" + key), value)};
}

std::shared_ptr<TitleData> TitleDataSet::GetEquippedTitleData() const {
    return _equippedItemId == 0 ? nullptr : Find(_equippedItemId);
}

bool TitleDataSet::TryEquipTitle(const TitleData& title) {
    // Only an owned title can be shown; a refusal leaves the present one in place.
    if (!IsExistId(title._id)) return false;
    _equippedItemId = title._id;
    return true;
}

bool TitleDataSet::TryUnequipTitle(const TitleData& title) {
    if (!IsExistId(title._id)) return false;
    _equippedItemId = 0;
    return true;
}

Stat TitleDataSet::GetStats() const {
    Stat sum;
    for (const auto& title : _titleDatas) sum += title->TitleStat();
    return sum;
}

std::shared_ptr<TitleData> TitleDataSet::Find(int id) const { return FindBy(_titleDatas, &TitleData::_id, id); }
