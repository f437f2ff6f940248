// Settings that ship with the game, from assets/resources.
#pragma once

#include <map>
#include <string>
#include <string_view>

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

    static bool MoveBan() { return Instance() && Instance()->_moveBan; }  // no unit moves

    // Switches that are fixed in this build.
    static constexpr bool ResetPlayerData = false, SkipTutorial = false, MonsterTestMode = false, CoolTimeCheat = false,
                          HeroPowerUp = false, CheckDps = false, HeroAttackBan = false;
    static constexpr int DateSecAdder = 0;
    static constexpr float DamageMultiflier = 1;

    float camDuration = 1, camDelay = 0, camFactor = 1, camMinus = 0.025f;  // a shake to try out
    bool dontSave = false;                                                  // the record is not written on this device
    bool _moveBan = false;
    int monsterIdx = 1, monsterCreateCount = 5;  // the debug menu's test monsters
    double monsterHp = 10, monsterDamage = 10;
    std::map<std::string, double> heroStats;
    std::string _dpsTimeString, _allDamageString, _maxDpsString, _curDpsString;  // captions of the damage meter
    FIELDS(camDuration, camDelay, camFactor, camMinus, dontSave, _moveBan, monsterIdx, monsterCreateCount, monsterHp,
           monsterDamage, heroStats, _dpsTimeString, _allDamageString, _maxDpsString, _curDpsString)

    // Of this run only.
    bool _checkDps = false;
    float _dpsTime = 0;
    double _allDamage = 0, _maxDps = 0, _curDps = 0;

private:
    int language = 0;  // 0: not looked up yet
};
