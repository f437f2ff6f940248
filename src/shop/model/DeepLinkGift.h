// The gift of gems that a link carries, enciphered, behind "?dldata=".
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct RewardData;

struct DeepLinkdData {
    std::string id;       // each pays once for a record
    std::string expired;  // its last day, "yyyy-MM-dd"
    int32_t gem = 0;
};

namespace DeepLinkGift {

using Query = std::vector<std::pair<std::string, std::string>>;  // names and values

std::string GetDeepLinkData(std::string_view url);  // the payload; "" when there is none
// Names that differ only in case are one, and its values are joined with commas.
Query ParseQueryString(std::string_view text);
std::optional<Query> Decipher(std::string_view url);  // none: it is not one of our links, or was changed
// None: a value is empty or unreadable, or the gems are out of range.
std::optional<DeepLinkdData> Read(const Query& query);
std::optional<RewardData> Claim(const DeepLinkdData& gift);  // none: the player is told why

}  // namespace DeepLinkGift
