/*
 * Paints one expedition. SetData stores it, writes the facts that stay the same and then calls
 * UpdateView, which can be repeated alone to refresh what time changes. The start and accelerate
 * buttons only raise onClickItem and leave the action to the listener, while the claim button goes
 * straight to PetQuestSystem.
 */
#include "pets/expeditions/PetQuestUIElement.h"

#include "analytics/AppEventButton.h"
#include "pets/model/PetSpecs.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PetQuestConditionSlot)
COMPONENT(PetQuestUIElement)

using Pictures = GameResourceManager;
using State = PetQuest::State;

void PetQuestConditionSlot::SetConditionData(PetCondition condition, bool alert) {
    bg->sprite = Pictures::GetGradedSlotBackgroundSprite(condition.grade);
    gradeIcon->sprite = Pictures::GetGradeAlfabatIcon(condition.grade);
    areaIcon->sprite = Pictures::GetRegionIcon(condition.region);
    alertIcon->SetActive(alert);
}

void PetQuestView::ShowFacts() {
    // The expedition must still have its row in the tables; PetQuestDataSet::UpdateData drops
    // those that have none.
    const PetQuestSpecData& row = *BindedData->Spec();
    questName->text = BindedData->Name();
    gradeIcon->sprite = Pictures::GetGradeAlfabatIcon(row.quest_grade);
    for (Image* area : areaImage) area->sprite = Pictures::GetSprite(Format("expedition_area_{0}", row.area_image_id));
    for (CellReward* cell : cellReward) cell->Init(BindedData->Rewards().front());
}

void PetQuestView::ShowState() {
    const State state = BindedData->QuestState();
    ShowAll(activeOnWait, state == State::Wait);
    ShowAll(activeOnProgress, state == State::InProgress);
    ShowAll(activeOnComplete, state == State::Complete);
    ShowAll(activeOnStarted, state != State::Wait);
    remainedTime->text = BindedData->RemainedTimeSpanText();
    // ProgressProportion is the share still to run, so 0.75 left fills a quarter. It is 0 for a
    // waiting expedition too, which would look finished without the separate case.
    progressBar->SetValue(state == State::Wait ? 0 : 1 - BindedData->ProgressProportion());

    // FillSlots answers with one uid for each condition, in the same order, so the iterator keeps
    // pace with the cells. The pets of a running expedition count as busy and may leave zeros
    // here, hence the alert only while it waits.
    const PetQuestSystem::Uids team = PetQuestSystem::FillSlots(*BindedData);
    auto uid = team.begin();
    BindCells(conditionSlot, BindedData->PetConditions(), [&](PetQuestConditionSlot& slot, PetCondition condition) {
        slot.SetConditionData(condition, *uid++ == 0 && state == State::Wait);
    });
}

void PetQuestUIElement::TemplateFilled() {
    for (Button* button : {buttonStart, buttonAccelerate}) button->onClick += [this] { onClickItem(); };
    buttonClaimReward->onClick += [this] { OnClickClaim(); };
}

void PetQuestUIElement::SetData(PetQuestSystem::Quest quest) {
    BindedData = std::move(quest);
    ShowFacts();
    UpdateView();
}

void PetQuestUIElement::UpdateView() {
    if (!BindedData) return;
    ShowState();
    buttonStart->style = PetQuestSystem::CanStart(*BindedData) ? "primary" : "unaffordable";
}

void PetQuestUIElement::OnClickClaim() {
    if (BindedData && PetQuestSystem::ClaimQuestReward(BindedData))
        AppEventDataContainer::LogButtonInteractionDetail("claim_pet_quest_reward", "pet", "pet_quest");
}
