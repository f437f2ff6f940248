// What the maker's collector is sent: one envelope for every event, with the event's own fields in "event_params".
#pragma once

#include <string>

#include "analytics/Parameters.h"
#include "engine/base/Fields.h"

struct ReqSpec {  // asks for the settings
    std::string token;
    FIELDS(token)
};

struct ParamSession {
    std::string at;
    FIELDS(at)
};

struct ParamUserInfo {
    std::string store_country;
    int32_t network_code = 0;
    FIELDS(store_country, network_code)
};

struct ParamProgress {
    int32_t step = 0;
    bool init = false;  // the account was made in this run
    std::string device_model;
    int32_t network_code = 0;
    bool is_wifi = false;
    FIELDS(step, init, device_model, network_code, is_wifi)
};

struct ParamAdImpression {
    std::string ad_type;
    FIELDS(ad_type)
};

struct ParamInappPurchase {
    std::string order_id, product_id, currency_code, currency_price, receipt;
    FIELDS(order_id, product_id, currency_code, currency_price, receipt)
};

namespace WrenEventJson {

std::string Envelope(Analytics::Text eventName, int64_t uid, const std::string& paramsJson);

// An object of texts. Of the event's own keys, those of the envelope are left out, and of two that differ only in case
// the later one holds.
std::string CustomParams(const Analytics::Parameters& fixed, const Analytics::Parameters& own);

}  // namespace WrenEventJson
