/*
 * Draws one line of a piece from its state, its lock and its spec row, and plays the effect after
 * a roll. Show can be called again at any change, since it sets every part that depends on the
 * line. The effects are apart from it: ShowEffect starts them, and Hidden switches them off.
 */
#include "equipment/transcendence/SlotTranscendence.h"

#include "data/Localize.h"
#include "equipment/model/Transcendence.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(SlotTranscendence)

void SlotTranscendence::Show(const EquipmentItem& item, size_t line) {
    const eTranscendenceStatType state = Equipment::GetTranscendenceState(item, line);
    const bool isOff = state == eTranscendenceStatType::OFF, locked = Equipment::IsLineLocked(item, line);
    // The state's number picks the node, so this list has to keep the order of
    // eTranscendenceStatType.
    ShowOnly({on, standby, off}, int(state));
    // The index of the line serves as its number of stars: 0 for the first line, 3 for the fourth.
    ShowCells(neededStar, line);
    back->style = isOff ? "inset" : locked ? "selected" : "card";
    lockButton->node->SetActive(!isOff);
    lockIcon->SetActive(locked);
    unlockedIcon->SetActive(!locked);

    // A line without a stat has no row. It then gets an empty picture, empty texts and the colour
    // of grade 0, and its entry in listTranscendenceStat is not read.
    const TranscendenceSpecData* row = Equipment::RowOfLine(item, line);
    gradeIcon->sprite = row ? GameResourceManager::GetGradeAlfabatIcon(row->grade) : Sprite();
    statName->text = row ? ToLocalizedString(row->stat_key) : "";
    statValue->text = row ? Equipment::LineValueText(row->stat_key, item.listTranscendenceStat[line].stat) : "";
    statName->color = statValue->color = GameResourceManager::GetGradeColor(row ? row->grade : 0);
}

void SlotTranscendence::ShowEffect(int grade) {
    // Clears the effects of the roll before, so that they start over and a lower grade does not
    // keep the sparkle of a higher one.
    Hidden();
    fxChange->SetActive(true);
    // The top grade adds fxSSS and the one below it fxSS. Lower grades show just fxChange.
    fxSS->SetActive(grade == EquipmentItem::MAX_GRADE - 1);
    fxSSS->SetActive(grade == EquipmentItem::MAX_GRADE);
    Pulse(gradeIcon->node, 1.5, 0.06, 0.25);
}

void SlotTranscendence::Hidden() { ShowAll({fxChange, fxSS, fxSSS}, false); }
