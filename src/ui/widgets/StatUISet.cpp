/*
 * Feeds the rows of the list from BindedData and CompareSource. UpdateView writes the sum into the
 * row itself; UpdateGradeView leaves the present value there and writes the sum into the
 * NextGradeText on the same node, which each row needs for it. Both get the difference by
 * formatting the two values and parsing them back.
 */
#include "ui/widgets/StatUISet.h"

#include "core/NumberText.h"
#include "engine/scene/Template.h"
#include "ui/widgets/StatUI.h"

COMPONENT(StatUISet)

std::string StatUISet::ValueOf(const Stat& stat, const StatUI& row) const {
    return stat == Stat::zero ? "0" : stat.GetStatValueToString(NameOf(row.statType), percentCheck);
}

static std::string DifferenceText(double difference, const char* none) {
    // The plus sign is written here, while a negative number brings its own minus: 1250.5 gives
    // "(+1,250.5)" and -3 gives "(-3)".
    if (difference > 0) return Format("<color=#5EE6DD>(+{0:#,##0.##})</color>", difference);
    if (difference < 0) return Format("<color=#E65F64>({0:#,##0.##})</color>", difference);
    return none;
}

double StatUISet::Difference(const StatUI& row) const {
    if (!Compares()) return 0;
    return StatUI::NumberIn(ValueOf(BindedData + CompareSource, row)) - StatUI::NumberIn(ValueOf(BindedData, row));
}

void StatUISet::UpdateView() {
    const Stat shown = Compares() ? BindedData + CompareSource : BindedData;
    for (StatUI* row : statUIList) {
        const double difference = Difference(*row);
        // When comparing, an unchanged row gets "0", which is not empty and so keeps a zero row
        // visible under hideOnZero.
        row->UpdateStatUI(NameOf(row->statType), ValueOf(shown, *row),
                          DifferenceText(difference, Compares() ? "0" : ""));
        // Has to follow UpdateStatUI, which sets the same node's state. Without a comparison the
        // difference is 0, so changedOnly then hides all rows.
        if (changedOnly) row->node->SetActive(difference != 0);
    }
}

void StatUISet::UpdateGradeView() {
    const Stat upgraded = BindedData + CompareSource;
    for (StatUI* row : statUIList) {
        const std::string value = ValueOf(BindedData, *row);
        const double difference = Difference(*row);
        row->UpdateStatUI(NameOf(row->statType), value, DifferenceText(difference, ""));

        const Ref next = row->node->Get<NextGradeText>();
        next->growth->SetActive(Compares());
        next->SetText(row->ValueText(ValueOf(upgraded, *row)));
        next->SetColor(difference != 0);
        // Marks a stat that rises from zero.
        next->newStatIcon->SetActive(difference > 0 && StatUI::IsZero(value));
    }
}
