// The texts of a card set's three buffs.
#include "cards/model/CardSpecs.h"
#include "data/Localize.h"

std::vector<std::string> MonsterCardSetSpecData::Desc() const {
    return {DescribeWith("stat_" + star_1_stat_key + "_1", star_1_stat_value_1, star_1_stat_value_2),
            DescribeWith("stat_" + star_2_stat_key + "_2", star_2_stat_value_1 - star_1_stat_value_1,
                         star_2_stat_value_2 - star_1_stat_value_2),
            DescribeWith("stat_" + star_3_stat_key + "_3", star_3_stat_value_1 - star_2_stat_value_1,
                         star_3_stat_value_2 - star_2_stat_value_2)};
}
