// What may come out of the things that are sold unopened: the gear draw, keys for monster cards, and cages. Each way to
// buy them shows it first.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/player/RewardData.h"

struct CageSpecData;
struct MonsterCardPack;
struct ShopSpecData;

struct Odds {
    struct Line {
        int32_t level = 0;  // the grade, or the number of stars
        double share = 0;   // of 1
    };

    RewardData source;     // a key, a cage, or random gear
    std::string name;      // a text's key, as is the next
    std::string lineName;  // "Grade {0} pet"
    std::vector<Line> grades, stars;

    static Odds OfGear();
    static Odds OfKeys(const MonsterCardPack& pack);
    static Odds OfCage(const CageSpecData& cage);
    static std::vector<Odds> Among(const std::vector<RewardData>& contents);  // for each kind of key and cage, once
    static std::vector<Odds> In(const ShopSpecData& product);                 // the same for its reward lines
};
