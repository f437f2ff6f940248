/*
 * Draws gear at random, hands out the tutorial's prepared draw and fills the fixed kits. EqBuy
 * picks between the lesson and a paid draw; both grant their pieces through GrantAll and show what
 * it returns. One table of thresholds, read by Threshold, serves both the odds in EqDrawChance and
 * the roll in DrawEq, so the two can't drift apart. DrawEq and EqPackageContents only build
 * pieces, and granting is left to their callers.
 */
#include "shop/model/EquipmentDraws.h"

#include <algorithm>

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/EquipmentSpecs.h"
#include "progression/model/TutorialProgress.h"
#include "progression/model/TutorialSwitch.h"
#include "rules/GameConfiguration.h"
#include "rules/Price.h"
#include "rules/Rewards.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/ShopSpecs.h"

namespace {

RewardData Piece(int32_t series, int32_t grade) { return {eItemType::Eq, -1, series, grade}; }

// The highest roll that gives this grade or a better one.
int32_t Threshold(int32_t grade) {
    // These two ends close the table: nothing is better than the best grade, and every roll gives
    // at least grade 1.
    if (grade > Utils::kBestDrawGrade) return 0;
    if (grade <= 1) return Utils::kDrawRoll;
    const int32_t own = SpecDataManager::GetOptionValue(Format("SHOP_EQ_PER_GRADE_{0}", grade));
    // The clamp keeps a grade's threshold from falling below that of the next better one, so no
    // chance is negative. With 10 for grade 5, a 5 for grade 4 is raised to 10 and grade 4 is
    // never drawn.
    return std::clamp(own, Threshold(grade + 1), Utils::kDrawRoll);
}

std::vector<RewardData> LessonDraw(const ShopSpecData& spec) {
    constexpr int32_t kPreparedPieces = 5;
    std::vector<RewardData> pieces;
    // At most five pieces, and fewer if an option names an id that has no spec row.
    for (int32_t n = 1; n <= std::min(spec.reward, kPreparedPieces); n++) {
        const int32_t id = SpecDataManager::GetOptionValue(Format("FIRST_EQ_DRAW_TARGET_ID_{0}", n));
        if (const auto* row = SpecDataManager::GetEquipmentSpecData(id))
            pieces.push_back(Piece(row->group, row->grade));
    }
    // Marks the free draw as used, after which IsLessonDrawLeft is false.
    PlayerDataManager::AddDialogueHistory(TutorialProgress::kShopStep);
    return Utils::GrantAll(std::move(pieces), spec.key);
}

std::vector<RewardData> RandomDraw(const ShopSpecData& spec) {
    std::vector<RewardData> pieces;
    // A piece is granted only once all are drawn. Unlike the lesson, this draw also earns mileage,
    // one for each piece.
    for (int32_t n = 0; n < spec.reward; n++) pieces.push_back(Utils::DrawEq());
    pieces = Utils::GrantAll(std::move(pieces), spec.key);
    PlayerDataManager::AddEquipmentMilage(spec.reward);
    return pieces;
}

void Show(std::vector<RewardData> pieces, RewardExtra buttons = {}) {
    Announce::Reward({.type = eRewardPopupType::Dungeon,
                      .title = ToLocalizedString(TextKey::kNewGear),
                      .rewards = std::move(pieces),
                      .buttons = std::move(buttons)});
}

}  // namespace

// With thresholds of 60 for grade 4 and 10 for grade 5, grade 4 has 50 rolls in 1000.
int32_t Utils::EqDrawChance(int32_t grade) { return Threshold(grade) - Threshold(grade + 1); }

RewardData Utils::DrawEq() {
    const int32_t series = Random::Within(1, GameConfiguration::EQUIPMNET_SERIES);
    const int32_t roll = Random::Within(1, kDrawRoll);
    // Goes down from the best grade until the roll fits: with those thresholds 42 is over 10 but
    // not over 60, so grade 4. It ends at grade 1 at the latest, whose threshold is the highest
    // roll.
    int32_t grade = kBestDrawGrade;
    while (roll > Threshold(grade)) grade--;
    return Piece(series, grade);
}

bool Utils::IsEqDraw(const ShopSpecData& spec) {
    return spec.key_name == "eqDraw1" || spec.key_name == "eqDraw2" || spec.key_name == "eqDraw3";
}

bool Utils::IsLessonDrawLeft() {
    return !TutorialSwitch::IsOff() && !PlayerDataManager::CheckDialogueHistory(TutorialProgress::kShopStep);
}

void Utils::EqBuy(const ShopSpecData& spec) {
    // Stands before the bag and price checks, so the lesson costs no gems.
    if (spec.key_name == "eqDraw1" && IsLessonDrawLeft()) return Show(LessonDraw(spec));
    if (!PlayerDataManager::GetEquipmentInventory().IsCapacityEnough(spec.reward))
        return Announce::Alert(TextKey::kBagIsFull);
    const Price price{CurrencyType::GEM, uint64_t(spec.GetPriceValue()), "popup_shop", "buy_equipment",
                      TextKey::kCannotAfford};
    // The draw is handed to Pay to follow the payment. When Pay returns false, listeners of
    // OnGemsShortForDraw are told.
    if (!Pay(price, [&] { Show(RandomDraw(spec), {"shop/DrawAgain"}); })) OnGemsShortForDraw();
}

void Utils::RewardEq(const ShopSpecData& spec) { Show(RandomDraw(spec)); }

std::vector<RewardData> Utils::EqPackageContents(const ShopSpecData& spec) {
    constexpr int32_t kGrade = 3;
    std::vector<RewardData> pieces;
    // The full kit is four weapons and the five armour pieces below, nine in all; the armour kit
    // is those five alone. Other keys give an empty list.
    if (spec.key_name == "eqGradeA_All")
        for (const int32_t weapon : {1, 4, 7, 10}) pieces.push_back(Piece(weapon, kGrade));
    else if (spec.key_name != "eqGradeA_Armor") return {};
    for (const int32_t armor : {13, 16, 19, 22, 25}) pieces.push_back(Piece(armor, kGrade));
    return pieces;
}

void Utils::EqPackageBuy(const ShopSpecData& spec) {
    ShowPurchase(spec, TextKey::kNewGear, GrantAll(EqPackageContents(spec), spec.key), eRewardPopupType::Dungeon);
}
