// The texts of a card set's three buffs.
#include <cstdlib>

#include "cards/model/CardSpecs.h"
#include "data/Localize.h"

// Each star's text names what that star adds. The words say whether it rises or falls, so the number has no sign.
std::vector<std::string> MonsterCardSetSpecData::Desc() const {
    const auto adds = [](const std::string& key, int star, int value1, int value2) {
        return DescribeWith("stat_" + key + "_" + std::to_string(star), std::abs(value1), std::abs(value2));
    };
    return {
        adds(star_1_stat_key, 1, star_1_stat_value_1, star_1_stat_value_2),
        adds(star_2_stat_key, 2, star_2_stat_value_1 - star_1_stat_value_1, star_2_stat_value_2 - star_1_stat_value_2),
        adds(star_3_stat_key, 3, star_3_stat_value_1 - star_2_stat_value_1, star_3_stat_value_2 - star_2_stat_value_2)};
}
