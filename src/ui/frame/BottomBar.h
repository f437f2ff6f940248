// The five tabs along the lower edge of the game screen, each of which opens and closes one large window, and the
// switch of automatic play. Its class-level operations do nothing while there is no bar.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class Button;
class Group;
class Image;
class Text;

class BottomBar : public Component {
public:
    enum Tab { kShop, kMonsterCard, kHero, kPet, kDungeon, kTabs };

    inline static Ref<BottomBar> ins;

    // ---- The tabs
    static void OnClickBtn(int idx);
    static void OnClickCloseButton();
    static void UpdateTabs();  // their locks, and the HUD's training button
    static void UpdateView();  // after any window has opened or closed
    static bool IsAnyPopupOpened();
    static int32_t UnlockLevel(int tab);  // the level that opens the tab of the hero or the dungeons
    int Index() const { return idx; }     // the tab pressed last; -1: none yet

    // ---- Automatic play. Its button stands among the HUD's.
    static constexpr std::string_view kAutoDot = "AutoBtn";
    static int32_t AutoUnlockStage();
    static bool IsAutoLocked();
    static void OnClickAuto();
    static void OnHoldAuto();  // opens the choice of what it may do
    static void UpdateAuto();

    void Created() override;
    void FirstFrame() override { RestoreAuto(); }

    std::vector<Button*> buttons;
    std::vector<Image*> bottomTabImages;
    Button* closeButton{};  // stands in the place of the open tab

private:
    static void CloseOtherPanel(int idx);
    void MarkOpenTab();
    Routine RestoreAuto();

    std::vector<Node*> bottomLockerImages, bottomTabTexts;
    std::vector<Group*> canvasGroupList;
    Node *goBg1{}, *goBg2{};     // while no tab is open; the marker of the open one
    Optional<Node> tabBackdrop;  // covers what shows of the HUD around a tab's window
    Optional<Node> goAutoActive;
    Optional<Text> txtAutoUnlock;
    SCENE(Component, buttons, bottomTabImages, closeButton, bottomLockerImages, bottomTabTexts, canvasGroupList, goBg1,
          goBg2, tabBackdrop, goAutoActive, txtAutoUnlock)

    int idx = -1;
};
