/*
 * Works out the player's language and runs the damage meter, both on one shared resource object.
 * The language is looked up at its first use and then kept; each new lookup also hands the text
 * layout the matching Han glyph forms. StartDps has to come before AddDamage, because it sets the
 * start time and clears the sums that later hits build on.
 */
#include "core/UserConfiguration.h"

#include <utility>

#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "engine/canvas/Theme.h"
#include "engine/scene/Resources.h"

using namespace Languages;

int UserConfiguration::DeviceLanguage() { return LanguageOf(Resources::Device().language); }

int UserConfiguration::LanguageOf(std::string_view locale) {
    // The last match wins, so "zh" has to stand before its longer forms: "zh_TW" matches both and
    // ends as traditional, while "zh_CN" stays simplified.
    static constexpr std::pair<std::string_view, int> kLanguages[] = {
        {"en", kEnglish},
        {"de", kGerman},
        {"ja", kJapanese},
        {"ko", kKorean},
        {"pt", kPortuguese},
        {"ru", kRussian},
        {"es", kSpanish},
        {"vi", kVietnamese},
        {"zh", kChineseSimplified},
        {"zh_TW", kChineseTraditional},
        {"zh_HK", kChineseTraditional},
    };
    int language = kEnglish;
    for (const auto& [code, number] : kLanguages)
        if (locale.starts_with(code)) language = number;
    return language;
}

static TextLayout::HanForms HanFormsOf(int language) {
    using enum TextLayout::HanForms;
    return language == kJapanese             ? Japanese
           : language == kKorean             ? Korean
           : language == kChineseTraditional ? Traditional
                                             : Simplified;
}

UserConfiguration* UserConfiguration::Instance() { return Resources::Loaded<UserConfiguration>("usr_config"); }

int UserConfiguration::CurrentLanguage() { return Instance() ? Instance()->Language() : kEnglish; }

int UserConfiguration::Language() {
    if (language == 0) UpdateLangugageInfo();
    return language;
}

void UserConfiguration::UpdateLangugageInfo() {
    language = PlayerPrefEx::getInt("lang");
    if (language == 0) language = DeviceLanguage();
    TextLayout::Use(HanFormsOf(language));
}

void UserConfiguration::SetToday() {
    const DateTime now = Timer::LocalTime();
    year = now.Year();
    month = now.Month();
    day = now.Day();
    hour = now.Hour();
}

void UserConfiguration::StartDps() {
    _checkDps = true;
    _dpsTime = Timer::LocalTime();
    _allDamage = _maxDps = _curDps = 0;
}

void UserConfiguration::AddDamage(int64_t damage) {
    // A sum past the end of the type is held at INT64_MAX instead of wrapping to a negative one.
    if (__builtin_add_overflow(_allDamage, damage, &_allDamage)) _allDamage = INT64_MAX;
    const TimeSpan elapsed = Timer::LocalTime() - _dpsTime;
    _dpsTimeString = Utils::GetClockText(elapsed);
    // Cut to whole seconds: 900 damage after 2.9 seconds gives 900 / 2 = 450. Before the first
    // full second the hit is only summed, which also keeps zero out of the division.
    const auto seconds = int64_t(elapsed.TotalSeconds());
    if (seconds < 1) return;

    _curDps = _allDamage / seconds;
    _maxDps = std::max(_maxDps, _curDps);
    _allDamageString = Utils::GetThousandCommaText(_allDamage);
    _maxDpsString = Utils::GetThousandCommaText(_maxDps);
    _curDpsString = Utils::GetThousandCommaText(_curDps);
}
