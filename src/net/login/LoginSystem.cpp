/*
 * Runs the login as a chain in which each step starts the next once its data is in. StartLogin
 * itself waits for the pack and the bundles, sends the version request and then only watches
 * LoginState, while the handlers pass control from versions to tables, texts, version gate,
 * sign-in and save. The versions kept in SpecDataManager decide whether the cache serves or a
 * request goes out. A failed request gives OfferRetry its own step, so that the earlier ones are
 * not repeated.
 */
#include "net/login/LoginSystem.h"

#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "analytics/ZTNetwork.h"
#include "data/BuildVersion.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/JsonValues.h"
#include "engine/canvas/Widgets.h"
#include "engine/io/Storage.h"
#include "engine/io/Worker.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "net/content/AssetPack.h"
#include "net/content/BundleDownload.h"
#include "net/content/PopupAddressableUpdate.h"
#include "net/login/LoginView.h"
#include "net/login/ServerOptions.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/ReachabilityManager.h"
#include "rules/GameConfiguration.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/frame/Overlay.h"
#include "ui/windows/PopupNetWorkError.h"
#include "ui/windows/PopupUpdate.h"

COMPONENT(LoginSystem)

namespace {

using Texts = std::vector<LocalizedTextSpecData>;

constexpr const char* kInvalidData = PopupNetWorkError::kInvalidData;

// A download that is kept on the device, with the version that it has.
struct Cache {
    const char *file, *versionKey;

    std::string Read(int32_t version) const {  // "": there is none of this version
        if (EncryptedPreferences().Int(versionKey) != version) return "";
        return SpecDataManager::LoadSpecData(file).value_or("");
    }

    // The version comes last, so that an old file never passes for the new one.
    void Write(int32_t version, std::string_view json) const {
        // After a failed save the old version number stays, so the cache does not claim to hold
        // the new data.
        if (!SpecDataManager::SaveSpecData(file, json)) return;
        EncryptedPreferences().Set(versionKey, version);
        EncryptedPreferences().Flush();
    }
};
constexpr Cache kTables{"SpecDataFile", "SPEC_VERSION_KEY"}, kTexts{"LanguageDataFile", "LANGAUGE_VERSION_KEY"};

// Judges by the first row alone; an empty table is invalid too.
bool AreValid(const Texts& rows) { return !rows.empty() && rows.front().IsValid(); }

void Report(const char* step) { ActionArcadeSystem::AddLoadingProcess(step); }

}  // namespace

Routine LoginSystem::StartLogin() {
    if (buildName) buildName->text = Utils::SetBuildName(false);
    NewAppEvent::InitialLaunchFunnel(eFunnel::TITLE_SCREEN_IS_DISPLAYED, -1);
    // The state is static and outlives the scene: left at UserConfigured by an earlier login, it
    // would end the wait below at once.
    LoginState = eLoginState::PackageConfigured;
    Report("start_login_1");

    // BundleCheck uses the instance without a test for null.
    co_await Until([] { return ReachabilityManager::Instance && BundleDownload::Instance; });
    // Before the bundles and the game scene, which may name what it holds. No retry brings what the game came without.
    if (!AssetPackBundleManager::LoadAssetPackInstallTime()) co_return loginView->OpenPopupForceExit();
    co_await BundleCheck();
    Report("start_login_2");

    RequestVersion();
    co_await Until([] { return LoginState == eLoginState::UserConfigured; });
    // The scene was prepared in CompleteSpecData, which every path to UserConfigured has passed.
    Scenes::Activate();
}

// The game cannot start without its bundles, so a refusal only puts the question off.
Routine LoginSystem::BundleCheck() {
    BundleDownload& bundles = *BundleDownload::Instance;
    // A size of 0 means that nothing is missing, and the question is skipped. After a refusal the
    // size is counted anew.
    while (const int64_t size = bundles.GetDownloadSize()) {
        if (co_await popupAddressableUpdate->Ask(size)) break;
        co_await Seconds(1);
    }
    Report("addressable_version_check_1");
    while (true) {
        // Runs even when nothing is missing, because this call also loads the files.
        co_await bundles.DownloadBundle();
        if (bundles.IsAllSetting()) break;
        co_await AskForRetry();
    }
}

void LoginSystem::RequestVersion() {
    NetRequestVersionCheck::Request({this, std::bind_front(&LoginSystem::HandleVersionCheck, this)});
}

void LoginSystem::HandleVersionCheck(const ResPacketVersionCheck* res) {
    Report("handle_version_check_1");
    const auto again = [this] { RequestVersion(); };
    // A refusal is told apart first, so that its code can be shown; no answer and an answer
    // without data share the second message.
    if (res && res->code != ResPacketBase::kSuccess) return OfferRetry(Format("Error Code => {0}", res->code), again);
    if (!res || !res->data) return OfferRetry("Version::res is null!", again);
    const ResPacketVersionCheckData& data = *res->data;
    if (data.optionData) ApplyServerOptions(*data.optionData);
    // Both versions must be set before CheckSpecData: the caches are compared with them and the
    // requests carry them.
    SpecDataManager::SetSpecVersion(data.spec_version);
    SpecDataManager::SetLangaugeVersion(data.language_version);
    Report("handle_version_check_2");
    if (IsServerOpen(data.status)) CheckSpecData();
    else if (IsServerClosed(data.status)) popupServerClosed->Open();
}

void LoginSystem::CheckSpecData() {
    Report("check_spec_data_1");
    LoginState = eLoginState::VersionConfigured;
    DeserializeJsonAsync(kTables.Read(SpecDataManager::SpecVersion()), [this](std::optional<GameSpec>& cached) {
        // Tables that parse can still be refused by SetSpecData; they are then requested as if
        // there were no cache.
        if (cached && SpecDataManager::SetSpecData(std::move(*cached))) CheckLanguageData();
        else LoadSpecData();
        Report("check_spec_data_2");
    });
}

