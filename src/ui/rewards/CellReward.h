// Shows one reward anywhere in the interface. Its layouts are in ui/RewardCells.xml; what a layout lacks is skipped.
#pragma once

#include <string>
#include <vector>

#include "data/player/RewardData.h"
#include "engine/canvas/Widgets.h"

class HeroPreview;
class MonsterCardCell;

class CellReward : public Component {
public:
    inline static bool fxGradeChangeLock = false;  // set by claims, cleared by the reward window; nothing reads it

    // `tween`: it pops in and plays its grade's effect. `showGradeFx`: an SS or SSS reward may raise the large one.
    void Init(const RewardData& reward, bool tween = false, bool normalFx = false, bool showGradeFx = false);
    void InitEventCoin(const RewardData& reward, bool tween, bool normalFx, bool showGradeFx, double wantScale);
    void SetDayUI(int day, bool today);
    void SetScale(double origin) { originalScale = origin; }  // to which it pops in
    void ShowRareFx();
    void StopEffects();  // nothing of this filling reaches the next one

    RewardData data;
    bool isEndFx = true;  // the reward window waits for this
    int idx = 0;          // its owner's
    Text *txtCnt{}, *txtName{};
    Optional<Slider> sld;

private:
    void ShowFace();
    bool ShowCard();  // false: the reward is none
    std::string CountText() const;
    std::string CageCountText() const;
    void RefreshSkin();
    void PopIn();
    void GradeFx();
    void ShowGradeFx();
    void ShowLargeFx();
    void ShowItem(bool shown);
    void Later(double gameSeconds, std::function<void()> step);
    std::string EffectsId() const;

    Node* mainImage{};  // the frame of what has no grade
    Image *imgBg{}, *imgIcon{}, *imgGrade{}, *imgRegion{}, *imgElement{};
    Node* star{};  // the others are its clones
    Node* goTag{};
    Text* textTag{};
    Optional<Text> txtDay;
    Optional<Node> goSkinType1;  // a costume on its figure, with its stats
    Optional<HeroPreview> skinFigure;
    Optional<Text> txtSkinName, txtSkinStats1, txtSkinStats2;
    Optional<Node> goGradeFx;  // holds one effect for each grade
    Optional<Node> goNormal, goRewardFx, goRareFx;
    Optional<Group> cgRoot;
    Color colorToday, colorDay;
    bool mute = false, skipInitScale = false, isHideRootSlot = false;
    bool oneCntShow = false, isWaveInfo = false, isQuestReward = false, isVip = false, isSeason = false;
    SCENE(Component, txtCnt, txtName, sld, mainImage, imgBg, imgIcon, imgGrade, imgRegion, imgElement, star, goTag,
          textTag, txtDay, goSkinType1, skinFigure, txtSkinName, txtSkinStats1, txtSkinStats2, goGradeFx, goNormal,
          goRewardFx, goRareFx, cgRoot, colorToday, colorDay, mute, skipInitScale, isHideRootSlot, oneCntShow,
          isWaveInfo, isQuestReward, isVip, isSeason)

    MonsterCardCell* card = nullptr;  // built for the first card that it shows
    double originalScale = 0;         // 0: the one that it has at its first pop-in
    bool showPopupFx = false;
    Ref<Node> largeFx;
    int largeFxLife = 0;
};

// The large effect of an SS or SSS reward, from the pool.
class FX_RewardSS : public Component {
public:
    void Init(const RewardData& data);
    void Close();

private:
    CellReward* cell{};
    Group* group{};
    SCENE(Component, cell, group)
};
