// Settings that ship with the game, from assets/resources.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/DateText.h"
#include "engine/base/Fields.h"

// As the preference "lang" stores them. kChinese reads as simplified.
namespace Languages {
inline constexpr int kChinese = 6, kEnglish = 10, kGerman = 15, kJapanese = 22, kKorean = 23, kPortuguese = 28,
                     kRussian = 30, kSpanish = 34, kVietnamese = 39, kChineseSimplified = 40, kChineseTraditional = 41;
}

// The current language, the developer's switches and the values of the damage meter.
class UserConfiguration {
public:
    static UserConfiguration* Instance();  // null when the resource is missing

    int Language();  // one of Languages
    static int DeviceLanguage();
    static int LanguageOf(std::string_view locale);  // "de", "zh_TW"; English for one that the texts lack
    static int CurrentLanguage();                    // English when the resource is missing
    void UpdateLangugageInfo();                      // again from the player's choice, or else the device

    static bool MoveBan() { return Instance() && Instance()->_moveBan; }    // no unit moves
    static bool CheckDps() { return Instance() && Instance()->_checkDps; }  // the hero's hits go to `AddDamage`

    // Switches that are fixed in this build, whatever their fields hold.
    static constexpr bool ResetPlayerData = false, SkipTutorial = false, MonsterTestMode = false, CoolTimeCheat = false,
                          HeroPowerUp = false, HeroAttackBan = false;
    static constexpr int DateSecAdder = 0;
    static constexpr float DamageMultiflier = 1;

    void AddSec(int32_t value) { dateSecAdder = int32_t(int64_t(dateSecAdder) + value); }
    void SkipCheat() { skipTutorial = true; }
    void SkipCheatResetValue() { skipTutorial = false; }
    void SetToday();  // all but the minute

    // ---- The damage meter, by the device's clock
    void StartDps();
    void EndDps() { _checkDps = false; }
    void AddDamage(int64_t damage);

    std::string debugEntryCode;                                             // opens the debug console; empty: none
    float camDuration = 1, camDelay = 0, camFactor = 1, camMinus = 0.025f;  // a shake to try out
    int32_t dateSecAdder = 0;
    bool cooltimeCheat = false, skipTutorial = false;
    bool dontSave = false;  // the record is not written on this device
    bool heroPowerUp = false;
    float damageMultiflier = 1;
    bool reset = false, monsterTestMode = false;
    int32_t monsterIdx = 1;  // of the debug menu's test monsters
    int64_t monsterHp = 10, monsterDamage = 10, monsterCreateCount = 5;
    bool UseTimeCheat = false;  // the debug menu moves a season's end by the device's clock
    int32_t year = 1, month = 1, day = 1, hour = 1, min = 0;
    std::map<std::string, double> heroStats;  // by the keys of Stat
    std::string heroState = "Idle";           // the name of an eState
    bool _heroAttackBan = false, _moveBan = false;
    FIELDS(debugEntryCode, camDuration, camDelay, camFactor, camMinus, dateSecAdder, cooltimeCheat, skipTutorial,
           dontSave, heroPowerUp, damageMultiflier, reset, monsterTestMode, monsterIdx, monsterHp, monsterDamage,
           monsterCreateCount, UseTimeCheat, year, month, day, hour, min, heroStats, heroState, _heroAttackBan,
           _moveBan)

    // The meter, of this run only.
    bool _checkDps = false;
    DateTime _dpsTime;  // its start
    int64_t _allDamage = 0, _maxDps = 0, _curDps = 0;
    std::string _dpsTimeString, _allDamageString, _maxDpsString, _curDpsString;

private:
    int language = 0;  // 0: not looked up yet
};
