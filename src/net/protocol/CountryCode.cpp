/*
 * Finds the country code of the device's network address and remembers it in `Code` for the rest
 * of the run. A known code is answered at once; otherwise a web request goes out and its handler
 * fills the same Reply. Calls made before the first answer each send a request of their own.
 */
#include "net/protocol/CountryCode.h"

#include "core/ServiceSettings.h"
#include "engine/base/Codecs.h"
#include "engine/base/JsonValues.h"
#include "engine/io/Web.h"

namespace {

constexpr double kTimeLimit = 6;

// The initial value doubles as the answer after a failure, where a fresh Location is used.
struct Location {
    std::string countryCode = CountryCode::DefaultCode;
    FIELDS(countryCode)
};

}  // namespace

Reply<std::string> CountryCode::AsyncGetCountryCode() {
    const Reply<std::string> found;
    if (Code && !Code->empty()) {
        found.Give(*Code);
        return found;
    }
    const ServiceSettings& settings = ServiceSettings::Get();
    WebRequest request;
    request.url = settings.Address(settings.countryService) +
                  "json/?fields=49155&key=" + Codecs::PercentEncoded(settings.countryKey);
    request.timeLimit = kTimeLimit;
    Web::Send(std::move(request), [found](const WebAnswer& answer) {
        const auto location = answer.Ok() ? TryFromJson<Location>(answer.body) : std::nullopt;
        // Set after a readable answer only, so a failed lookup is tried again by the next call.
        if (location) Code = location->countryCode;
        found.Give(location.value_or(Location()).countryCode);
    });
    return found;
}
