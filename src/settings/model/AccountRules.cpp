/*
 * Keeps the rules for names and for what this device remembers of an account. Sign-in and sync
 * notes lie in the preferences. A sync leaves a first note before its request; a refusal removes
 * it, and otherwise the next start settles it. A completed sync has a second note, which is read
 * once and then removed.
 */
#include "settings/model/AccountRules.h"

#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "data/GameHost.h"
#include "data/LastSignIn.h"
#include "data/TextKeys.h"
#include "data/WordFilter.h"
#include "data/player/LocalRecord.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/DataEncryption.h"
#include "engine/base/Text.h"
#include "engine/io/Storage.h"
#include "net/protocol/NetworkManager.h"

// Counts UTF-16 units at the first byte of each letter and cuts in front of the letter that passes
// the limit. Eleven Latin letters and an emoji make 11 + 2 = 13 units, so the emoji is dropped
// whole and 11 bytes remain.
std::string_view AccountRules::CutNickname(std::string_view name) {
    constexpr int kLongest = 12;
    constexpr uint8_t kBeginsFourBytes = 0xf0;  // such a letter takes two units
    int units = 0;
    for (size_t i = 0; i < name.size(); i++) {
        if (BeginsLetter(name[i])) units += uint8_t(name[i]) >= kBeginsFourBytes ? 2 : 1;
        if (units > kLongest) return name.substr(0, i);
    }
    return name;
}

std::string_view AccountRules::NicknameRefusal(std::string_view name, const WordFilter& filter) {
    if (name.empty() || name == PlayerDataManager::NickName) return TextKey::kChooseAnotherName;
    if (CutNickname(name) != name) return TextKey::kNameTooLong;
    // The filter marks what it objects to with stars, so a single star is enough to refuse.
    return filter.Mask(name).find('*') == std::string::npos ? "" : TextKey::kChooseAnotherName;
}

static constexpr std::string_view kSyncRequested = "sync_requested", kSyncCompleted = "sync_completed";

// The note carries the account's number, so one left by another account on this device does not
// count.
static std::string OwnNote() { return Format("uid_{0}", PlayerDataManager::UID); }

static bool IsNoted(std::string_view key) {
    const std::string note = PlayerPrefEx::getString(key);
    return !note.empty() && DataEncryption::DecryptString(note) == OwnNote();
}

static void Note(std::string_view key) {
    PlayerPrefEx::setString(key, DataEncryption::EncryptString(OwnNote()));
    // Written out at once, so that the note is still there if the program ends before an answer
    // comes.
    Preferences().Flush();
}

bool AccountRules::IsGuest() { return LastSignIn::IsGuest(PlayerPrefEx::getString(LastSignIn::kPlatformKey)); }

void AccountRules::RememberSignIn(std::string_view platform, std::string_view id) {
    PlayerPrefEx::setString(LastSignIn::kPlatformKey, platform);
    PlayerPrefEx::setString(LastSignIn::kIdKey, id);
    Preferences().Flush();
    LocalRecord::SignedInWith(std::string(platform), std::string(id));
}

void AccountRules::LogOut() {
    PlayerPrefEx::setString(LastSignIn::kPlatformKey, LastSignIn::kLoggedOut);
    PlayerPrefEx::remove(LastSignIn::kIdKey);
}

static void ForgetRecord() {
    // Both stops come before the erasing, or a save in between could bring the record back.
    GameHost::stopSave = NetworkManager::IsStopNetwork = true;
    LocalRecord::EraseOwn();
    Preferences().DeleteAll();
}

void AccountRules::ForgetDeleted() {
    ForgetRecord();
    Preferences().Flush();
}

void AccountRules::ForgetSynced() {
    ForgetRecord();
    // Has to follow ForgetRecord, whose DeleteAll would take the note along. Note also flushes,
    // which stores the deletion too.
    Note(kSyncCompleted);
}

void AccountRules::NoteSyncRequest() { Note(kSyncRequested); }
void AccountRules::ForgetSyncRequest() { PlayerPrefEx::remove(kSyncRequested); }

// No save of this device could follow the request. So where the server's copy is the later one, the sync made it.
void AccountRules::SettleSyncRequest() {
    if (!IsNoted(kSyncRequested)) return;
    ForgetSyncRequest();
    if (PlayerDataManager::playerData == PlayerDataManager::serverPlayerData) Note(kSyncCompleted);
}

bool AccountRules::TakeNoteOfSync() {
    if (!IsNoted(kSyncCompleted)) return false;
    PlayerPrefEx::remove(kSyncCompleted);
    return true;
}
