/*
 * Gathers the player's facts for the support channels and shapes them for each: a portal address,
 * a mail draft, and JSON for the support desk. The records fill themselves through their member
 * initializers, so making one takes a snapshot, and each call makes a new one. The device id and
 * the sign-in id pass through Digest before they enter any of these texts.
 */
#include "settings/model/Support.h"

#include <map>

#include "analytics/AnalyticsSettings.h"
#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "core/ServiceSettings.h"
#include "core/UserConfiguration.h"
#include "data/LastSignIn.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Codecs.h"
#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"

namespace {

using Player = PlayerDataManager;

// An empty input stays empty. Hashed, it would give a digest like any other, and a missing id
// would look like a real one.
std::string Digest(const std::string& secret) { return secret.empty() ? "" : Codecs::Hex(Codecs::Sha256(secret)); }
std::string Platform() { return PlayerPrefEx::getString(LastSignIn::kPlatformKey); }
std::string PlatformId() { return Digest(PlayerPrefEx::getString(LastSignIn::kIdKey)); }

std::string LanguageName(int language) {
    using namespace Languages;
    static const std::map<int, std::string> names{{kChinese, "Chinese"},
                                                  {kEnglish, "English"},
                                                  {kGerman, "German"},
                                                  {kJapanese, "Japanese"},
                                                  {kKorean, "Korean"},
                                                  {kPortuguese, "Portuguese"},
                                                  {kRussian, "Russian"},
                                                  {kSpanish, "Spanish"},
                                                  {kVietnamese, "Vietnamese"},
                                                  {kChineseSimplified, "ChineseSimplified"},
                                                  {kChineseTraditional, "ChineseTraditional"}};
    // A language outside the table gets a name as well, so the field is never blank.
    return names.contains(language) ? names.at(language) : "Unknown";
}

// Each of these records fills itself with the facts of the moment.
struct PortalData {
    std::string access_key = ServiceSettings::Get().supportPortalKey;
    std::string brand_key1 = "ewk", brand_key2 = "mobile";
    std::string brand_key3 = ToLocalizedString("ui_settings_support_key_value");
    int32_t userId = Player::UID;
    std::string userName = Player::NickName;
    std::string deviceId = Digest(Files::DeviceId());
    std::string deviceModel = Resources::Device().model;
    // The device's language and the one stored for the game are sent apart, as they may differ.
    std::string systemLanguage = LanguageName(UserConfiguration::DeviceLanguage());
    std::string applicationLanguage = LanguageName(PlayerPrefEx::getInt("lang"));
    std::string appVersion = Resources::Device().appVersion;
    std::string platform = Platform() + "---" + PlatformId();
    // Sent one higher than the game counts: level 0 goes out as 1.
    std::string ewk_vip = NumberText(Player::GetVipLevel() + 1);
    std::string ewk_total_payment = NumberText(Player::GetPlayerData().profile.totalPayment);
    std::string ewk_best_stage = NumberText(Player::GetBestStage());
    std::string ewk_reg_date = Player::signUpDate.Text();
    FIELDS(access_key, brand_key1, brand_key2, brand_key3, userId, userName, deviceId, deviceModel, systemLanguage,
           applicationLanguage, appVersion, platform, ewk_vip, ewk_total_payment, ewk_best_stage, ewk_reg_date)
};

struct IssueField {
    // value is declared first, so that a single braced text fills it and type keeps its default.
    std::string value, type = "singleline";
    FIELDS(type, value)
};

struct IssueFields {
    // Must stay the first member: members are initialized in the order of declaration, and those
    // below read from it. It is only their source and is not named in FIELDS.
    PortalData facts;
    IssueField ewk_vip{facts.ewk_vip}, ewk_total_payment{facts.ewk_total_payment}, ewk_nickname{facts.userName};
    IssueField ewk_uid{NumberText(facts.userId)}, ewk_deviceid{facts.deviceId};
    IssueField ewk_login_platform{"platform: " + Platform() + "----platformId: " + PlatformId()};
    IssueField ewk_best_stage{facts.ewk_best_stage}, ewk_reg_date{facts.ewk_reg_date};
    FIELDS(ewk_vip, ewk_total_payment, ewk_nickname, ewk_uid, ewk_deviceid, ewk_login_platform, ewk_best_stage,
           ewk_reg_date)
};

struct ConversationConfig {
    std::vector<std::string> tags = AnalyticsSettings::Get().supportDeskIssueTags;
    IssueFields customIssueFields;
    FIELDS(tags, customIssueFields)
};

struct UserDetails {
    std::string userId = NumberText(Player::UID);
    // Comes from the settings and not from the player.
    std::string userEmail = AnalyticsSettings::Get().supportDeskUserEmail;
    std::string userName = Player::NickName;
    FIELDS(userId, userEmail, userName)
};

}  // namespace

std::string Support::DeviceCode() {
    constexpr size_t kDigits = 12;
    // The first 12 of the digest's 64 hex digits. For an empty device id the digest is empty, and
    // so is the code.
    return Digest(Files::DeviceId()).substr(0, kDigits);
}

std::string Support::PortalAddress() {
    // All the facts travel as one value, the JSON text in Base64.
    return ServiceSettings::Get().supportPortal + "/portal?data=" + Codecs::Base64(ToJson(PortalData()));
}

std::string Support::MailAddress() {
    const PortalData facts;
    // The top is left for the player's own words, with the facts below. DeviceID is the digest
    // here too.
    const std::string body = Format(
        "Please fill in the content here.\n\n\n\n________Game : Emberwake\n\nUID : {0}\n\nVER : {1}\n\n"
        "Device Model : {2}\n\nDevice OS : {3}\n\nUserID :{4}\n\nDeviceID :{5}\n\nLang :{6}\n\n________",
        facts.userId, facts.appVersion, facts.deviceModel, Resources::Device().system, facts.userName, facts.deviceId,
        facts.systemLanguage);
    // Subject and body are encoded apart from the address, since a raw space, line break or '&'
    // would break it: a space becomes %20 and a line break %0A.
    return "mailto:" + ServiceSettings::Get().supportMail + "?subject=" + Codecs::PercentEncoded("Emberwake Contact") +
           "&body=" + Codecs::PercentEncoded(body);
}

std::string Support::GetConversationConfig() { return ToJson(ConversationConfig()); }

std::string Support::GetUserDetails() { return ToJson(UserDetails()); }
