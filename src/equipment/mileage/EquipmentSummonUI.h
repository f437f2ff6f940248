// The gauge of the shop's equipment draws, beside a parade of sample pieces: the template equipment/ShopMileage.
#pragma once

#include "equipment/model/Bag.h"
#include "ui/widgets/MilageUI.h"

class EquipmentItemSlot;

class EquipmentSummonUI : public MilageUI {
    void Created() override;
    void Shown() override;
    void Hidden() override;

    float Current() const override;
    float Target() const override;
    bool IsRewardable() const override;
    void ProcessReward() override;
    std::string alertOnRewardable() const override { return "ui_milage_equipment_summon_enabled"; }

    void StartCarousel();
    void StepCarousel();

    Text* descText{};
    Button* buttonDetail{};
    Node* sampleRow{};
    std::vector<EquipmentItemSlot*> sampleSlots;
    double samplePitch = 0;  // from one slot to the next
    SCENE(MilageUI, descText, buttonDetail, sampleRow, sampleSlots, samplePitch)

    Equipment::Items samples;
    size_t seqId = 0;  // the sample in the first slot at the next step
};
