#include "data/player/LocalRecord.h"

#include <utility>

#include "core/PlayerPrefEx.h"
#include "data/Announce.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Faults.h"
#include "engine/base/JsonValues.h"
#include "engine/io/Storage.h"

namespace {

using Player = PlayerDataManager;

constexpr std::string_view kRecordKey = "kza_player_data_local";
constexpr std::string_view kOwnerKey = "kza_player_data_owner";
constexpr std::string_view kTimestampKey = "SAVE_TIMESTAMP_KEY";
constexpr std::string_view kUnconfirmedKey = "kza_player_data_unconfirmed";

std::string AsideKey(int32_t owner) { return "kza_player_data_aside" + std::to_string(owner); }
std::string DamagedKey(int number) { return "kza_player_data_damaged" + std::to_string(number); }

// What the choice of record leaves for the next write to do.
struct Handover {
    std::optional<StoredRecord> displaced;
    bool takenBack = false;  // the record in play is the one that was kept aside
} handover;

bool failureAnnounced = false;

void HandOver(KeyStore& store) {
    const auto [displaced, takenBack] = std::exchange(handover, {});
    if (takenBack) store.Delete(AsideKey(Player::UID));
    if (displaced) store.Set(AsideKey(displaced->owner), ToJson(*displaced));
}

}  // namespace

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
    return last && last->owner == Player::UID;
}

std::optional<StoredRecord> LocalRecord::Own() {
    if (LastPlayedIsOwn()) return LastPlayed();
    return TryFromJson<StoredRecord>(EncryptedPreferences().Text(AsideKey(Player::UID)));
}

void LocalRecord::ContinueOwn() {
    const StoredRecord own = Own().value();
    ServerStamp::Begin(own.timeStamp, own.unconfirmed);
    handover = LastPlayedIsOwn() ? Handover() : Handover{LastPlayed(), true};
}

void LocalRecord::StartAnother(double timeStamp) {
    ServerStamp::Begin(timeStamp, false);
    handover = {LastPlayed()};
}

bool LocalRecord::Write(const std::string& text) {
    KeyStore& store = EncryptedPreferences();
    HandOver(store);
    store.Set(kRecordKey, text);
    store.Set(kOwnerKey, Player::UID);
    store.Set(kTimestampKey, ServerStamp::Seconds());
    store.Set(kUnconfirmedKey, int32_t(ServerStamp::IsUnconfirmed()));
    if (store.Flush()) return true;
    if (!std::exchange(failureAnnounced, true)) Announce::Alert("local_save_failed", true, /*intervalTime=*/3);
    return false;
}

void LocalRecord::KeepDamaged(const std::string& text, const std::string& reason) {
    KeyStore& store = EncryptedPreferences();
    int number = 1;
    while (store.Has(DamagedKey(number)) && store.Text(DamagedKey(number)) != text) number++;
    store.Set(DamagedKey(number), text);
    Faults::Log("the local record is damaged (" + reason + "): kept as " + DamagedKey(number));
}

void LocalRecord::EraseOwn() {
    KeyStore& store = EncryptedPreferences();
    if (LastPlayedIsOwn())
        for (const auto key : {kRecordKey, kOwnerKey, kTimestampKey, kUnconfirmedKey}) store.Delete(key);
    store.Delete(AsideKey(Player::UID));
    store.Flush();
}
