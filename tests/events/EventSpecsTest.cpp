/*
 * Checks that the season event's spec rows hand out the right column for each picture slot and the
 * right tile kind for each name, so that a renamed entry is noticed.
 */
#include <gtest/gtest.h>

#include "events/model/BiweeklyRecords.h"
#include "events/model/BiweeklySpecs.h"
#include "events/model/SeasonSpecs.h"

TEST(EventSpecsTest, EachPictureSlotHasItsColumn) {
    SeasonAutomationSpecData row;
    // Each text column holds its own name, so reading a slot shows which column it was taken from.
    EachField(row, [](std::string_view name, auto& value) {
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, std::string>) value = name;
    });
    for (const auto& slot : NamesOf(SeasonAutomationType{}).entries)
        EXPECT_EQ(row.Art(SeasonAutomationType(slot.value)), slot.name);
    EXPECT_EQ(int(SeasonAutomationType::event_reserve_box), 52);
}

TEST(EventSpecsTest, BoardTilesByName) {
    SeasonEventBoardSpecData row;
    row.reward_type = "DICE_TRANSCENDENCE";
    EXPECT_EQ(row.RewardType(), eEventBoardRewardType::DICE_TRANSCENDENCE);
    row.reward_type = "dice";
    EXPECT_THROW(row.RewardType(), std::invalid_argument);
}
