#include "data/player/LocalRecord.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "core/PlayerPrefEx.h"
#include "data/Announce.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Codecs.h"
#include "engine/base/Faults.h"
#include "engine/base/JsonValues.h"
#include "engine/io/Storage.h"

namespace {

using Player = PlayerDataManager;

constexpr std::string_view kRecordKey = "kza_player_data_local";
constexpr std::string_view kOwnerKey = "kza_player_data_owner";
constexpr std::string_view kTimestampKey = "SAVE_TIMESTAMP_KEY";
constexpr std::string_view kUnconfirmedKey = "kza_player_data_unconfirmed";

std::string accountsKey;  // of the present sign-in; empty before the first

std::string AsideKey(int32_t owner) { return "kza_player_data_aside" + std::to_string(owner); }
std::string DamagedKey(int number) { return "kza_player_data_damaged" + std::to_string(number); }

// What the choice of record leaves for the next write to do.
struct Handover {
    std::optional<StoredRecord> displaced;
    bool takenBack = false;  // the record in play is the one that was kept aside
} handover;

std::optional<double> warnedAt;  // by the device clock

// An idle game is seldom watched, and each minute without a save may be lost.
void WarnOfFullDisk() {
    constexpr double kSecondsBetween = 600;
    if (warnedAt && Clock::Device() - *warnedAt < kSecondsBetween) return;
    warnedAt = Clock::Device();
    Announce::Alert("local_save_failed", true, /*intervalTime=*/3);
}

// The accounts that the sign-in has had on this device, the latest last.
std::vector<int32_t> AccountsOfSignIn() {
    using Accounts = std::vector<int32_t>;
    return TryFromJson<Accounts>(EncryptedPreferences().Text(accountsKey)).value_or(Accounts());
}

// A server that has forgotten an account gives its sign-in a new one, without a save. The record goes along.
int32_t Owner() {
    const std::vector<int32_t> accounts = AccountsOfSignIn();
    return accounts.empty() || Player::ServerDataExist() ? Player::UID : accounts.back();
}

void StoreAccount(KeyStore& store) {
    std::vector<int32_t> accounts = AccountsOfSignIn();
    if (accountsKey.empty() || (!accounts.empty() && accounts.back() == Player::UID)) return;
    std::erase(accounts, Player::UID);
    accounts.push_back(Player::UID);
    store.Set(accountsKey, JsonOf(accounts));
}

void HandOver(KeyStore& store) {
    const auto [displaced, takenBack] = std::exchange(handover, {});
    if (takenBack) store.Delete(AsideKey(Player::UID));
    if (displaced) store.Set(AsideKey(displaced->owner), ToJson(*displaced));
}

}  // namespace

void LocalRecord::SignedInWith(const std::string& platform, const std::string& id) {
    accountsKey = "kza_player_accounts" + Codecs::Hex(Codecs::Sha256(platform + ' ' + id));
}

std::optional<StoredRecord> LocalRecord::LastPlayed() {
    const KeyStore& store = EncryptedPreferences();
    std::string text = store.Text(kRecordKey);
    if (text.empty()) return std::nullopt;
    // Earlier versions named the owner only in a plain preference, and the earliest not at all.
    const int32_t owner = store.Int(kOwnerKey, PlayerPrefEx::getInt("local_uid"));
    return StoredRecord{std::move(text), owner != 0 ? owner : Player::UID,
                        store.Double(kTimestampKey, ServerStamp::kNone), store.Int(kUnconfirmedKey) != 0};
}

bool LocalRecord::LastPlayedIsOwn() {
    const auto last = LastPlayed();
    return last && last->owner == Owner();
}

std::optional<StoredRecord> LocalRecord::Own() {
    if (LastPlayedIsOwn()) return LastPlayed();
    return TryFromJson<StoredRecord>(EncryptedPreferences().Text(AsideKey(Owner())));
}

// For a new account, the old one's record stays: a server that was only exchanged may return and know it again.
void LocalRecord::ContinueOwn() {
    const StoredRecord own = Own().value();
    const bool sameAccount = Owner() == Player::UID;
    if (sameAccount) ServerStamp::Begin(own.timeStamp, own.unconfirmed);
    else ServerStamp::Begin(ServerStamp::kNone, false);
    handover = sameAccount && LastPlayedIsOwn() ? Handover() : Handover{LastPlayed(), sameAccount};
}

void LocalRecord::StartAnother(double timeStamp) {
    ServerStamp::Begin(timeStamp, false);
    handover = {LastPlayed()};
}

static KeyStore& Enter(const std::string& text) {
    KeyStore& store = EncryptedPreferences();
    HandOver(store);
    store.Set(kRecordKey, text);
    store.Set(kOwnerKey, Player::UID);
    store.Set(kTimestampKey, ServerStamp::Seconds());
    store.Set(kUnconfirmedKey, int32_t(ServerStamp::IsUnconfirmed()));
    StoreAccount(store);
    return store;
}

bool LocalRecord::Write(const std::string& text) {
    if (Enter(text).Flush()) return true;
    WarnOfFullDisk();
    return false;
}

void LocalRecord::WriteLater(const std::string& text) { Enter(text).FlushLater(); }
bool LocalRecord::HasFailed() { return EncryptedPreferences().HasFailed(); }

void LocalRecord::WarnAgain() { warnedAt.reset(); }

void LocalRecord::KeepDamaged(const std::string& text, const std::string& reason) {
    KeyStore& store = EncryptedPreferences();
    int number = 1;
    while (store.Has(DamagedKey(number)) && store.Text(DamagedKey(number)) != text) number++;
    store.Set(DamagedKey(number), text);
    store.Flush();  // soon the server gets another record in the place of this one
    Faults::Log("a saved record is damaged (" + reason + "): kept as " + DamagedKey(number));
}

void LocalRecord::EraseOwn() {
    KeyStore& store = EncryptedPreferences();
    std::vector<int32_t> accounts = AccountsOfSignIn();
    accounts.push_back(Player::UID);
    if (const auto last = LastPlayed(); last && std::ranges::count(accounts, last->owner) > 0)
        for (const auto key : {kRecordKey, kOwnerKey, kTimestampKey, kUnconfirmedKey}) store.Delete(key);
    for (const int32_t account : accounts) store.Delete(AsideKey(account));
    store.Delete(accountsKey);
    store.Flush();
}
