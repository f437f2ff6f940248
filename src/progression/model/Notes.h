// The notices of the tables: announcements, some with a gift of gems.
#pragma once

#include <string>

struct NoteSpecData;

namespace Notes {

// In the player's language.
const std::string& GetTitle(const NoteSpecData& note);
const std::string& GetDesc(const NoteSpecData& note);

bool IsClaimed(const NoteSpecData& note);
void Claim(const NoteSpecData& note);  // marks it as read; its gift is paid once
void NoteViewCheck();                  // sets the red dot

}  // namespace Notes
