/*
 * Fills one stat row: decides whether it shows, picks its colours, formats the value and writes
 * the difference beside it. UpdateStatUI drives the rest and returns early once it has hidden the
 * row, whose texts then stay as they were. ShowBuff runs after the colours by value are set, so
 * its colour wins over them.
 */
#include "ui/widgets/StatUI.h"

#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "rules/HeroOnField.h"

COMPONENT(StatUI)
COMPONENT(NextGradeText)

void StatUI::UpdateStatUI(std::string_view nameKey, std::string_view value, const std::string& diff) {
    const bool zero = IsZero(value);
    node->SetActive(!(hideOnZero && zero && diff.empty()));
    if (!node->ActiveSelf()) return;

    if (colorChangeByValue) {
        statName->color = zero ? disabledKeyColor : enalbedKeyColor;
        statValue->color = zero ? disabledValColor : enalbedValColor;
    }
    Localize(statName, std::string(nameKey));
    // With hideOnZero a zero gets this far only when there is a difference to show, and then reads
    // "-". Otherwise an empty value counts as "0".
    statValue->text = hideOnZero && zero ? "-" : ValueText(value.empty() ? "0" : value);
    if (showBuffText && HeroOnField::current) ShowBuff();
    differeceValue->text = diff;
    if (hideDiffTextOnZero) differeceValue->node->SetActive(!diff.empty() && diff != "0");
}

bool StatUI::IsPercent() const {
    using enum eStatType;
    return statType == attack_speed || statType == skill_damage || statType == critical_rate ||
           statType == critical_power || statType == skill_cooltime_reduce || NameOf(statType).ends_with("_per");
}

double StatUI::NumberIn(std::string value) {
    // The separators have to go before parsing: "1,250.5" is read as 1250.5.
    std::erase(value, ',');
    double number = 0;
    Parse(value, number);
    return number;
}

std::string StatUI::ValueText(std::string_view value) const {
    // Percent values keep their text as it came, without rounding or separators.
    if (IsPercent()) return std::string(value) + "%";
    const double number = NumberIn(std::string(value));
    const std::string text = NumberText(number, "N2");
    // Whole numbers drop their decimals: 1500 gives "1,500.00" and so "1,500", while 12.5 stays
    // "12.50".
    return text.ends_with(".00") ? NumberText(number, "N0") : text;
}

void StatUI::ShowBuff() {
    const BuffSums buffs = HeroOnField::current->Buffs();
    const bool faster = buffs.atkSpeedNesting != 0, stronger = buffs.damagePerBuff != 0 || buffs.damagePerNesting != 0;
    const bool buffed =
        (statType == eStatType::attack_speed && faster) || (statType == eStatType::attack_damage && stronger);
    if (buffIcon) buffIcon->SetActive(buffed);
    // valueColor is the template's own colour, so the row returns to it when the buff is over.
    statValue->color = buffed ? Theme::Colour("buffed") : valueColor;
}
