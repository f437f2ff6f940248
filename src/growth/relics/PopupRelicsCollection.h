// The book of all relics, found or not, by tier.
#pragma once

#include "ui/stack/PopupModel.h"

class CellRelic;
class RelicBgGrade;
class SelectGroup;

// One tier of the book: its header and its relics.
class RelicTierPage : public Component {
public:
    void Show(int tier, bool lastFirst);

private:
    RelicBgGrade* tierBadge{};
    Text* txtTierOwned{};
    CellRelic* cell{};
    SCENE(Component, tierBadge, txtTierOwned, cell)
};

class PopupRelicsCollection : public PopupModel {
    void Created() override;
    void OnOpened() override;
    void UpdateView();

    SelectGroup* tiers{};  // all of them, then one each
    Text* txtTotal{};
    ScrollView* pages{};
    RelicTierPage* page{};
    SCENE(PopupModel, tiers, txtTotal, pages, page)
};
