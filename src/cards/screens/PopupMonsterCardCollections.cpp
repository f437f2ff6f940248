/*
 * Builds the cells of the card book once, a group per grade, and afterwards only shows or hides
 * them. Two choices work independently: the grade tab hides whole groups, the filter hides single
 * cells inside them. The counts therefore follow the filter alone and still include groups that
 * the tab has hidden. A pressed cell opens the detail panel with a sample.
 */
#include "cards/screens/PopupMonsterCardCollections.h"

#include "cards/model/CardRecords.h"
#include "cards/screens/PopupMonsterCardDetail.h"
#include "cards/widgets/CardParts.h"
#include "cards/widgets/MonsterCardCell.h"
#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(CardCollectionGroup)
COMPONENT(PopupMonsterCardCollections)

void CardCollectionGroup::CreateCells(int grade, const std::function<void(Cards::CardPtr)>& onClickCell) {
    using Row = MonsterCardSpecData;
    gradeIcon->sprite = GameResourceManager::GetGradeAlfabatIcon(grade);
    // Rows are narrowed to this grade and the highest star, so the other star levels of a monster
    // add no cells.
    const auto rows =
        AllRows(SpecDataManager::GetMonsterCardSpecDatas(), &Row::grade, grade, &Row::star, MonsterCard::MAX_STAR);
    cells = BindCells(cell, rows, [&](MonsterCardCell& shown, const Row* row) {
        shown.SetSample(MonsterCard(*row));
        shown.onClickCell.Set(onClickCell);
    });
}

int CardCollectionGroup::Show(Cards::Filter filter) {
    int passing = 0;
    for (MonsterCardCell* each : cells) {
        const bool passes = filter.Passes(*each->Data);
        each->node->SetActive(passes);
        // A bool adds 0 or 1. With 12 cells of which 5 pass, the label reads (5/12), as hidden
        // cells stay in the total.
        passing += passes;
    }
    count->text = Format("({0}/{1})", passing, Total());
    return passing;
}

void PopupMonsterCardCollections::Created() {
    const auto onClickCell = [this](Cards::CardPtr card) {
        // The preset is read at the press, so a later change of preset is respected.
        detail->OpenSample(*card, PlayerDataManager::GetCurrentMonsterCardPresetId());
    };
    // Grades are given out by position, so the groups must be listed from grade 1 upwards.
    for (int grade = 1; CardCollectionGroup * group : groups) group->CreateCells(grade++, onClickCell);
    gradeTabs->ForceMove(1);
    // The first tab means all: tab 1 gives grade 0, tab 3 gives grade 2.
    gradeTabs->OnEventChangeIndex += [this] { OnClickGrade(gradeTabs->CurrentSelectedTabIndex - 1); };
    filterBar->onChange += [this](Cards::Filter chosen) {
        filter = chosen;
        UpdateView();
    };
}

void PopupMonsterCardCollections::OnOpened() {
    PopupModel::OnOpened();
    UpdateView();
}

void PopupMonsterCardCollections::OnClickGrade(int grade) {
    for (int each = 1; CardCollectionGroup * group : groups) group->node->SetActive(each++ == grade || grade == 0);
    book->SetPosition({0, 1});
}

void PopupMonsterCardCollections::UpdateView() {
    int passing = 0, total = 0;
    for (CardCollectionGroup* group : groups) {
        passing += group->Show(filter);
        total += group->Total();
    }
    totalCount->text = Format("{0}/{1}", passing, total);
    filterBar->Show(filter);
}
