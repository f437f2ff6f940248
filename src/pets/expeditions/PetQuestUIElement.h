// An expedition in the list, and the parts of it that its detail shows too.
#pragma once

#include "engine/canvas/Widgets.h"
#include "pets/model/PetQuestSystem.h"

class CellReward;

// What one place of an expedition asks for.
class PetQuestConditionSlot : public Component {
public:
    void SetConditionData(PetCondition condition, bool alert);  // alert: no free pet fits

private:
    Image *bg{}, *gradeIcon{}, *areaIcon{};
    Node* alertIcon{};
    SCENE(Component, bg, gradeIcon, areaIcon, alertIcon)
};

// Name, grade, reward, conditions and time.
class PetQuestView : public Component {
public:
    PetQuestSystem::Quest BindedData;

    Text *questName{}, *remainedTime{};
    Image* gradeIcon{};
    std::vector<Image*> areaImage;
    std::vector<CellReward*> cellReward;
    PetQuestConditionSlot* conditionSlot{};  // the others are its clones
    Slider* progressBar{};
    OptionalList<Node> activeOnWait, activeOnProgress, activeOnComplete, activeOnStarted;
    SCENE(Component, questName, remainedTime, gradeIcon, areaImage, cellReward, conditionSlot, progressBar,
          activeOnWait, activeOnProgress, activeOnComplete, activeOnStarted)

protected:
    void ShowFacts();
    void ShowState();  // what changes with time
};

class PetQuestUIElement : public PetQuestView {
public:
    void SetData(PetQuestSystem::Quest quest);
    void UpdateView();
    ControlNotice<> onClickItem;

    void TemplateFilled() override;

private:
    void OnClickClaim();

    Button *buttonStart{}, *buttonAccelerate{}, *buttonClaimReward{};
    SCENE(PetQuestView, buttonStart, buttonAccelerate, buttonClaimReward)
};
