// The master dungeon in the window of the dungeons: its card, and the panel with the ladder of one weapon class.
#pragma once

#include <vector>

#include "data/spec/WeaponClass.h"
#include "dungeons/screens/DungeonPanel.h"

struct TitleSpecData;

class CellDungeonMaster : public Component {
public:
    static void OnClickDungeon(int weaponClass);  // while the window is open

private:
    void Created() override;
    void Shown() override;

    std::vector<Button*> classButtons;
    Image* picture{};
    Node* goLock{};
    Text* lockText{};
    SCENE(Component, classButtons, picture, goLock, lockText)
};

// A level that is still to be cleared, and the title that it gives.
class CellFloorMaster : public Component {
public:
    void Initialize(const TitleSpecData& title, bool isNext);

private:
    Button* button{};
    Text *titleText{}, *buffText{};
    Image* badge{};
    Node *selectIcon{}, *locker{};
    SCENE(Component, button, titleText, buffText, badge, selectIcon, locker)
};

class PopupMasterDetail : public SlidingPanel {
public:
    void Initialize(eWeaponClass weaponType);  // and shows it

private:
    void Created() override;
    void RefreshUI();
    void InitializeCellFloors();
    void SetDetailUI(const TitleSpecData& title);
    void OnReadyButtonClick();
    void EnterDungeon();

    CellFloorMaster* floors{};
    ScrollView* ladder{};
    std::vector<Node*> bossImages, skillIcons;  // by weapon class
    Node *allClearText{}, *powerAlert{}, *skillAlert{};
    Text *dungeonName{}, *bossName{}, *levelText{}, *titleName{}, *titleBuff{}, *powerName{}, *powerValue{},
        *skillValue{};
    Image* titleIcon{};
    Button *readyButton{}, *enterButton{};
    Color enoughColor, weakColor;
    SCENE(SlidingPanel, floors, ladder, bossImages, skillIcons, allClearText, powerAlert, skillAlert, dungeonName,
          bossName, levelText, titleName, titleBuff, powerName, powerValue, skillValue, titleIcon, readyButton,
          enterButton, enoughColor, weakColor)

    eWeaponClass _weaponType{};
};
