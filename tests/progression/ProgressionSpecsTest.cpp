#include <gtest/gtest.h>

#include "data/player/AnalyticsRecords.h"
#include "progression/model/ProgressionRecords.h"
#include "shop/model/ShopRecords.h"

TEST(ProgressionSpecsTest, ANoticeIsCompleteWithEveryText) {
    NoteSpecData row;
    EachField(row, [](std::string_view, auto& value) {
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, std::string>) value = "x";
    });
    EXPECT_TRUE(row.IsValid());
    row.vn_desc.clear();
    EXPECT_FALSE(row.IsValid());
}
