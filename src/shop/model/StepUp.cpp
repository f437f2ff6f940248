/*
 * Judges a step by the bought level in the player's record: at level 2, PrepareToBuy lets only
 * step 3 through.
 */
#include "shop/model/StepUp.h"

#include "core/NumberText.h"
#include "data/Announce.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/RewardData.h"
#include "data/spec/SpecDataManager.h"

int32_t StepUp::ProductId(int32_t step) {
    constexpr int32_t kFirstProduct = 60;
    // Step 1 is product 60 and step 5 is product 64.
    return kFirstProduct + step - 1;
}

int32_t StepUp::Next() { return PlayerDataManager::GetGamePlayData().stepUpPackageLevel + 1; }

std::string StepUp::KindKey(const RewardData& reward) {
    const auto* row =
        reward.itemType == eItemType::Eq ? SpecDataManager::GetEquipmentGroupSpecData(reward.itemIdx) : nullptr;
    if (!row) return "";
    if (row->eq_type == int(eEquipType::Weapon)) return Format("weapon_{0}", row->eq_class);
    return Format("eq_type_{0}", row->eq_type + 1);  // these texts count the second weapon too
}

bool StepUp::PrepareToBuy(int32_t step, std::optional<int32_t> choice) {
    if (!CanPurchase(step)) {
        // A refused step lies either before the next one or beyond it, hence the two texts.
        Announce::Alert(IsAlreadyPurchased(step) ? "ui_alert_already_purchased"
                                                 : "ui_alert_need_to_purchase_previous_product_first");
        return false;
    }
    // Noted only after the check, so a refused step leaves the record as it was.
    if (choice) PlayerDataManager::GetGamePlayData().SetStepSelected(step, *choice);
    return true;
}
