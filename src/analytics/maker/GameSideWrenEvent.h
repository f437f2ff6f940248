// The client of the game's own collector. Each report leaves at once, with one try.
#pragma once

#include <functional>
#include <string>

#include "analytics/maker/WrenEvent.h"

namespace GameSide::WrenEvent {

using Callback = std::function<void(bool success, const std::string& answerOrReason)>;

void Initialize(const std::string& token, const std::string& uid);
bool CheckUsable();  // until then the reports below do nothing, and call nobody back

void ReportProgress(int32_t step, double playTime, const std::string& userData, const Callback& callback);
void Event(const Analytics::Parameters& eventParam, const std::string& eventName, const Callback& callback);
void ReportAdImpression(EnumAdType type);
void ReportInAppPurchase(const std::string& order_id, const std::string& product_id, const std::string& currency_code,
                         const std::string& currency_price, const std::string& receipt);
void LogAction(const std::string& actionName, const std::string& actionParam);

}  // namespace GameSide::WrenEvent
