// The mailbox's notices and the sister product's coupon.
#include "TestTables.h"
#include "Windows.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "progression/mail/ContentNote.h"
#include "shop/model/ShopRecords.h"
#include "ui/windows/PopupNoti.h"

namespace {

void OpenNotice() { Opened<PopupNoti>(PopupType::PopupNoti).content->Init(*SpecDataManager::GetNoteSpecDatas().at(0)); }

void ShowSisterCoupon() {
    TestTables::SetOption("VESK_REWARD_ON", 1);
    VeskRewardData::IsGeneratedCouponCode = true;
    PopupManager::Open(PopupType::VeskReward);
}

const Views views{{"PopupNoti", OpenNotice}, {"VeskReward", ShowSisterCoupon}};

}  // namespace
