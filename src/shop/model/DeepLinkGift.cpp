/*
 * Turns a link into a gift of gems and pays it once. The stages run in order, each on the result
 * of the one before: GetDeepLinkData cuts out the payload, Decipher decrypts and parses it, Read
 * checks the fields, and Claim tests the deadline and the record before it pays. The stages up to
 * Read change nothing and refuse silently; Claim alone touches the record and tells the player.
 */
#include "shop/model/DeepLinkGift.h"

#include <algorithm>
#include <charconv>

#include "analytics/AnalyticsSettings.h"
#include "analytics/links/CryptoUtil.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "rules/Rewards.h"

namespace DeepLinkGift {

namespace {

// Undoes the escapes of a query: "a%20b" and "a+b" both give "a b". A '%' that HexToByte can't
// read stays as it is.
std::string Decoded(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); i++) {
        const std::string byte = text[i] == '%' ? CryptoUtil::HexToByte(text.substr(i + 1, 2)).value_or("") : "";
        plain += byte.empty() ? text[i] : byte[0];
        if (!byte.empty()) i += 2;
    }
    std::ranges::replace(plain, '+', ' ');
    return plain;
}

std::optional<int32_t> WholeNumberOf(std::string_view text) {
    int32_t number = 0;
    // The whole text must be used up: "5,5" stops at the comma and gives none, as does a number
    // too large for int32_t.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// A day in any other pattern is long past.
DateTime DeadlineOf(const DeepLinkdData& gift) {
    const DateTime lastDay = Utils::DateOf(gift.expired);
    // Writing the date back and comparing catches other patterns, such as "2024-5-1". The added
    // day lets the last day itself still count.
    return (lastDay.Text("yyyy-MM-dd") == gift.expired ? lastDay : DateTime::Earliest()).AddDays(1);
}

bool IsPrintable(std::string_view text) {
    // Bytes from 0x80 up fail either way: a signed char puts them below ' ', an unsigned one above
    // '~'.
    return std::ranges::all_of(text, [](char letter) { return letter >= ' ' && letter <= '~'; });
}

// The nullopt_t lets Claim alert and return none in one statement.
std::nullopt_t Refuse(std::string_view reason) {
    Announce::Alert(reason);
    return std::nullopt;
}

}  // namespace

std::string GetDeepLinkData(std::string_view url) {
    constexpr std::string_view kMarker = "?dldata=";
    // A candidate that isn't Base64 is dropped and the search goes on behind it, so a later marker
    // can still supply the payload.
    for (size_t at = url.find(kMarker); at != url.npos; at = url.find(kMarker)) {
        url.remove_prefix(at + kMarker.size());
        // The payload ends at the next '&' or marker, whichever is first; with neither, both finds
        // give npos and the rest is taken.
        const std::string_view candidate = url.substr(0, std::min(url.find('&'), url.find(kMarker)));
        if (CryptoUtil::IsBase64(candidate)) return std::string(candidate);
    }
    return "";
}

Query ParseQueryString(std::string_view text) {
    Query query;
    for (const std::string_view part : Split(text, '&')) {
        const auto sides = Split(part, '=');
        // A part without '=' is kept as a value with an empty name.
        const std::string name = sides.size() > 1 ? Decoded(sides[0]) : "";
        const std::string value = Decoded(sides.size() > 1 ? sides[1] : part);
        const auto known =
            std::ranges::find(query, ToLower(name), [](const auto& entry) { return ToLower(entry.first); });
        // "gem=5&Gem=7" becomes one entry, "gem" with "5,7"; the first spelling stays.
        if (known == query.end()) query.emplace_back(name, value);
        else known->second += "," + value;
    }
    return query;
}

// The cipher has no seal: a changed block deciphers to noise, which within a long id would make a new gift of it.
std::optional<Query> Decipher(std::string_view url) {
    constexpr size_t kLongestLink = 2000;  // the id stays in the record for ever
    if (url.size() > kLongestLink) return std::nullopt;
    const AnalyticsSettings& settings = AnalyticsSettings::Get();
    const auto text =
        CryptoUtil::DecryptAes128FromBase64(GetDeepLinkData(url), settings.deepLinkKey, settings.deepLinkIv);
    // Tested before parsing, while the text is still as deciphered.
    if (!text || text->empty() || !IsPrintable(*text)) return std::nullopt;
    return ParseQueryString(*text);
}

std::optional<DeepLinkdData> Read(const Query& query) {
    DeepLinkdData gift;
    for (const auto& [name, value] : query) {
        // Values are tested again because the unescaping can bring in control characters, as "%0A"
        // does. An empty part has no name either and is let through.
        if ((!name.empty() && value.empty()) || !IsPrintable(value)) return std::nullopt;
        if (name == "id") gift.id = value;
        if (name == "expired") gift.expired = value;
        // Unreadable numbers become 0 and fail the range test below, and so does a "gem" given
        // twice, joined as "5,5".
        if (name == "gem") gift.gem = WholeNumberOf(Trim(value)).value_or(0);
    }
    if (gift.gem < 1 || gift.gem > AnalyticsSettings::Get().deepLinkMostGems) return std::nullopt;
    return gift;
}

std::optional<RewardData> Claim(const DeepLinkdData& gift) {
    KZ::PlayerData& record = PlayerDataManager::GetPlayerData();
    if (Timer::Time() > DeadlineOf(gift)) return Refuse("deepLink_reward_expired");
    if (record.DeepLinkRewarded(gift.id)) return Refuse("deepLink_reward_already");

    RewardData reward(eItemType::Jewel, gift.gem);
    Utils::RewardPayments(reward, "", "deepLink_reward");
    // Recorded before the save is asked for, so that the gems and the id that bars a second
    // payment are written together.
    record.AddDeepLinkRewarded(gift.id);
    PlayerDataManager::AppendSave();
    return reward;
}

}  // namespace DeepLinkGift
