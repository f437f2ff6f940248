// What gems are spent on: first the cheap things that last, then a list of wishes, over and over.
#include "Chores.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/Purification.h"
#include "shop/model/EquipmentDraws.h"
#include "shop/model/ShopCounter.h"
#include "shop/model/ShopSpecs.h"

namespace {

using Player = PlayerDataManager;

constexpr uint64_t kKeptGems = 100;          // for a rune slot, or to take the scrolls out of a piece
constexpr uint64_t kGemsOfABeginner = 6000;  // until so many are spent, it does not save up for the large draw

constexpr std::string_view kWishes[] = {"eqDraw3",        "scrollPack", "eqDraw3",    "cage3",
                                        "relicStonePack", "eqDraw3",    "scrollPack", "cardPointPack"};

bool IsOfUse(std::string_view wish, const Habits& habits) {
    if (wish == "cage3") return Player::GetOption().petOpened;
    if (wish == "cardPointPack") return Player::GetOption().monsterCardOpened;
    if (wish == "relicStonePack") return habits.relics;
    return habits.draws || !wish.starts_with("eqDraw");
}

bool Buy(std::string_view pid) {
    const ShopSpecData& product = *SpecDataManager::GetShoptSpecData(pid);
    const uint64_t gems = Chores::Balance(CurrencyType::GEM);
    if (gems < uint64_t(product.GetPriceValue()) + kKeptGems) return false;
    ShopCounter::BuyForGems(product);
    return Chores::Balance(CurrencyType::GEM) < gems;
}

bool WantsSecondCageSlot() {
    constexpr size_t kQueue = 4;
    return Purification::IsLocked(Purification::kSlots) && Purification::HeldCages().size() >= kQueue;
}

}  // namespace

void Chores::SpendGems(const Habits& habits) {
    static size_t fulfilled = 0;
    if (!Player::GetOption().shopOpened) return;
    if (habits.draws && Player::GetGamePlayData().accumulativeUsedGem < kGemsOfABeginner) {
        Buy("eqDraw2");
    } else if (WantsSecondCageSlot()) {
        if (Balance(CurrencyType::GEM) >= Purification::SlotPrice()) Purification::BuySlot();
    } else if (const auto wish = kWishes[fulfilled % std::size(kWishes)]; !IsOfUse(wish, habits) || Buy(wish)) {
        fulfilled++;
    }
}
