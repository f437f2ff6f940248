/*
 * Stores the JSON of seasons or events that were left, by number, and reads it back into the live
 * record; `Change` takes out the returning part before it keeps the leaving one.
 */
#include "data/player/KeptAside.h"

#include <utility>

#include "core/Lists.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/SaveJsonUtils.h"
#include "data/player/SavedLevels.h"
#include "engine/base/Faults.h"

RawJson KeptAside::Take(int32_t number) {
    const KeptPart* found = FindBy(parts, &KeptPart::number, number);
    if (!found) return {};
    RawJson record = found->record;
    std::erase_if(parts, [=](const KeptPart& part) { return part.number == number; });
    return record;
}

void KeptAside::Keep(KeptPart part) {
    constexpr size_t kMost = 4;
    // The oldest goes first. With 3, 4, 5, 6 kept, a change from 7 to 4 takes 4 out beforehand, so
    // nothing is dropped.
    if (parts.size() >= kMost) parts.erase(parts.begin());
    parts.push_back(std::move(part));
}

bool KeptAside::GoOn(const std::string& kept, const RecordType& type, void* record) {
    std::vector<std::string> skipped;
    const bool read = Faults::Guard("what was kept aside", [&] { SaveJsonUtils::Read(kept, type, record, &skipped); });
    SavedLevels::ClampAll(PlayerDataManager::GetPlayerData());
    return read;
}
