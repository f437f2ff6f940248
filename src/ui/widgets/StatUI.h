// One row of a list of stats: its name, its value, and how a change would move it. The template ui/StatRow.
#pragma once

#include "data/Stat.h"
#include "engine/canvas/Widgets.h"

class StatUI : public Component {
public:
    void UpdateStatUI(std::string_view nameKey, std::string_view value, const std::string& diff);
    bool IsPercent() const;
    std::string ValueText(std::string_view value) const;  // with its separators or its percent sign
    static double NumberIn(std::string value);
    static bool IsZero(std::string_view value) { return value.empty() || value == "0" || value == "0.0"; }

    void TemplateFilled() override { valueColor = statValue->color; }

    eStatType statType = eStatType::none;
    Text *statName{}, *statValue{}, *differeceValue{};
    Optional<Node> buffIcon;
    bool hideOnZero = true;  // without a difference the row, with one only its value
    bool hideDiffTextOnZero = false;
    bool showBuffText = false;
    bool colorChangeByValue = false;
    Color enalbedKeyColor, disabledKeyColor, enalbedValColor, disabledValColor;
    SCENE(Component, statType, statName, statValue, differeceValue, buffIcon, hideOnZero, hideDiffTextOnZero,
          showBuffText, colorChangeByValue, enalbedKeyColor, disabledKeyColor, enalbedValColor, disabledValColor)

private:
    void ShowBuff();

    Color valueColor;
};

// Beside a StatUI in the upgrade windows: the value after the upgrade. The template ui/StatGradeRow.
class NextGradeText : public Component {
public:
    void SetText(std::string text) { nextGradeStat->text = std::move(text); }
    void SetColor(bool changed) { nextGradeStat->color = Theme::Colour(changed ? "cyan" : "cream"); }

    Text* nextGradeStat{};
    Node *newStatIcon{}, *growth{};
    SCENE(Component, nextGradeStat, newStatIcon, growth)
};
