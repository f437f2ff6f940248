// The mailbox's posts of every kind and its notices, and the sister product's coupon.
#include "TestTables.h"
#include "Windows.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "progression/mail/ContentNote.h"
#include "shop/model/ShopRecords.h"
#include "ui/windows/PopupNoti.h"

namespace {

// Fills the mailbox, a notice and the coupon window with data of their own, so that their views do
// not depend on what the record holds. Each function prepares its data before it opens the window,
// except the notice, which is filled once open.
void OpenNotice() { Opened<PopupNoti>(PopupType::PopupNoti).content->Init(*SpecDataManager::GetNoteSpecDatas().at(0)); }

void ShowEveryKindOfPost() {
    // Word, count and item: {"equipment", 4, 7} becomes a post of the word "equipment" with count
    // 4 and item 7.
    const std::tuple<const char*, int32_t, int32_t> kinds[] = {
        {"package", 0, 1}, {"equipment", 4, 7}, {"monsterCard", 0, 10}, {"seasonPass", 0, 0}, {"cage", 2, 2001}};
    for (const auto& [word, count, item] : kinds)
        PlayerDataManager::GetPlayerData().AddLocalPost(word, count, "mail_coupon_reward", item);
    PopupManager::Open(PopupType::PopupInbox);
}

// The option and the generated code are both set before the window opens, as it may read them on
// opening.
void ShowSisterCoupon() {
    TestTables::SetOption("VESK_REWARD_ON", 1);
    VeskRewardData::IsGeneratedCouponCode = true;
    PopupManager::Open(PopupType::VeskReward);
}

const Views views{
    {"PopupInbox_Kinds", ShowEveryKindOfPost},
    {"PopupNoti", OpenNotice},
    {"PopupRanking_Info", [] { Script::Run("open PopupRanking\nrun 1\ntap buttonInfo"); }, View::kNewRecord},
    {"VeskReward", ShowSisterCoupon},
    {"VeskReward_Table", [] { ShowSisterCoupon(), Script::Run("run 1\ntap buttonInfo"); }, View::kNewRecord},
};

}  // namespace
