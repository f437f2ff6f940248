// Presents rewards: reveals them one after the other, and stays open until their effects have ended. Features reach it
// through GameUIManager::ShowReward, which keeps the queue. A level-up is shown as a band that is no part of the stack.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/RewardShowing.h"
#include "engine/scene/Routine.h"
#include "ui/stack/PopupModel.h"

class CellRelic;
class CellReward;
class Grid;
class Group;
class Image;
class Text;

class PopupReward : public PopupModel {
public:
    // Over an open showing it ends that one, and runs its callback.
    void Init(RewardShowing showing);
    void Init(eRewardPopupType type, std::string title, std::string subTitle, std::vector<RewardData> rewardDatas,
              std::function<void()> onClosed = {});
    bool IsFxEnd() const;
    bool Offers(const RewardExtra& buttons) const;  // these buttons are on the screen

    // ---- The band. It leaves by itself, and as soon as a window opens.
    void ShowBand(RewardShowing levelUp);
    bool ShowsBand() const { return IsOpened() && popupType == eRewardPopupType::LevelUp; }
    void EndBand();
    bool BandWasSeen() const { return bandSecondsLeft < kBandSeconds / 2; }  // before a window took its place
    void RefreshLevelUpUI();  // another level was gained while it shows the last one

    bool MayClose() const override;  // not until the effects have ended, unless the game is paused
    void OnOpened() override;
    void OnClosed() override;
    void TemplateFilled() override;
    void AfterFrame() override;

private:
    static constexpr double kBandSeconds = 3;  // after its last level

    void ChooseLayout();
    double ArrangeGrid(size_t count);  // both answer the scale of the cells
    double ArrangeBand(size_t count);
    void TakeCell(const Node& place, bool showsName);
    void FitGrid();
    void EndFill();
    void ShowHeading(std::string title, std::string subTitle);
    void ScheduleReveals(std::vector<RewardData> rewards, double scale);
    void ShowRelic(const std::vector<RewardData>& rewards);
    void ShowLevels();
    void ShowPicture(Sprite picture);
    void AddExtra(const RewardExtra& extra, Node& place);
    Routine OfferButtons(RewardExtra buttons);
    void RunCloseCallBack();
    std::string FillId() const;

    Group* group{};
    Text *txtTitle{}, *txtSubTitle{};
    std::vector<Node*> goTitleList;                                // by eRewardPopupType
    std::vector<Image*> ownPictures;                               // the emblems that a showing may replace
    Node *rtMainRoot{}, *goCellRoot{}, *closePanel{}, *tapHint{};  // the hint shows while a tap closes
    Node *panelPlace{}, *buttonsPlace{};
    Grid* gridCells{};
    Node* cellPlace{};  // the grid's first child; the others are its clones
    CellRelic* cellRelic{};
    Node *dimmer{}, *levelUpBand{}, *levelUpCellPlace{};
    Text *txtLvUpTitle{}, *txtLvUpBefore{}, *txtLvUpAfter{}, *txtLvUpRise{};
    SCENE(PopupModel, closePanel, tapHint, ownPictures, panelPlace, buttonsPlace, group, txtTitle, txtSubTitle,
          goTitleList, rtMainRoot, goCellRoot, gridCells, cellPlace, cellRelic, dimmer, levelUpBand, levelUpCellPlace,
          txtLvUpTitle, txtLvUpBefore, txtLvUpAfter, txtLvUpRise)

    std::vector<CellReward*> openCellList;
    int leastColumns = 1;
    eRewardPopupType popupType = eRewardPopupType::Dungeon;
    std::function<void()> closeCallBack;
    std::vector<Sprite> usualPictures;  // of ownPictures
    std::vector<Node*> extras;          // built for this showing
    Routine offering;
    std::string offeredButtons;  // their template
    bool tapsOn = false;         // the player taps to continue, and has not seen them yet
    double bandSecondsLeft = 0;
};
