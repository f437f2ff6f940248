// The views of the offers whose gear or pets the player chooses, and their pickers: shop/OfferViews.xml.
#pragma once

#include "shop/offers/PopupSpecialPackage.h"

class EquipmentDetail;
class PackageEqCell;
class PackagePetCell;
class PetAbilities;
class PetSlot;
class PopInPanel;

// Steps round through its choices, and shows what the chosen one may give.
class OfferPicker : public Component {
public:
    // Redraws and raises onChange even if the index stays the same. 0 clears the choice; other
    // values run from 1 to Choices().
    void SetIndex(int32_t to);
    int32_t GetIndex() const { return index; }  // 0: nothing is chosen
    // With 4 choices, 3 goes to 2, and both 1 and 0 go to 4.
    void OnClickLeft() { SetIndex(index > 1 ? index - 1 : Choices()); }
    // With 4 choices, 4 goes to 1, as does 0. The arrows thus never return to nothing chosen.
    void OnClickRight() { SetIndex(index < Choices() ? index + 1 : 1); }

    ControlNotice<> onChange;
    ControlNotice<int32_t> onDetail;  // a cell was tapped: the id of its row

    void Created() override;

protected:
    // The highest index, at which the arrows wrap round.
    virtual int32_t Choices() const = 0;
    // Called only when something is chosen, so GetIndex() is at least 1 here.
    virtual void ShowChoice() = 0;

    Text* txtName{};
    Image* kindIcon{};

private:
    Button *btnLeft{}, *btnRight{};
    Node *goList{}, *goNonSelect{};
    SCENE(Component, txtName, kindIcon, btnLeft, btnRight, goList, goNonSelect)

    int32_t index = 0;
};

class SelectEquipmentRect : public OfferPicker {
    int32_t Choices() const override;
    void ShowChoice() override;

    PackageEqCell* choiceCell{};
    SCENE(OfferPicker, choiceCell)
};

class SelectAreaRect : public OfferPicker {
    int32_t Choices() const override;
    void ShowChoice() override;

    PackagePetCell* choiceCell{};
    SCENE(OfferPicker, choiceCell)
};

// Holds the flow that both packages share; a subclass says how the picks are checked and how a
// candidate is shown.
class ChosenRewardPackage : public SpecialPackageElement {
public:
    void Created() override;
    void UpdateView() override;
    void OnClickBuy() override;

protected:
    // One entry per picker, in their order, with 0 where nothing is chosen. False keeps the
    // purchase from starting.
    virtual bool Choose(const std::vector<int32_t>& picks) = 0;
    virtual void ShowDetail(int32_t id) = 0;

private:
    std::vector<int32_t> Picks() const;
    void RefreshBuyBtnUI();

    std::vector<OfferPicker*> pickers;
    Group* buyLook{};
    SCENE(SpecialPackageElement, pickers, buyLook)
};

class EquipmentSpecialPackage : public ChosenRewardPackage {
    bool Choose(const std::vector<int32_t>& picks) override;
    void ShowDetail(int32_t id) override;

    EquipmentDetail* equipmentDetail{};
    SCENE(ChosenRewardPackage, equipmentDetail)
};

class PetSpecialPackage : public ChosenRewardPackage {
    bool Choose(const std::vector<int32_t>& picks) override;
    void ShowDetail(int32_t id) override;

    PopInPanel* petDetail{};
    PetSlot* petIcon{};
    Text* petName{};
    PetAbilities* abilities{};
    SCENE(ChosenRewardPackage, petDetail, petIcon, petName, abilities)
};
