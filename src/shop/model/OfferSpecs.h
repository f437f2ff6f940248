// The kinds of special offers. Apart from the products' rows, which a quarter of the game includes.
#pragma once

#include "engine/base/Enum.h"

ENUM(SpecialPackageType, None, Vip4, Vip12, SeasonPass, Equipment1, Equipment2, Pet1, Pet2, Gem1, Vip11, Vip6, Gem2,
     Gem3, Gem4, Gem5, Gem6, Gem7, Vip8, Vip10, Vip12New, Vip13, Vip14, GoogleOnlyEq, GoogleOnlyPet, NoAd, StarterPack1,
     StarterPack2, StarterPack3, StarterPack4, StarterPack5, GoogleSummerPromotion)
