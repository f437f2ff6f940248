/*
 * Shows the player's coupon code with the gems for his VIP level, and on request a table of all
 * levels' rewards. The code is not fetched here: VeskRewardData::TryGenerateCouponCode must have
 * stored it before the window opens, or the window closes again at once. Texts are filled at each
 * opening, while the table's cells are bound only when the info button is pressed.
 */
#include "shop/coupons/PopupVeskReward.h"

#include "core/PlayerName.h"
#include "core/ServiceSettings.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Resources.h"
#include "shop/model/ShopSpecs.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupVeskReward)
COMPONENT(PopupVeskRewardInfoCell)

void PopupVeskRewardInfoCell::Init(int32_t vipLevel, int32_t reward) {
    txtVipLevel->text = Format(ToLocalizedString("popup_vesk_reward_info_vip"), vipLevel);
    txtReward->text = Format(ToLocalizedString("popup_vesk_reward_info_gem"), reward);
}

void PopupVeskReward::Created() {
    buttonCopy->onClick += [this] { OnClickCopyCouponCode(); };
    buttonInfo->onClick += [this] { OpenRewardInfo(); };
    buttonStore->onClick += [] { Resources::OpenAddress(ServiceSettings::Get().sisterStorePage); };
}

void PopupVeskReward::OnOpened() {
    PopupModel::OnOpened();
    // The info panel starts hidden at every opening, even if it was left open the last time.
    goInfo->node->SetActive(false);
    VeskRewardData& offer = PlayerDataManager::GetPlayerData().veskRewardData;
    // The flag is raised once the server has delivered a code, so past this line there is one to
    // show.
    if (!offer.IsOpened() || !VeskRewardData::IsGeneratedCouponCode) return Close();
    const VeskRewardSpecData* row = SpecDataManager::GetVeskRewardSpecData(offer.vipLevel);
    // A level without a row in the specs shows 0 gems.
    txtSnapShotDesc->text =
        Format(ToLocalizedString("popup_vesk_reward_desc"), Utils::ShownName(PlayerDataManager::NickName),
               offer.vipLevel, row ? row->reward_gem : 0);
    txtCouponCode->text = offer.couponCode;
}

void PopupVeskReward::OnClickCopyCouponCode() {
    Resources::SetClipboard(PlayerDataManager::GetPlayerData().veskRewardData.couponCode);
    Announce::Alert("popup_vesk_alert_copy_complete");
}

void PopupVeskReward::OpenRewardInfo() {
    // Levels are probed from 1 to this one. Those without a row are skipped, so gaps leave no
    // empty cells, but a row above 20 needs this raised.
    constexpr int32_t kTopVipLevel = 20;
    std::vector<const VeskRewardSpecData*> rows;
    for (int32_t level = 1; level <= kTopVipLevel; level++)
        if (const auto* row = SpecDataManager::GetVeskRewardSpecData(level)) rows.push_back(row);
    BindCells(infoCell, rows, [](auto& cell, auto* row) { cell.Init(row->vip_level, row->reward_gem); });
    goInfo->Open();
}
