// The texts of a card set's three buffs.
#include <algorithm>
#include <cstdlib>

#include "cards/model/CardSpecs.h"
#include "data/Localize.h"

// The words say whether it rises or falls, so the number has no sign.
static std::string Describe(const std::string& key, int star, int value1, int value2) {
    return DescribeWith("stat_" + key + "_" + std::to_string(star), std::abs(value1), std::abs(value2));
}

std::vector<std::string> MonsterCardSetSpecData::Desc() const {
    return {Describe(star_1_stat_key, 1, star_1_stat_value_1, star_1_stat_value_2),
            Describe(star_2_stat_key, 2, star_2_stat_value_1 - star_1_stat_value_1,
                     star_2_stat_value_2 - star_1_stat_value_2),
            Describe(star_3_stat_key, 3, star_3_stat_value_1 - star_2_stat_value_1,
                     star_3_stat_value_2 - star_2_stat_value_2)};
}

// The first star's words fit any total.
std::string MonsterCardSetSpecData::Total(int level) const {
    const int values[][2] = {{star_1_stat_value_1, star_1_stat_value_2},
                             {star_2_stat_value_1, star_2_stat_value_2},
                             {star_3_stat_value_1, star_3_stat_value_2}};
    const auto& [value1, value2] = values[std::max(level, 1) - 1];
    return Describe(star_1_stat_key, 1, value1, value2);
}
