/*
 * Chooses between the server's copy and the record on this device, makes the chosen one
 * `playerData` and starts the work on it. `TakeServerCopy` leaves the server's record and stamp in
 * shared state; `LoadForAccount` then weighs them against the local record through `Load`, which
 * makes a new record if neither can be used. `LocalRecord` is told of each choice, so that the
 * next write can put a displaced record aside. `Initialize` needs a record in play.
 */
#include "data/player/PlayerDataManager.h"

#include <stdexcept>

#include "core/PlayerPrefEx.h"
#include "data/AutoPlay.h"
#include "data/GameHost.h"
#include "data/player/LocalRecord.h"
#include "data/player/PlayerData.h"
#include "data/player/SaveJsonUtils.h"
#include "data/spec/WeaponClass.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"

COMPONENT(PlayerDataManager)

namespace {

struct Copy {
    std::shared_ptr<KZ::PlayerData> record;  // empty: there is none, or nothing of it can be read
    bool whole = false;                      // no member had to be skipped
};

Copy ReadCopy(const std::string& text) {
    if (text.empty()) return {};
    Copy copy;
    std::vector<std::string> problems;
    try {
        copy.record = SaveJsonUtils::DeserializeTolerantly<KZ::PlayerData>(text, problems);
    } catch (const std::exception& error) {
        problems = {error.what()};
    }
    copy.whole = copy.record && problems.empty();
    // A copy with skipped members is still used, but its full text is kept too.
    if (!problems.empty()) LocalRecord::KeepDamaged(text, problems.front());
    return copy;
}

bool serverCopyIsWhole = true;

// Only records from before `obscuredlevel` have a `level`.
bool HasMorePlay(const KZ::PlayerData& server, const KZ::PlayerData& local) {
    // One higher counter is enough; if none is higher, this speaks for the local record.
    return local.gamePlayData.playtime < server.gamePlayData.playtime ||
           local.profile.payCount < server.profile.payCount || local.level < server.level ||
           local.monsterKillCnt < server.monsterKillCnt;
}

// After a save without an answer, a later stamp on the server says nothing: it may be that very save's. The local
// record may then hold what came within the same second of play, as a purchase does when the game returns from the
// store.
bool ServerCopyWins(const StoredRecord& own, const Copy& local) {
    // Also when there is no local record at all. The caller has made sure that the server's
    // exists.
    if (!local.whole) return true;
    const KZ::PlayerData& server = *PlayerDataManager::serverPlayerData;
    const double stored = own.timeStamp, saved = PlayerDataManager::serverSaveTimestamp;
    // What another device has played since is worth more than the members that its copy lacks.
    if (!serverCopyIsWhole) return !own.unconfirmed && stored >= 0 && saved > stored;
    if (own.unconfirmed) return HasMorePlay(server, *local.record);
    // Saved 560 against stored 500 lets the server win; at 500 each the local record stays. A
    // local stamp below 0 loses to any server stamp above 0.
    if (stored >= 0 || saved > 0) return saved > stored;
    // Without stamps the play decides, and equal playtime goes to the server.
    return HasMorePlay(server, *local.record) || server.gamePlayData.playtime == local.record->gamePlayData.playtime;
}

}  // namespace

void PlayerDataManager::SetUID(int32_t uid) {
    UID = uid;
    OnUpdateUID();
}

bool PlayerDataManager::ServerDataExist() { return serverPlayerData && serverPlayerData->isValid; }
bool PlayerDataManager::LocalDataExist() { return LocalRecord::LastPlayed().has_value(); }

bool PlayerDataManager::TakeServerCopy(const std::string& text, double savedAt) {
    const Copy copy = ReadCopy(text);
    // Returns before the shared state changes. An own record on this device is enough to go on
    // without the server's.
    if (!copy.record && !LocalRecord::Own()) return false;
    if (copy.record && !copy.whole) copy.record->isValid = true;  // that member may be the unreadable one
    serverCopyIsWhole = copy.whole;
    SetServerPlayerData(copy.record);
    SetServerSaveTimestamp(savedAt);
    return true;
}

void PlayerDataManager::LoadForAccount() {
    // These switches are stored outside the record, so another player's would carry over.
    if (!LocalRecord::LastPlayedIsOwn())
        for (const char* key : {"AUTO_BUTTON", "AutoButtonClicked"}) PlayerPrefEx::setInt(key, 0);
    Load(eDataPath::BOTH);
}

bool PlayerDataManager::Load(eDataPath path) {
    if (path == eDataPath::SERVER) {
        if (!serverPlayerData) return false;
        // Both pointers now share one record: play also changes what `serverPlayerData` shows.
        playerData = serverPlayerData;
        LocalRecord::StartAnother(serverSaveTimestamp);
        return true;
    }
    // Without an own record the text is empty, `ReadCopy` finds nothing, and the server's copy or
    // a new record follows.
    const StoredRecord own = LocalRecord::Own().value_or(StoredRecord());
    const Copy local = ReadCopy(own.text);
    if (ServerDataExist() && ServerCopyWins(own, local)) return Load(eDataPath::SERVER);
    if (local.record) {
        playerData = local.record;
        LocalRecord::ContinueOwn();
    } else {
        CreateNewPlayerData();
    }
    return true;
}

void PlayerDataManager::CreateNewPlayerData() {
    LocalRecord::StartAnother(ServerStamp::kNone);
    // Has to be in place first: the calls below reach the record through `playerData`.
    playerData = std::make_shared<KZ::PlayerData>();
    playerData->CreatePlayerData();
    SetPreset(1);
    EquipCurrentPreset();

    SkillDataSet& skills = GetSkillDataSet();
    skills.GetSkill(1).level = 1;
    skills.InitializeDataSet();
    skills.InitializeRunes();

    // Preferences are not part of the record, so those of an earlier player would stay in force
    // without this.
    for (int skill = 1; skill <= 16; skill++) PlayerPrefEx::setInt(AutoPlay::SkillKey(skill), 1);
    for (int weaponClass = 1; weaponClass <= kWeaponClasses; weaponClass++)
        PlayerPrefEx::setInt(AutoPlay::SwapKey(weaponClass), 1);
    GetGamePlayData().Log(NameOf(ePlayLog::FIRST_LAUNCH));
}

void PlayerDataManager::Initialize() {
    InitializeLoadedPlayerData();
    Instance->CheckGrowUpPackage();
    Instance->AutoSave();
    SetClientData();
    Loop::onQuit.Add(Instance.Get(), [] {
        // Quitting before the game is initialized writes nothing.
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

void PlayerDataManager::SetLastServerTimestamp(double seconds) { ServerStamp::Advance(seconds); }
double PlayerDataManager::GetLastServerTimestamp() { return ServerStamp::Seconds(); }

bool PlayerDataManager::SyncCompleted() { return GetPlayerData().syncCompleted; }
bool PlayerDataManager::SyncRewarded() { return GetPlayerData().syncRewarded; }
void PlayerDataManager::SetToSyncCompleted() { GetPlayerData().syncCompleted = true; }

bool PlayerDataManager::ProcessRewardSync() {
    if (!SyncCompleted() || SyncRewarded()) return false;
    // Marked before the gems are added, so a second call pays nothing.
    GetPlayerData().syncRewarded = true;
    return AddCurrency(CurrencyType::GEM, kSyncRewardGems);
}
