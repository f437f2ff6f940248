// Requests and answers of the mailbox and of coupons.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "net/protocol/AccountPackets.h"
#include "progression/model/PostRecord.h"

// "data/getUserPostBox" and "data/setUserPostBox"
struct UserPostBox {
    // Shared pointers let a post live on after the answer, which is gone once the callback
    // returns.
    std::vector<std::shared_ptr<ResPacketGetPostData>> userPostBox;
    FIELDS(userPostBox)
};
struct ResPacketGetPost : ResPacketBase {
    std::optional<UserPostBox> data;
    FIELDS_OF(ResPacketBase, data)
};
struct ReqPacketSetPost : ReqPacketBase {
    int32_t uid = 0;
    int32_t id = 0;  // the post claimed
    std::string token;
    FIELDS_OF(ReqPacketBase, uid, id, token)
};
// Adds nothing to the mailbox answer, but is a type of its own, so handlers for claiming and for
// listing cannot be mixed up.
struct ResPacketSetPost : ResPacketGetPost {};

// "user/coupon"
struct ReqPacketCoupon : ReqPacketBase {
    // Filled in by `Send`; with no token member, the uid alone names the account.
    int32_t uid = 0;
    std::string code;
    FIELDS_OF(ReqPacketBase, uid, code)
};
struct ResPacketDataCoupon {
    std::string item_type;
    int32_t item_idx = 0, item_count = 0;
    FIELDS(item_type, item_idx, item_count)
};
struct ResPacketCoupon : ResPacketBase {
    // Values of `code`, as kSuccess is.
    static constexpr int32_t kFirstRefusal = 60000, kLastRefusal = 60003;

    // A plain list, not an optional as in the other answers here: empty is its starting state, so
    // `code` has to tell whether the coupon was accepted.
    std::vector<ResPacketDataCoupon> data;
    FIELDS_OF(ResPacketBase, data)
};

// "user/couponChecker", asked with a ReqPacketUid: the coupon for the sister product
struct UserVeskCouponDataInfo {
    int32_t uid = 0;
    std::string code;
    int32_t vip = 0;
    std::string rewards, created;
    FIELDS(uid, code, vip, rewards, created)
};
struct UserVeskCouponData {
    // May be none inside present data, so check both levels before reading the code.
    std::optional<UserVeskCouponDataInfo> user_coupon_info;
    FIELDS(user_coupon_info)
};
struct ResPacketGetVeskCoupon : ResPacketBase {
    std::optional<UserVeskCouponData> data;
    FIELDS_OF(ResPacketBase, data)
};
