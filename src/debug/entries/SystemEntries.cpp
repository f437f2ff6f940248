/*
 * Builds the debug menu's commands for game speed, ranking country, notifications, player data,
 * network, camera and frame rate. Inputs come from the shared `values` and `Config()`, read when a
 * command runs. The fixed table is made first and the frame rate entries are appended to it.
 */
#include "analytics/notifications/NotificationManager.h"
#include "battle/field/ScreenEffects.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "debug/entries/Entries.h"
#include "engine/base/Clock.h"
#include "engine/io/Storage.h"
#include "engine/platform/Loop.h"
#include "net/protocol/CountryCode.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/NetworkManager.h"

namespace Debug {
namespace {

void SetCountry(const char* code) { CountryCode::Code = code; }
void StoreLanguage(int language) { PlayerPrefEx::setInt("lang", language); }

void ResetOnServer() {
    NetRequestSetUserData::RequestReset([](const ResPacketSetUserData* answer) {
        // Quits only once the server has confirmed the reset. A null answer or another code leaves
        // the game running.
        if (answer && answer->code == 200) Loop::Quit();
    });
}

// Templates, tables and settings are read again. A script would also play again, without end.
void StartAnew() {
    // Set before the loop is told to quit. When the clock is driven the flag is false, so the game
    // just ends.
    DebugOptions::startsAnew = !Clock::Driven();
    Loop::Quit();
}

void DumpRecord() {
    const DateTime now = Timer::Time();
    std::string path = Files::DataFolder() + "/UserData/userData";
    // The parts are not padded: 5 March, 07:08:09 gives `userData_3_5_7_8_9.json`. The year is
    // left out, so the same second of another year names the same file.
    for (const int part : {now.Month(), now.Day(), now.Hour(), now.Minute(), now.Second()})
        path += "_" + std::to_string(part);
    Files::Write(path + ".json", ToJson(Player()));
}

void ShakeCamera() {
    Utils::StartNewEarthQuakeRepeat(Config().camDuration, Config().camDelay, Config().camFactor, Config().camMinus);
}

}  // namespace

Entries SystemEntries() {
    Entries entries = {
        {"SpeedChange", "GameSpeed", [] { TimeScale::Set(std::max(0.f, values.wantSpeed)); }},
        {"SetRankingToKorea", "RANKING TEST", With(SetCountry, "KR")},
        {"SetRankingToUSA", "RANKING TEST", With(SetCountry, "US")},
        {"SetRankingToTiwan", "RANKING TEST", With(SetCountry, "TW")},
        {"InitNoti", "Notification", NotificationManager::Init},
        {"SendNoti", "Notification",
         [] { NotificationManager::SendNotification(values.title, values.explain, values.wantSec); }},
        {"CancelNotiAll", "Notification", NotificationManager::CancelAllNotifications},
        {"Reset", "PlayerData", ResetOnServer},
        {"ReloadGame", "PlayerData", StartAnew},
        {"SetLangKorean", "PlayerData", With(StoreLanguage, Languages::kKorean)},
        {"SetLangEnglish", "PlayerData", With(StoreLanguage, Languages::kEnglish)},
        {"RetryNetwork", "NET_TEST", NetworkManager::TryRetry, "네트워크재시도"},
        {"PrintButtonEventJson", "앱이벤트", Nothing, "버튼이벤트JSON출력"},
        {"UserDataSave", "UserDataSave", DumpRecord},
        {"DebugTimer", "DebugTimer", Nothing},
        {"CameraShakeTest", "temp", ShakeCamera, "카메라테스트"},
    };
    // The rate gives both the name and the bound argument, so a new rate needs just one more
    // number here.
    for (const int rate : {60, 50, 40, 30, 20})
        entries.push_back({"Frame" + std::to_string(rate), "fps", With(Loop::SetFrameRate, rate)});
    return entries;
}

}  // namespace Debug
