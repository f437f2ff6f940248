// What the shop saves: purchases, special offers, the stage pass and the coupon for the sister product.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/DateText.h"
#include "engine/base/Fields.h"

struct IAPHistoryData {
    std::string time, pid, orderId;
    FIELDS(time, pid, orderId)
};

struct IAPHistory {
    std::vector<IAPHistoryData> _listHistory;  // oldest first
    FIELDS(_listHistory)

    void AddHistory(const std::string& time, const std::string& pid, const std::string& customOrderId);
    bool Holds(const std::string& orderId) const;  // never an empty one
};

struct SpecialPackageHistory {       // a special offer that was started
    std::string _id;                 // the product
    std::string invokedDateTimeStr;  // its start
    int32_t elapsedTime = 0;
    bool interacted = false;  // bought
    int32_t showCount = 0;    // how often it was brought back
    bool untold = false;      // its window is still to open by itself
    FIELDS(_id, invokedDateTimeStr, elapsedTime, interacted, showCount, untold)

    int32_t Available = 0;  // seconds it runs; from the product's row after each load

    SpecialPackageHistory() = default;
    SpecialPackageHistory(const std::string& id, DateTime invokedDateTime, int32_t available)
        : _id(id), invokedDateTimeStr(invokedDateTime.Text()), Available(available) {}
    void Init(int32_t available) { Available = available; }
    DateTime InvokedDateTime() const;
    bool IsExpired() const;  // its time is up, or it was bought
};

struct StagePassCellData {
    int32_t _stepIdx = 0;  // counted from 1
    int32_t _isFreeRewarded = 0;
    int32_t _isPaidRewarded = 0;
    FIELDS(_stepIdx, _isFreeRewarded, _isPaidRewarded)
};

// A reward ladder keyed to the best stage. Claiming the last free reward starts a limited offer of the paid track.
class StagePassDataSet {
public:
    bool isActivated = false;
    std::string _timeStringClaimedAllFreeRewards;
    int32_t _obsucredPaid = 0;
    std::vector<StagePassCellData> _rewardList;  // the steps that had a claim
    FIELDS(isActivated, _timeStringClaimedAllFreeRewards, _obsucredPaid, _rewardList)

    static bool CanClaim(int32_t id);
    bool IsRewarded(int32_t stepIndex, bool isFree) const;
    bool IsRewardable(int32_t stepIndex, bool isFree) const;  // does not ask whether the pass is paid
    void SetRewarded(int32_t stepIndex, bool isFree);
    bool IsAllFreeRewardClaimed() const;
    bool IsAllClaimed() const;

    bool CanOffer() const { return !IsPaid() && _timeStringClaimedAllFreeRewards.empty(); }
    void SetTimeClaimedAllFreeRewards(bool setToOffer);
    void SetToPaid();
    bool IsPaid() const { return _obsucredPaid == 1; }
    DateTime GetDateClaimedAllFree() const;
    void Reset();
};

// The coupon for the sister product, worth what the VIP level was at its snapshot.
struct VeskRewardData {
    int32_t vipLevel = 0;  // counted from 1; 0: no snapshot yet
    std::string couponCode;
    std::string snapShotDate;
    FIELDS(vipLevel, couponCode, snapShotDate)

    static inline bool IsGeneratedCouponCode = false;  // received in this run

    void InitializeData();  // once after the record is loaded
    static bool IsOn();
    bool IsOpened();  // the offer shows
    void TrySnapShotCurState();
    static void TryGenerateCouponCode();  // asks the server; its answer goes to the record of that time
    static bool IsInValidDate();          // signed up early enough
    bool IsInExposableDate();             // no more than 30 days since the snapshot
};
