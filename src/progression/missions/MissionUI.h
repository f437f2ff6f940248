// The bar that names the guide mission in progress. A tap leads to where it is done, and claims it once it is.
#pragma once

#include "engine/scene/Scene.h"

class Button;
class Group;
class Image;
class Slider;
class Text;
struct Mission;
struct MissionSpecData;

class MissionUI : public Component {
public:
    void RegisterEvent();  // once, by the frame

    void Show();
    void Hide() { node->SetActive(false); }
    void Unfold() { SetFolded(false); }
    void ShowNudge();

    void ProcessReward();  // the claim

    void EveryFrame() override;

private:
    static constexpr double kIdle = -1;

    void RelayToMissions();
    void OnSwapped();
    void OnUpdateUI();
    void SetReward(const MissionSpecData& row);
    void UpdateProgressRect(const Mission& mission);
    void RefreshHand(bool claimable);
    void OnClickNavigate();
    void Fold();
    void SetFolded(bool folded);

    Node *root{}, *details{}, *progressRect{};
    Button *touchArea{}, *navigateButton{}, *buttonReward{};
    Image *rewardIcon{}, *arrowIcon{};
    Text *msg{}, *val{}, *rewardDesc{};
    Slider* progressBar{};
    Node *_goTextComplete{}, *goFxComplte{};
    Node *_goHandRoot{}, *_goNoti{};
    Group* nudge{};
    double unfoldedWidth = 0, foldedWidth = 0;
    SCENE(Component, root, details, progressRect, touchArea, navigateButton, buttonReward, rewardIcon, arrowIcon, msg,
          val, rewardDesc, progressBar, _goTextComplete, goFxComplte, _goHandRoot, _goNoti, nudge, unfoldedWidth,
          foldedWidth)

    bool fold = false;
    int lastComplete = 0;       // the last step whose completion unfolded the bar
    double _handTimer = kIdle;  // game time for which the claim has been waiting
};
