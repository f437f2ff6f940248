// A POST of JSON to one of the maker's services, for `Web::Send`.
#pragma once

#include "engine/io/Web.h"

inline WebRequest JsonPost(std::string url, std::string json, const WebHeaders& customHeader = {}) {
    WebRequest request{"POST", std::move(url), {{"Content-Type", "application/json"}}, json.empty() ? "{}" : json};
    for (const auto& [name, value] : customHeader)
        if (!name.empty() && !value.empty()) request.headers.emplace_back(name, value);
    return request;
}
