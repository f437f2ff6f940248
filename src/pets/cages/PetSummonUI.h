// The gauge of the cages' mileage, in the shop: the template pets/ShopMileage.
#pragma once

#include "ui/widgets/MilageUI.h"

class PetSummonUI : public MilageUI {
    void Created() override;
    void Shown() override;

    float Current() const override;
    float Target() const override;
    bool IsRewardable() const override;
    void ProcessReward() override;
    std::string alertOnRewardable() const override { return "ui_milage_pet_summon_enabled"; }

    Text* descText{};
    Button* buttonDetail{};
    SCENE(MilageUI, descText, buttonDetail)
};
