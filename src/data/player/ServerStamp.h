// What the device knows of the server's copy of the record in play. It reaches the file only beside that record.
#pragma once

#include <cstdint>
#include <optional>

namespace ServerStamp {

inline constexpr double kNone = -1;

void Begin(double seconds, bool unconfirmed);  // for a record that was just chosen or made
double Seconds();                              // the server's time of the last save that it confirmed
void Advance(double seconds);                  // never back: answers may overtake each other

// Every save that is sent is also ended, with the server's time when an answer confirmed it.
int64_t SaveSent();
void SaveEnded(int64_t save, std::optional<double> confirmedAt);

bool IsSaveOwed();     // a save went unconfirmed, and none that was sent since has been confirmed
bool IsUnconfirmed();  // owed or under way: the server may hold a later stamp that is still this device's own

}  // namespace ServerStamp
