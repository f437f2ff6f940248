#include "dungeons/model/MasterTrial.h"

#include <algorithm>

#include "analytics/NewAppEvent.h"
#include "cards/model/CardSpecs.h"
#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "data/Announce.h"
#include "data/GameSession.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Tween.h"
#include "equipment/model/Wearing.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/TitleSystem.h"
#include "pets/model/PetTeam.h"
#include "progression/model/TutorialProgress.h"
#include "rules/Bonus.h"
#include "rules/HeroStatSystem.h"

namespace {

using Player = PlayerDataManager;

int ClearedLevel(eWeaponClass weapon) {
    return Player::GetMasterDungeonDataSet().GetDungeonDataByWeaponClass(int(weapon)).clearedLevel;
}

void SwitchPresets(int equipment, int pets, int cards) {
    Player::UnequipCurrentMonsterCardPreset();
    Player::GetEquipmentInventory().EmptySlots();
    Player::SetPreset(equipment);
    Player::SetPetPreset(pets);
    Player::SetMonsterCardPreset(cards);
    Player::EquipCurrentPreset();
    Player::EquipCurrentPetPreset();
    Player::EquipCurrentMonsterCardPreset();
    HeroStatSystem::Instance->UpdateCachedValue(true);
    Pets::RefreshField();
}

}  // namespace

int MasterTrial::UnlockStage() { return SpecDataManager::GetOptionValue("UNLOCK_DUNGEON_MASTER_STAGE"); }
bool MasterTrial::IsUnlocked() { return int64_t(Player::GetGamePlayData().maxReachedStage) >= UnlockStage(); }

int MasterTrial::NextLevel(eWeaponClass weapon) {
    return std::clamp<int>(ClearedLevel(weapon), 0, MasterDungeonData::kLevels - 1) + 1;
}

bool MasterTrial::IsAllclear(eWeaponClass weapon) { return ClearedLevel(weapon) >= MasterDungeonData::kLevels; }

bool MasterTrial::IsPrsetReady(eWeaponClass weapon) {
    const Preset* preset = Player::GetPreset(Equipment::DungeonPresetOf(weapon));
    return preset && preset->equippedItemUIDs[0] != 0;
}

int MasterTrial::GetPlayerMeanSkillLevel(eWeaponClass weapon) {
    const auto skills = Player::GetActiveSkillList(weapon);
    int sum = 0;
    for (const Skill* skill : skills) sum += skill->level;
    return skills.empty() ? 0 : sum / int(skills.size());
}

bool MasterTrial::Choose(eWeaponClass weapon) {
    if (IsAllclear(weapon) || !IsPrsetReady(weapon)) {
        Announce::Alert(IsAllclear(weapon) ? "dungeon_master_allclear_text" : "dungeon_master_alert_set_preset");
        return false;
    }
    const TitleSpecData* title = SpecDataManager::GetTitleSpecDataByWeaponAndLevel(int(weapon), NextLevel(weapon));
    if (!title) return false;
    GameSession::_masterPrevHeroForce = HeroStatSystem::Instance->GetHeroForce();
    GameSession::_masterDungeonLevel = title->dungeon_level;
    GameSession::_sellectedMasterDungeonTitleSpec = title;
    return true;
}

eWeaponClass MasterTrial::Weapon() {
    const TitleSpecData* title = GameSession::_sellectedMasterDungeonTitleSpec;
    return title ? eWeaponClass(title->weapon_class) : eWeaponClass::None;
}

int MasterTrial::Phase() {
    const int level = GameSession::_masterDungeonLevel;
    return level < 3 ? 1 : level <= 8 ? 2 : 3;
}

int MasterTrial::OptionOfPhase(std::string_view key) {
    return SpecDataManager::GetOptionValue(std::string(key) + "_LEVEL_" + NumberText(Phase()));
}

float MasterTrial::TimerStart() {
    using enum eMonsterCardSetBuff;
    return Bonus::CardSet(Weapon() <= eWeaponClass::Bow ? master_1_2_timer_up : master_3_4_timer_up).value;
}

void MasterTrial::ReportClear() {
    const auto weapon = Equipment::WornAt(eEquipType::Weapon, 0);
    const auto& cards = *Player::GetCurrentMonsterCardPreset();
    const auto& pets = Player::GetCurrentPetPreset()->equippedPetUIDs;
    NewAppEvent::MasterialStageClear(Weapon(), GameSession::_masterDungeonLevel, weapon ? weapon->id : 0,
                                     std::vector<int64_t>(cards.begin(), cards.end()),
                                     std::vector<int64_t>(pets.begin(), pets.end()),
                                     HeroStatSystem::Instance->GetHeroForce(), GameSession::_masterPrevHeroForce);
}

std::function<void()> MasterTrial::PayTitle(const TitleSpecData& title) {
    const bool first =
        Player::GetTitleDataSet().TitleDatas().empty() && !Player::CheckDialogueHistory(Dialogue::kFirstTitle);
    Player::GetMasterDungeonDataSet().DungeonClearLevelUp(title.weapon_class);
    return [first, tellOfTitle = TitleSystem::Grant(title.id)] {
        if (first) After(3.5, [] { GameEventManager::SendEvent(GameEventManager::TriggerEvent::FirstGetTitle); });
        tellOfTitle();
    };
}

void MasterTrial::PutOnPresets() {
    GamePlayData& play = Player::GetGamePlayData();
    play.lastEquippedEquipmentPresetId = Player::GetSelectedPresetId();
    play.lastEquippedPetPresetId = Player::GetSelectedPetPresetId();
    play.lastEquippedMonsterCardPresetId = Player::GetSelectedMonsterCardPresetId();
    const int preset = Equipment::DungeonPresetOf(Weapon());
    Player::CopyPresetArmors(play.lastEquippedEquipmentPresetId, preset);
    SwitchPresets(preset, preset, preset);
}

void MasterTrial::RestorePresets() {
    const GamePlayData& play = Player::GetGamePlayData();
    SwitchPresets(play.lastEquippedEquipmentPresetId, play.lastEquippedPetPresetId,
                  play.lastEquippedMonsterCardPresetId);
    Player::EmptyDungeonArmors();
}
