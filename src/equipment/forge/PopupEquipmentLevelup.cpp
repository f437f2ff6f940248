#include "equipment/forge/PopupEquipmentLevelup.h"

#include "data/Announce.h"
#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "equipment/inventory/EquipmentWidgets.h"
#include "equipment/model/Forging.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/StatUISet.h"
#include "ui/windows/PopupAsk.h"

COMPONENT(PopupEquipmentLevelup)

void PopupEquipmentLevelup::Created() {
    buttonLevelUp->OnEventSubCurrency += [this](CurrencyButton&) { OnClickLevelUp(); };
    buttonResetLevel->onClick += [this] { OnClickReset(); };
}

void PopupEquipmentLevelup::UpdateView() {
    const EquipmentItem& item = *SelectedItem;
    const bool capped = item.IsMaxLevel(), fullyGrown = Equipment::IsFullyGrown(item);
    levelMaxRect->SetActive(fullyGrown);
    needUpgradeRect->SetActive(capped && !fullyGrown);
    scrollCntRoot->SetActive(!capped);
    nextLevelRoot->SetActive(!capped);
    buttonResetLevel->node->SetActive(item.level > 1);

    selectedEquipmentSlot->SetItem(SelectedItem);
    ShowItemName(*itemName, SelectedItem);
    currentLevel->text = NumberText(item.level);
    nextLevel->text = NumberText(item.level + 1);
    maxLevel->text = Format(ToLocalizedString("ui_text_eq_max_level"), item.MaxLevel());
    levelGauge->SetValue(double(item.level) / std::max(item.MaxLevel(), 1));
    ShowGain(*equipmentStatUISet, *Equipment::AtNextLevel(item));

    buttonLevelUp->node->SetActive(!fullyGrown);
    buttonLevelUp->UpdateButton(item.LevelUpCost(), capped ? CommonButton::State::Disabled : CommonButton::State::None);
}

void PopupEquipmentLevelup::OnClickLevelUp() {
    const auto levelUp = [this] { return Equipment::LevelUp(*SelectedItem); };
    PaidAction(this, "sfx_etc_levelup", levelUp, [this] {
        UpdateView();
        PlayEffect();
        Pulse(selectedEquipmentSlot->node, 1.12, 0.05, 0.12);
    });
}

void PopupEquipmentLevelup::OnClickReset() {
    const uint64_t refund = SelectedItem->GetUsedScroll(), gems = Equipment::ResetPrice();
    if (refund == 0) return Announce::Alert("popup_eq_reset_fail");
    PopupAsk::AskFor({.title = ToLocalizedString("popup_ask_eq_reset_title"),
                      .content = Format(ToLocalizedString("popup_ask_eq_reset_content"), gems, refund),
                      .gems = gems,
                      .refundLabel = ToLocalizedString("ui_ask_desc_reset_scroll"),
                      .refundIcon = GameResourceManager::GetCurrencyIcon(CurrencyType::EQUIPMENT_STONE),
                      .refund = refund,
                      .reset = [this, item = SelectedItem] {
                          const bool done = Equipment::ResetLevel(*item);
                          UpdateView();
                          return done;
                      }});
}
