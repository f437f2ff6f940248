// The records on this device: the one that was played last, and for each account the latest that had to give way.
// None is overwritten by another line of play, and each follows its sign-in to a new account. See docs/saving.md.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "data/player/ServerStamp.h"
#include "engine/base/Fields.h"

struct StoredRecord {
    std::string text;
    int32_t owner = 0;
    double timeStamp = ServerStamp::kNone;
    bool unconfirmed = false;
    FIELDS(text, owner, timeStamp, unconfirmed)
};

namespace LocalRecord {

void SignedInWith(const std::string& platform, const std::string& id);  // or linked to the account

std::optional<StoredRecord> LastPlayed();  // of whichever account
bool LastPlayedIsOwn();                    // there is one, and it is the signed-in player's
std::optional<StoredRecord> Own();         // that one, or else the one that was kept aside for this player

// One of the two is called when a record is chosen. The file stays as it is until the next Write.
void ContinueOwn();
void StartAnother(double timeStamp);  // the server's copy or a new record

// The record, its owner, its stamp and whatever it displaces, in one write. False: the file is as it was.
bool Write(const std::string& text);
void WriteLater(const std::string& text);  // no frame waits for the disk
bool HasFailed();                          // the last of either that has ended
void WarnAgain();                          // at the next write that fails, however short ago the player was warned
// Also one of the server: it may be the only copy of what it holds.
void KeepDamaged(const std::string& text, const std::string& reason);
void EraseOwn();  // after a data sync or the account's deletion; other players' records stay

}  // namespace LocalRecord
