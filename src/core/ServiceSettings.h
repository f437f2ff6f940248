// Addresses, keys and tokens of everything outside the game, from assets/resources/services.json. The values in the
// repository are for development: they fit the local server, and a published build brings its own.
#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"

ENUM(URLList, Dev, Release, QA)

struct ServiceSettings {
    static ServiceSettings& Get();  // throws when the file is missing

    // The whole address for one of those below: each either has its own scheme, or is a path on `host`.
    std::string Address(std::string_view address) const;

    std::string host;                        // `--server` replaces it
    std::array<std::string, 3> gameServers;  // by URLList
    std::string contentHost;
    std::string reachabilityAddress;                     // answers "reachable"; empty: the device's own word is taken
    double serverTimeLimit = 15, contentTimeLimit = 60;  // seconds
    std::string integritySalt;                           // shared with the game server
    std::string storedTextKey;                           // 32 characters
    std::string countryService, countryKey;
    std::string authDevelopment, authProduction, authToken;
    bool enableServerAuth = true;            // a new account id is authenticated at that service
    std::string community, communityKorean;  // the invitations
    std::string storePage, sisterStorePage, termsPage;
    std::string adSdkKey, adRewardedUnit;  // of the mediation service
    std::string adInterstitialUnit;        // empty: the game shows none
    std::string pushAppId;
    std::string supportPortal, supportPortalKey, supportMail;
    std::string supportDeskPlatformId, supportDeskDomain, supportDeskTag;  // the tag names it in the analytics
    FIELDS(host, gameServers, contentHost, reachabilityAddress, serverTimeLimit, contentTimeLimit, integritySalt,
           storedTextKey, countryService, countryKey, authDevelopment, authProduction, authToken, enableServerAuth,
           community, communityKorean, storePage, sisterStorePage, termsPage, adSdkKey, adRewardedUnit,
           adInterstitialUnit, pushAppId, supportPortal, supportPortalKey, supportMail, supportDeskPlatformId,
           supportDeskDomain, supportDeskTag)
};
