// A cage on a screen: its cell, what it holds, and the panel from which its purification is started.
#pragma once

#include "engine/canvas/Widgets.h"
#include "pets/model/Purification.h"
#include "ui/widgets/PopInPanel.h"

class ChanceTable;

class PetBox : public Component {
public:
    void SetData(Purification::Cage cage, bool selected = false);

    Purification::Cage Item;

private:
    Image* icon{};
    Optional<Text> kind;  // the first word of its name
    Optional<Node> outline;
    SCENE(Component, icon, kind, outline)
};

// Where its pets come from, how many they are and of which grades.
class PetBoxFacts : public Component {
public:
    void Show(const CageSpecData& cage);

private:
    Image* regionSprite{};
    Text *regionName{}, *petCount{}, *gradeDesc{};
    SCENE(Component, regionSprite, regionName, petCount, gradeDesc)
};

class PetBoxDetail : public PopInPanel {
public:
    void SetSelected(Purification::Cage cage);
    Purification::Cage Selected() const { return IsOpen() ? detailPetBox->Item : nullptr; }

    void Created() override;

private:
    void OnClickStartPurify();
    void HastenFree(void (*hasten)(PetBoxItem& cage));

    PetBox* detailPetBox{};
    PetBoxFacts* facts{};
    ChanceTable* chances{};
    Text *petBoxName{}, *petBoxDesc{}, *totalTime{};
    Button* buttonStartPurify{};
    Button *buttonAcceleratePurify{}, *buttonImmediatePurify{};  // free, for developers
    SCENE(PopInPanel, detailPetBox, facts, chances, petBoxName, petBoxDesc, totalTime, buttonStartPurify,
          buttonAcceleratePurify, buttonImmediatePurify)
};
