#include "data/player/PlayerDataManager.h"

#include <stdexcept>

#include "core/PlayerPrefEx.h"
#include "core/UserConfiguration.h"
#include "data/BatterySaver.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/SaveJsonUtils.h"
#include "data/time/TimerController.h"
#include "engine/io/Storage.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "net/protocol/NetworkManager.h"

COMPONENT(PlayerDataManager)

namespace {

constexpr std::string_view kRecordKey = "kza_player_data_local";
constexpr std::string_view kOwnerKey = "kza_player_data_owner";
constexpr std::string_view kDamagedKey = "kza_player_data_damaged";  // and a number from 1
constexpr std::string_view kTimestampKey = "SAVE_TIMESTAMP_KEY";
constexpr int32_t kMostPending = 60;

bool DontSave() { return UserConfiguration::Instance() && UserConfiguration::Instance()->dontSave; }
bool Suspended() { return NetworkManager::IsStopNetwork || TimerController::paused; }

// The next save takes the text's place, and it may be the only copy of what could not be read.
void KeepDamaged(const std::string& text, const std::string& reason) {
    KeyStore& store = EncryptedPreferences();
    for (int number = 1;; number++) {
        const std::string key = std::string(kDamagedKey) + std::to_string(number);
        if (store.Has(key) && store.Text(key) != text) continue;
        store.Set(key, text);
        return Faults::Log("the local record is damaged (" + reason + "): kept as " + key);
    }
}

std::shared_ptr<KZ::PlayerData> ReadLocalRecord() {
    const std::string text = EncryptedPreferences().Text(kRecordKey);
    if (text.empty()) return nullptr;
    std::vector<std::string> problems;
    std::shared_ptr<KZ::PlayerData> record;
    try {
        record = SaveJsonUtils::DeserializeTolerantly<KZ::PlayerData>(text, problems);
    } catch (const std::exception& error) {
        problems = {error.what()};
    }
    if (!problems.empty()) KeepDamaged(text, problems.front());
    return record;
}

bool ServerCopyWins(const KZ::PlayerData& local, const KZ::PlayerData& server) {
    const double stored = PlayerDataManager::GetLastServerTimestamp();
    const double saved = PlayerDataManager::serverSaveTimestamp;
    if (stored >= 0 || saved > 0) return saved > stored;
    return local.gamePlayData.playtime <= server.gamePlayData.playtime ||
           local.profile.payCount < server.profile.payCount || local.level < server.level ||
           local.monsterKillCnt < server.monsterKillCnt;
}

// Earlier versions named the owner only in a plain preference, which a kill could leave behind.
bool LocalRecordIsOurs() {
    const int32_t owner = EncryptedPreferences().Int(kOwnerKey, PlayerPrefEx::getInt("local_uid"));
    return owner == 0 || owner == PlayerDataManager::UID;
}

}  // namespace

void PlayerDataManager::SetUID(int32_t uid) {
    UID = uid;
    OnUpdateUID();
}

bool PlayerDataManager::ServerDataExist() { return serverPlayerData && serverPlayerData->isValid; }
bool PlayerDataManager::LocalDataExist() { return !EncryptedPreferences().Text(kRecordKey).empty(); }

void PlayerDataManager::LoadForAccount() {
    if (LocalDataExist() && LocalRecordIsOurs()) return void(Load(eDataPath::BOTH));
    PlayerPrefEx::setInt("AUTO_BUTTON", 0);
    if (ServerDataExist()) Load(eDataPath::SERVER);
    else CreateNewPlayerData();
}

bool PlayerDataManager::Load(eDataPath path) {
    if (path == eDataPath::SERVER) {
        if (serverPlayerData) playerData = serverPlayerData;
        return serverPlayerData != nullptr;
    }
    const auto local = ReadLocalRecord();
    if (ServerDataExist() && (!local || ServerCopyWins(*local, *serverPlayerData))) playerData = serverPlayerData;
    else if (local) playerData = local;
    else CreateNewPlayerData();
    return true;
}