// The shared optional carries the result from the worker's job to the callback, which gets it by
// reference and can move the tables out. It stays empty when the text does not parse.
void LoginSystem::DeserializeJsonAsync(std::string specJson, std::function<void(std::optional<GameSpec>&)> callback) {
    const auto parsed = std::make_shared<std::optional<GameSpec>>();
    Worker::Run(
        this, [parsed, json = std::move(specJson)] { *parsed = TryFromJson<GameSpec>(json); },
        [parsed, callback = std::move(callback)] { callback(*parsed); });
}

void LoginSystem::LoadSpecData() {
    Report("load_spec_data_1");
    const auto arrived = [this](const ResPacketSpecData* res) {
        GameSpec* tables = res ? res->spec_data.get() : nullptr;
        if (tables) {
            Report("load_spec_data_2");
            LoginState = eLoginState::SpecConfigured;
        }
        // The null test comes first, since the tables are moved in the same condition. The retry
        // requests the tables alone.
        if (!tables || !SpecDataManager::SetSpecData(std::move(*tables)))
            return OfferRetry(kInvalidData, [this] { LoadSpecData(); });
        // Written from Spec(), because the answer's own tables have been moved away, and only
        // after they were accepted, so that refused tables never reach the cache.
        kTables.Write(SpecDataManager::SpecVersion(), ToJson(SpecDataManager::Spec()));
        CheckLanguageData();
    };
    NetRequestSpecData::Request(SpecDataManager::SpecVersion(), {this, arrived});
}

void LoginSystem::CheckLanguageData() {
    Report("check_language_data_1");
    auto cached = TryFromJson<Texts>(kTexts.Read(SpecDataManager::LanVersion()));
    // A cached table that parses but has no valid first row is treated like a missing one.
    if (cached && !AreValid(*cached)) return LoadLanguageData();
    if (cached) {
        SpecDataManager::SetLanguageData(std::move(*cached));
        CompleteSpecData();
    } else {
        LoadLanguageData();
    }
    Report("check_language_data_2");
}

void LoginSystem::LoadLanguageData() {
    const auto arrived = [this](ResPacketLanguageData* res) {
        if (!res || !AreValid(res->spec_localizing)) return OfferRetry(kInvalidData, [this] { LoadLanguageData(); });
        // Must stay ahead of the next line, which moves the rows away.
        kTexts.Write(SpecDataManager::LanVersion(), JsonOf(res->spec_localizing));
        SpecDataManager::SetLanguageData(std::move(res->spec_localizing));
        LoginState = eLoginState::LocalizingConfigured;
        CompleteSpecData();
    };
    NetRequestLangauge::Request(SpecDataManager::LanVersion(), {this, arrived});
}

// Tables and texts are both in place here, whether from the cache or from an answer, because the
// texts are looked at only after the tables were accepted.
void LoginSystem::CompleteSpecData() {
    SpecDataManager::Initialize();
    Scenes::Prepare("Game");  // not earlier: templates read texts while they are built
    Report("start_login_3");
    StartAuthCheck();
}

void LoginSystem::StartAuthCheck() {
    using ClientVersion = GameConfiguration::ClientVersion;
    using enum ClientVersion::VersionCheckResult;
    Report("start_auth_check_1");
    const auto result = ClientVersion::GetVersionCheckResult(BuildVersion::BUNDLE_VERSION());
    // Any result but None goes to the popup, which learns whether it was OfferUpdate and receives
    // StartAuth as the way on. Until it calls that, the login stands still.
    if (result == None) StartAuth();
    else popupUpdate->Init(result == OfferUpdate, [this] { StartAuth(); });
}

Routine LoginSystem::StartAuth() {
    Report("start_auth_check_2");
    loginView->OnFirstLoadFinished();
    // LoginView reports success through this flag alone. It sets the token and the account id
    // before the flag, so the request for the save goes out with both known.
    co_await Until([] { return ZTNetwork::authFinished; });
    QuarixAnalyticsManagerWrapper::Init();
    RequestUserData();
    Report("start_auth_check_3");
}

void LoginSystem::RequestUserData() {
    NetRequestGetUserData::Request({this, std::bind_front(&LoginSystem::OnHandleGetUserData, this)});
}

void LoginSystem::OnHandleGetUserData(const ResPacketGetUserData* res) {
    const auto again = [this] { RequestUserData(); };
    if (res && res->code != ResPacketBase::kSuccess) return OfferRetry(Format("Error Code => {0}", res->code), again);
    // Taken for an account without a save, an answer without data would let a new record replace the server's.
    const ResPacketDataGetUserData* data = res && res->data ? &*res->data : nullptr;
    // An account without a save passes with nothing taken over. If there is one, TakeServerCopy
    // must accept it, or the request is offered again.
    if (!data || (data->HasSave() && !PlayerDataManager::TakeServerCopy(data->userData.text, data->saveTimeStamp)))
        return OfferRetry("UserData::res is null!", again);
    // Ends the wait in StartLogin.
    LoginState = eLoginState::UserConfigured;
}

// Returns at once: the failed step is over, and it starts afresh only when the popup calls the
// retry.
void LoginSystem::OfferRetry(const std::string& message, std::function<void()> retry) {
    PopupNetWorkError::Show(PopupNetWorkError::kError, message, ForThisLife(this, std::move(retry)));
}

// Turns the popup's callback into a reply that BundleCheck can await. It carries no choice: it is
// given only when the retry is called.
Reply<bool> LoginSystem::AskForRetry() {
    const Reply<bool> retried;
    OfferRetry(kInvalidData, [retried] { retried.Give(true); });
    return retried;
}
