// What the settings do to the account and to this device's memory of it.
#pragma once

#include <string>
#include <string_view>

class WordFilter;

namespace AccountRules {

// ---- The nickname
std::string_view CutNickname(std::string_view name);  // its first 12 UTF-16 units; no letter is torn
std::string_view NicknameRefusal(std::string_view name,
                                 const WordFilter& filter);  // the alert's key; empty: the server may be asked

// ---- The sign-in
bool IsGuest();
void RememberSignIn(std::string_view platform, std::string_view id);
void LogOut();  // the next start asks again

// ---- The end of this record. It is neither written nor sent again, and the device forgets it and all preferences.
void ForgetDeleted();
void ForgetSynced();  // the next start takes the server's copy, and rewards the sync

// ---- The data sync, whose answer may be lost after the server has made the copy
void NoteSyncRequest();
void ForgetSyncRequest();  // it was refused
void SettleSyncRequest();  // at the start: whether the record in play is that copy
bool TakeNoteOfSync();     // true once after each sync of this account

}  // namespace AccountRules
