// The code that all members of the record bring along. It is much, and seldom changes, so it has a file of its own.
#include "data/player/PlayerData.h"

KZ::PlayerData::PlayerData() = default;
KZ::PlayerData::PlayerData(const PlayerData&) = default;
KZ::PlayerData& KZ::PlayerData::operator=(const PlayerData&) = default;
KZ::PlayerData::~PlayerData() = default;

template const RecordType& RecordOf<KZ::PlayerData>();
