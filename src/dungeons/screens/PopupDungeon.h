// The door to the dungeons: a card for each, over which the panel of the chosen one slides.
#pragma once

#include <vector>

#include "dungeons/model/DungeonEntry.h"
#include "ui/stack/PopupModel.h"

class PopupDungeonDetail;
class PopupMasterDetail;

class CellDungeon : public Component {
public:
    void Created() override;

    eDungeon dungeon{};
    Button* button{};

private:
    void Refresh();

    Text *dungeonName{}, *lockLevel{}, *nextLevel{}, *prizeAmount{};
    Node *goLock{}, *goFx{}, *prize{}, *entries{};
    Image *picture{}, *prizeIcon{};
    SCENE(Component, dungeon, button, dungeonName, lockLevel, nextLevel, prizeAmount, goLock, goFx, prize, entries,
          picture, prizeIcon)
};

class PopupDungeon : public PopupModel {
public:
    void OnClickDungeon(eDungeon dungeon);
    PopupMasterDetail& MasterPanel() const { return *masterPanel; }

private:
    void Created() override;
    void OnClickBackKey() override;

    std::vector<CellDungeon*> cells;
    PopupDungeonDetail* levelPanel{};
    Node* scrollPanel{};
    PopupMasterDetail* masterPanel{};
    SCENE(PopupModel, cells, levelPanel, scrollPanel, masterPanel)
};

// Asks before the scroll dungeon is left.
class PopupDungeonExit : public PopupModel {
    void Created() override;
    void OnClickExit();

    Button *buttonStay{}, *buttonLeave{};
    SCENE(PopupModel, buttonStay, buttonLeave)
};
