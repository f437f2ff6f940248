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

    // ---- The developer's switches. All are off unless the debug menu is offered.
    inline static bool debugMenuOffered = false;

    static bool DontSave() { return IsOn(&UserConfiguration::dontSave); }             // nor is any save asked for
    static bool SkipTutorial() { return IsOn(&UserConfiguration::skipTutorial); }     // when a record is loaded
    static bool MoveBan() { return IsOn(&UserConfiguration::_moveBan); }              // no unit moves
    static bool HeroAttackBan() { return IsOn(&UserConfiguration::_heroAttackBan); }  // nobody is within his reach
    static bool HeroPowerUp() { return IsOn(&UserConfiguration::heroPowerUp); }  // his hits kill, and none hurts him
    static bool CoolTimeCheat() { return IsOn(&UserConfiguration::cooltimeCheat); }  // of skills and the weapon swap
    static bool CheckDps() { return IsOn(&UserConfiguration::_checkDps); }  // the hero's hits go to `AddDamage`
    // An empty field, on which only the debug menu's monsters appear, and a hero who cannot die.
    static bool MonsterTestMode() { return IsOn(&UserConfiguration::monsterTestMode); }
    static int32_t DateSecAdder() { return debugMenuOffered && Instance() ? Instance()->dateSecAdder : 0; }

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
    int32_t dateSecAdder = 0;  // the days and weeks of the quests begin so much later
    bool cooltimeCheat = false, skipTutorial = false, dontSave = false, heroPowerUp = false, monsterTestMode = false;
    bool reset = false;          // nothing reads this
    float damageMultiflier = 1;  // nor this
    int32_t monsterIdx = 1;      // of the debug menu's test monsters
    int64_t monsterHp = 10, monsterDamage = 10, monsterCreateCount = 5;
    bool UseTimeCheat = false;  // the debug menu moves a season's end by the device's clock
    int32_t year = 1, month = 1, day = 1, hour = 1, min = 0;
    std::map<std::string, double> heroStats;  // by the keys of Stat
    std::string heroState = "Idle";           // the name of an eState, played by whoever stands in the test mode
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
    static bool IsOn(bool UserConfiguration::*field) { return debugMenuOffered && Instance() && Instance()->*field; }

    int language = 0;  // 0: not looked up yet
};
