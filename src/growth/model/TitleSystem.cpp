/*
 * Grants titles, which form one ladder per weapon class, ranked by dungeon level. A grant first
 * fills in the lower titles of the same ladder, then adds the title itself, refreshes the stats
 * and returns a callback that tells the player, so the caller picks the moment of the message.
 * Equipping and unequipping go to the player's title set, and the stats are refreshed only if the
 * set accepted the change.
 */
#include "growth/model/TitleSystem.h"

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/TitleRecords.h"
#include "growth/model/TitleStatSystem.h"

namespace {

TitleDataSet& Titles() { return PlayerDataManager::GetTitleDataSet(); }

Rows<TitleSpecData> Ladder(int weaponClass) {
    return AllRows(SpecDataManager::GetTitleSpecDataAll(), &TitleSpecData::weapon_class, weaponClass);
}

// The next title is looked up as id + 1, so the ids of a ladder must follow one another. If that
// id is missing or belongs to another weapon class, the ladder ends here and `next` stays null.
void AnnounceGain(const TitleSpecData& row) {
    TitleGain gain{std::make_shared<TitleData>(row.id), nullptr};
    const TitleSpecData* next = SpecDataManager::GetTitleSpecData(row.id + 1);
    if (next && next->weapon_class == row.weapon_class) gain.next = std::make_shared<TitleData>(next->id);
    const std::string dungeon = Format(ToLocalizedString("dungeon_master_dungeon_name"),
                                       ToLocalizedString(Format("weapon_{0}", row.weapon_class)));
    Announce::Reward({.type = eRewardPopupType::UserTitle,
                      .title = ToLocalizedString("popup_reward_usertitle_title"),
                      .subTitle = Format("{0}-{1}{2}", dungeon, row.dungeon_level, ToLocalizedString(TextKey::kFloor)),
                      .panel = {"growth/TitleGain", gain}});
}

}  // namespace

// An unknown id yields a callback that does nothing, so the result can be called without a check.
std::function<void()> TitleSystem::Grant(int id) {
    const TitleSpecData* row = SpecDataManager::GetTitleSpecData(id);
    if (!row) return [] {};
    CheckPreviousTitle(id);
    // Still the state from before the grant: CheckPreviousTitle adds only titles of a strictly
    // lower level.
    const bool isNew = !IsAcquiredTitle(id);
    if (isNew) Titles().AddTitle(id);
    TitleStatSystem::OnUpdateTitleStats();  // lower titles may have been added either way
    // `isNew` is captured because the title is held by the time this runs. `row` is a bare
    // pointer, so the spec table must outlive the callback.
    return [row, isNew] { isNew ? AnnounceGain(*row) : Announce::Alert("alert_already_acquired_title"); };
}

bool TitleSystem::TryAddTitle(int id) {
    // Read before Grant, which adds the title and would make this false. An unknown id gives false
    // too.
    const bool isNew = SpecDataManager::GetTitleSpecData(id) && !IsAcquiredTitle(id);
    Grant(id)();
    return isNew;
}

void TitleSystem::CheckPreviousTitle(int id) {
    const TitleSpecData* row = SpecDataManager::GetTitleSpecData(id);
    if (!row) return;
    // With nothing held, granting level 3 adds levels 1 and 2. Each goes through AddTitle and so
    // refreshes the stats and appends a save of its own.
    for (const TitleSpecData* other : Ladder(row->weapon_class))
        if (other->dungeon_level < row->dungeon_level && !IsAcquiredTitle(other->id)) Titles().AddTitle(other->id);
}

bool TitleSystem::IsAcquiredTitle(int id) { return Titles().IsExistId(id); }

bool TitleSystem::TryEquipTitle(const TitleData* title) {
    if (!title || !Titles().TryEquipTitle(*title)) return false;
    TitleStatSystem::OnEventUpdateTitleDatas();
    return true;
}

bool TitleSystem::TryUnequipTitle(const TitleData* title) {
    if (!title || !Titles().TryUnequipTitle(*title)) return false;
    TitleStatSystem::OnEventUpdateTitleDatas();
    return true;
}

std::shared_ptr<TitleData> TitleSystem::EquippedTitleData() { return Titles().GetEquippedTitleData(); }

bool TitleSystem::IsEquippedTitle(int id) {
    const auto shown = EquippedTitleData();
    return shown && shown->Id() == id;
}

std::vector<std::shared_ptr<TitleData>> TitleSystem::GetTitleDatasByWeaponClass(int weaponClass) {
    std::vector<std::shared_ptr<TitleData>> titles;
    for (const TitleSpecData* row : Ladder(weaponClass)) titles.push_back(std::make_shared<TitleData>(row->id));
    return titles;
}

// Does not look for duplicates; the callers here test IsAcquiredTitle first.
void TitleDataSet::AddTitle(int id) {
    _titleDatas.push_back(std::make_shared<TitleData>(id));
    TitleStatSystem::OnEventUpdateTitleDatas();
    PlayerDataManager::AppendSave();
}
