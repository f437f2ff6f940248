// The grand reward of a new board. The player chooses its kind, and an SS item of that kind is drawn.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "events/model/BiweeklyRecords.h"

ENUM(eBiweeklyEventGrandRewardType, SS_SWORD, SS_BOW, SS_DAGGER, SS_STAFF, SS_HAT, SS_SHIRTS, SS_SHOES, SS_NECKLESS,
     SS_RING, SS_PET_DESERT, SS_PET_MUSHROOM, SS_PET_FROST, SS_CARD_SWORD, SS_CARD_BOW, SS_CARD_DAGGER, SS_CARD_STAFF,
     SS_CARD_AREA_2, SS_CARD_AREA_3, SS_CARD_AREA_4, SS_CARD_AREA_5, SS_CARD_AREA_6, SS_CARD_AREA_7)

namespace GrandRewards {

using Kind = eBiweeklyEventGrandRewardType;
inline constexpr int32_t kGrade = 5;

// Which rows a kind draws from. Only the members of its own family are set.
struct Terms {
    eBiweeklyThemeType theme;  // that offers it: equipment in Stone, pets in Firefly, cards in Fossil
    int32_t eqType = 0, weaponClass = -1;
    int32_t region = 0;
    std::string_view synergy{};
};
Terms TermsOf(Kind kind);
std::vector<Kind> KindsOf(eBiweeklyThemeType theme);
std::vector<int32_t> CandidatesOf(Kind kind);  // ids of rows

struct Grand {
    std::string type;
    int32_t id = 0;
};
std::optional<Grand> Draw(Kind kind);  // none: the tables hold nothing of the kind

}  // namespace GrandRewards
