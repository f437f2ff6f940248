// The chances of what is drawn by its grade: gear, the cards of a key and the pets of a cage.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct CageSpecData;
struct MonsterCardPack;

struct Odds {
    struct Line {
        int32_t level = 0;  // the grade, or the number of stars
        std::string share;  // "70.0 %"
    };

    std::string lineName;  // the key of a text: "Grade {0} pet"
    std::vector<Line> grades, stars;

    static Odds OfGear();
    static Odds OfKeys(const MonsterCardPack& pack);
    static Odds OfCage(const CageSpecData& cage);
};
