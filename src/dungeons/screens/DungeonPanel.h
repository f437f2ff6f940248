// What the panels of the dungeon window share. Their templates are in dungeons/DungeonParts.xml.
#pragma once

#include <string>

#include "dungeons/model/DungeonEntry.h"
#include "engine/canvas/Widgets.h"

std::string DungeonName(eDungeon dungeon);
Sprite DungeonPicture(eDungeon dungeon);
std::string LevelName(eDungeon dungeon, int level);  // "Level 3", or "3F" where there are floors

struct DungeonPrize {
    Sprite icon;
    std::string amount;

    static DungeonPrize Of(eDungeon dungeon, int level);
};

// The entries that are left, and the time until the next one.
class DungeonTokens : public Component {
public:
    void Follow(eDungeon dungeon);

private:
    void Refresh(eDungeon dungeon);

    Node *goFreeEnter{}, *goAdEnter{}, *timeBox{};
    Text *enterCnt{}, *adEnterCnt{}, *remainedTime{};
    SCENE(Component, goFreeEnter, goAdEnter, timeBox, enterCnt, adEnterCnt, remainedTime)
};

// Slides in over the list of dungeons whenever it is shown.
class SlidingPanel : public Component {
public:
    void Shown() override;
};

// A dungeon's picture and entries, and the buttons that start or sweep the chosen level.
class DungeonPanel : public SlidingPanel {
public:
    void Created() override;

protected:
    void ShowEntry(eDungeon shown, int level);
    virtual void OnSwept() = 0;

    eDungeon dungeon{};
    int selected = 0;  // the level

private:
    void RefreshButtons();

    Image* picture{};
    Text *dungeonName{}, *about{};
    DungeonTokens* entries{};
    Button *buttonStart{}, *buttonSweep{};
    SCENE(SlidingPanel, picture, dungeonName, about, entries, buttonStart, buttonSweep)
};
