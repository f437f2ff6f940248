// A POST of a form, for `Web::Send`.
#pragma once

#include "engine/base/Codecs.h"
#include "engine/io/Web.h"

// Only the values are encoded, so a name must already be fit for a form. Fields a=1 and b=2 give
// the body `a=1&b=2`, in the order of the list.
inline WebRequest FormPost(std::string url, const std::vector<std::pair<std::string, std::string>>& fields) {
    WebRequest request{"POST", std::move(url), {{"Content-Type", "application/x-www-form-urlencoded"}}, ""};
    for (const auto& [name, value] : fields)
        request.body += (request.body.empty() ? "" : "&") + name + "=" + Codecs::PercentEncoded(value);
    return request;
}
