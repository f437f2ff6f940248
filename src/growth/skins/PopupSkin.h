// The costumes in the hero's window, by weapon class and part: to try on, buy and wear. The template growth/SkinTab.
#pragma once

#include <array>
#include <vector>

#include "engine/canvas/Widgets.h"

class CellCostume;
class CostumeBuyDetail;
class HeroPreview;
class Particles;
class PopInPanel;
class SelectGroup;
struct SkinSpecData;

class PopupSkin : public Component {
public:
    void UpdateView();
    void CostumeTabMove(const SkinSpecData& costume);

private:
    void Created() override;
    void Shown() override;

    // ---- The list
    void FillGradeFilter();
    void BindCell(CellCostume& view, const SkinSpecData& costume);
    void RefreshCounts();

    // ---- The hero who tries things on
    void RefreshSkin(bool reset);  // reset: back in what is worn
    void TryOn(const SkinSpecData& costume);

    // ---- What a cell offers
    void Wear(const SkinSpecData& costume, bool on);
    void ShowWorn();  // also on the field
    void ShowNewLook();
    void Buy(const SkinSpecData& costume, bool discounted);
    void ShowHowToGet(const SkinSpecData& costume);

    SelectGroup *weaponTabs{}, *partTabs{};
    std::vector<Text*> partCounts;
    DropDown* gradeFilter{};
    ScrollView* scroll{};
    CellCostume* cell{};
    Node* emptyNote{};
    HeroPreview* preview{};
    Particles* changeEffect{};
    Button *buttonAttack{}, *buttonReset{}, *buttonOrder{};
    CostumeBuyDetail* detail{};
    PopInPanel* howToGet{};
    Text *howToGetTitle{}, *howToGetTop{}, *howToGetBottom{};
    SCENE(Component, weaponTabs, partTabs, partCounts, gradeFilter, scroll, cell, emptyNote, preview, changeEffect,
          buttonAttack, buttonReset, buttonOrder, detail, howToGet, howToGetTitle, howToGetTop, howToGetBottom)

    std::vector<CellCostume*> cells;  // those shown
    std::vector<int> filterGrades;    // of the filter's options; 0: all
    int weaponType = 1, part = 1;
    bool isAscend = true;
    std::array<int, 4> triedOn{};  // by part, from 1
};
