// The book of all cards that there are: each monster once in each grade, with three stars.
#pragma once

#include "cards/model/CardDeck.h"
#include "ui/stack/PopupModel.h"

class CardFilterBar;
class MonsterCardCell;
class PopupMonsterCardDetail;
class SelectGroup;

class CardCollectionGroup : public Component {
public:
    void CreateCells(int grade, const std::function<void(Cards::CardPtr)>& onClickCell);
    int Show(Cards::Filter filter);  // answers how many pass
    int Total() const { return int(cells.size()); }

private:
    Image* gradeIcon{};
    Text* count{};
    MonsterCardCell* cell{};  // the others are its clones
    SCENE(Component, gradeIcon, count, cell)

    std::vector<MonsterCardCell*> cells;
};

class PopupMonsterCardCollections : public PopupModel {
    void Created() override;
    void OnOpened() override;
    void OnClickGrade(int grade);  // 0: all
    void UpdateView();

    SelectGroup* gradeTabs{};
    CardFilterBar* filterBar{};
    Text* totalCount{};
    ScrollView* book{};
    std::vector<CardCollectionGroup*> groups;  // by grade
    PopupMonsterCardDetail* detail{};
    SCENE(PopupModel, gradeTabs, filterBar, totalCount, book, groups, detail)

    Cards::Filter filter;
};
