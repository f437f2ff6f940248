/*
 * Sends typed codes to the server and turns its verdicts into notices. Redeem passes the answer to
 * OnHandleResponseCoupon, which on success also has the posts updated, since the reward arrives
 * there. Apart from that, TryGenerateCouponCode fetches the code that PopupVeskReward shows.
 */
#include "shop/model/Coupons.h"

#include "data/Announce.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/SingleRequest.h"
#include "progression/model/PostHandler.h"
#include "rules/Online.h"

namespace {

// Shared by all coupon entries, so a second code waits for the first one's answer whichever window
// sent it.
SingleRequest requested;

void PostCheck() {
    if (PlayerDataManager::GetOption().shopOpened) PostHandler::PostViewCheck();
}

bool OnHandleResponseCoupon(int32_t code) {
    if (code == ResPacketBase::kSuccess) {
        Announce::Alert("ui_successed_consume_coupon_" + std::to_string(code));
        PostHandler::UpdatePosts(PostCheck);
        return true;
    }
    // Codes outside the refusal range say nothing about the coupon. False keeps `judged` from
    // running, so CouponUI leaves the typed text in place.
    if (code < ResPacketCoupon::kFirstRefusal || code > ResPacketCoupon::kLastRefusal) return false;
    Announce::Alert("ui_failed_consume_coupon_" + std::to_string(code));
    return true;
}

}  // namespace

bool Coupons::IsOffered() { return SpecDataManager::GetOptionValue("COUPON_UI_VISIBLE_ANDROID") == 1; }

// `judged` is called without a test for emptiness, so it must hold a function.
void Coupons::Redeem(const std::string& code, std::function<void()> judged) {
    if (requested.Busy() || !Utils::NetWorkCheck(true)) return;
    const auto answered = [judged](const ResPacketCoupon* res) {
        if (!res) Announce::Alert("coupon_no_answer");
        else if (OnHandleResponseCoupon(res->code)) judged();
    };
    NetRequestCoupon::Request(requested.Begin<ResPacketCoupon>(answered), code);
}

void VeskRewardData::TryGenerateCouponCode() {
    NetRequestGetVeskCoupon::Request([](const ResPacketGetVeskCoupon* res) {
        // An incomplete answer leaves the old code and the flag as they were.
        if (!res || !res->data || !res->data->user_coupon_info) return;
        PlayerDataManager::GetPlayerData().veskRewardData.couponCode = res->data->user_coupon_info->code;
        IsGeneratedCouponCode = true;
    });
}
