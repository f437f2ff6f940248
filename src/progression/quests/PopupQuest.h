// The window of the daily and the weekly quests.
#pragma once

#include <memory>
#include <vector>

#include "progression/model/ProgressionSpecs.h"
#include "ui/stack/PopupModel.h"

class CellReward;
class NotificationUI;
class Quest;
class SelectGroup;

// One quest: a card of the list, or a goal on the bar. What its layout lacks is skipped.
class QuestElementUI : public Component {
public:
    void SetQuest(std::shared_ptr<Quest> quest);

private:
    void Created() override;
    void UpdateView();
    void OnClickCell();
    void OnClickNavigate();

    CellReward* cellReward{};
    NotificationUI* noti{};
    Button* buttonClaim{};
    Node* completedIcon{};
    Optional<Text> title, progress, progressOnlyTarget;
    Optional<Slider> gauge;
    Optional<Button> buttonNavigate, buttonRewardCell;
    Optional<Node> buttonDisabled, lockedIcon;
    Color colorBelowTarget, colorAtTarget;
    SCENE(Component, cellReward, noti, buttonClaim, completedIcon, title, progress, progressOnlyTarget, gauge,
          buttonNavigate, buttonRewardCell, buttonDisabled, lockedIcon, colorBelowTarget, colorAtTarget)

    std::shared_ptr<Quest> BindedData;
};

// One tab: a group's quests below the bar of its goals.
class QuestElementRoot : public Component {
public:
    void UpdateView();

private:
    void Created() override;

    eQuestGroup group{};
    QuestElementUI* questElementUI{};                      // the others are its clones
    std::vector<QuestElementUI*> filteredQuestElementUIs;  // the goals, each at the end of its part of the bar
    Slider* progressBar{};
    Text* remainedTimeText{};
    Button* _buttonAllClaim{};
    SCENE(Component, group, questElementUI, filteredQuestElementUIs, progressBar, remainedTimeText, _buttonAllClaim)
};

class PopupQuest : public PopupModel {
public:
    void ShowDailyTab();

private:
    void Created() override;
    void OnOpened() override;
    void UpdateView();

    SelectGroup* selectGroup{};
    std::vector<QuestElementRoot*> roots;  // by tab
    SCENE(PopupModel, selectGroup, roots)
};
