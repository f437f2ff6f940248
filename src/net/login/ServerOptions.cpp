/*
 * Turns the text options that the server sends into the settings that the game reads.
 * ApplyServerOptions is the way in: it hands numbers to ReadNumber and the version limits to
 * SetVersoin. GetVersionCheckResult later compares the running version with the AOS pair of those
 * limits.
 */
#include "net/login/ServerOptions.h"

#include <charconv>

#include "analytics/AppEventButton.h"
#include "data/spec/FixedTables.h"
#include "engine/base/Text.h"
#include "net/protocol/EnvelopePackets.h"
#include "rules/GameConfiguration.h"

using ClientVersion = GameConfiguration::ClientVersion;

// The whole trimmed text has to be one int32_t: "12" is taken, while "", "12a", "+12" and
// 3000000000 leave `value` as it was.
static void ReadNumber(const std::optional<std::string>& option, int32_t& value) {
    if (!option) return;
    const std::string_view text = Trim(*option);
    int32_t number = 0;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    if (error == std::errc() && end == text.end()) value = number;
}

void ApplyServerOptions(const ResOptionData& options) {
    ReadNumber(options.IOS_COUPON_INVISIBLE_VERSION, Utils::IOS_COUPON_INVISIBLE_VERSION);
    ReadNumber(options.BEGINNER_RANK_VIEW, Utils::BEGINNER_RANK_VIEW);
    // Unlike the numbers, a missing option has an effect here: an empty optional does not equal
    // "1", so the button goes off.
    AppEventButton::eventEnabled = options.APP_EVENT_BUTTON_ENABLED == "1";
    ClientVersion::SetVersoin(options);
}

void ClientVersion::SetVersoin(const ResOptionData& res) {
    ReadNumber(res.VERSION_AOS_MAX, AOS_MAX);
    ReadNumber(res.VERSION_AOS_MIN, AOS_MIN);
    ReadNumber(res.VERSION_IOS_MAX, IOS_MAX);
    ReadNumber(res.VERSION_IOS_MIN, IOS_MIN);
}

ClientVersion::VersionCheckResult ClientVersion::GetVersionCheckResult(int32_t currentVersion) {
    // With a minimum of 10 and a maximum of 12, version 9 must update, 10 and 11 are offered it,
    // and 12 is left alone.
    if (currentVersion < AOS_MIN) return VersionCheckResult::ForceUpdate;
    return currentVersion < AOS_MAX ? VersionCheckResult::OfferUpdate : VersionCheckResult::None;
}