void PlayerDataManager::CreateNewPlayerData() {
    playerData = std::make_shared<KZ::PlayerData>();
    playerData->CreatePlayerData();
    SetPreset(1);

    EquipmentInventory& inventory = GetEquipmentInventory();
    const auto weapon = std::make_shared<EquipmentItem>(1, 1, 0);
    inventory.AddEquipmentWithoutEvent(weapon);
    inventory.TryEquipItem(weapon->uid, 0);
    inventory.SavePresets();

    SkillDataSet& skills = GetSkillDataSet();
    skills.GetSkill(1).level = 1;
    skills.InitializeDataSet();
    skills.InitializeRunes();

    for (int skill = 1; skill <= 16; skill++) PlayerPrefEx::setInt("AUTO_SKILL_TOGGLE" + std::to_string(skill), 1);
    for (int weaponClass = 1; weaponClass <= 4; weaponClass++)
        PlayerPrefEx::setInt("AUTO_SWAP_TOGGLE_" + std::to_string(weaponClass), 1);
    GetGamePlayData().Log(NameOf(ePlayLog::FIRST_LAUNCH));
}

void PlayerDataManager::Initialize() {
    InitializeLoadedPlayerData();
    Instance->AutoSave();
    SetClientData();
    Loop::onQuit.Add(Instance.Get(), [] {
        if (GameHost::Initialized) Save();
    });
}

void PlayerDataManager::SetClientData() {
    if (GetPlayerData().SetClientData >= 1) return;
    GetPlayerData().SetClientData = 1;
    GetVipInfo().CheckPointReset();
}

KZ::PlayerData& PlayerDataManager::GetPlayerData() {
    if (!playerData) throw std::logic_error("the player's record is not loaded");
    return *playerData;
}

void PlayerDataManager::Save() {
    if (DontSave()) return;
    saveCalled = false;
    if (Suspended() || GameHost::stopSave) return;
    KeyStore& store = EncryptedPreferences();
    store.Set(kRecordKey, SaveJsonUtils::SerializeObject(GetPlayerData()));
    store.Set(kOwnerKey, UID);
    saveCalled = !store.Flush();
    Preferences().Flush();
}

Routine PlayerDataManager::AutoSave() {
    co_await Until([] { return GameHost::Initialized; });
    while (!GameHost::stopSave) {
        co_await Until([] { return saveCalled; });
        Save();
        co_await RealSeconds(BatterySaver::safeMode ? 20 : 8);
    }
}

// The request is counted after the start, so a lone one is written at once and the next ones wait for company.
void PlayerDataManager::AppendSave() {
    if (!GameHost::Initialized || GameHost::stopSave || DontSave() || !Instance) return;
    if (!Instance->saveRoutine) Instance->saveRoutine = Instance->RequestSave();
    Instance->pending = std::min(Instance->pending + 1, kMostPending);
}

Routine PlayerDataManager::RequestSave() {
    while (pending > 0) {
        pending--;
        co_await NextStep;
    }
    Save();
}

Routine PlayerDataManager::CountPlayTime() {
    while (true) {
        if (!Suspended()) GetGamePlayData().playtime++;
        co_await RealSeconds(1);
    }
}

// It reaches the file with the next write of the record. Until then the server's copy is the newer one, and wins.
void PlayerDataManager::SetLastServerTimestamp(double seconds) { EncryptedPreferences().Set(kTimestampKey, seconds); }
double PlayerDataManager::GetLastServerTimestamp() { return EncryptedPreferences().Double(kTimestampKey, -1); }

bool PlayerDataManager::SyncCompleted() { return GetPlayerData().syncCompleted; }
bool PlayerDataManager::SyncRewarded() { return GetPlayerData().syncRewarded; }
void PlayerDataManager::SetToSyncCompleted() { GetPlayerData().syncCompleted = true; }

bool PlayerDataManager::ProcessRewardSync() {
    if (!SyncCompleted() || SyncRewarded()) return false;
    GetPlayerData().syncRewarded = true;
    return AddCurrency(CurrencyType::GEM, kSyncRewardGems);
}
