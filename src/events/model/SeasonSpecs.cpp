/*
 * Resolves table names at run time: a picture slot to its column, a tile's reward word to its enum
 * value.
 */
#include "events/model/SeasonSpecs.h"

#include <stdexcept>

const std::string& SeasonAutomationSpecData::Art(SeasonAutomationType slot) const {
    const Field* field = RecordOf<SeasonAutomationSpecData>().Find(NameOf(slot));
    if (!field) throw std::out_of_range("no such picture of a season event");
    // The cast needs each slot to name a std::string field.
    return *reinterpret_cast<const std::string*>(reinterpret_cast<const char*>(this) + field->offset);
}

eEventBoardRewardType SeasonEventBoardSpecData::RewardType() const {
    return ValueNamed<eEventBoardRewardType>(reward_type);
}
