#include "equipment/hero/HeroStatus.h"

#include "data/Localize.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "dungeons/model/MasterTrial.h"
#include "engine/scene/Template.h"
#include "equipment/hero/SetBuffPanel.h"
#include "equipment/inventory/EquipmentItemSlot.h"
#include "equipment/inventory/PopupEquipmentDetail.h"
#include "equipment/model/Wearing.h"
#include "growth/model/TitleRecords.h"
#include "growth/titles/TitleDataItem.h"
#include "progression/tutorial/TutorialImage.h"
#include "rules/HeroStatSystem.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/CommonButton.h"
#include "ui/widgets/HeroPreview.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/StatUISet.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/TweenEx.h"

COMPONENT(HeroStatus)

void HeroStatus::Created() {
    for (int type = 1; EquipmentItemSlot * slot : equipmentSlots)
        slot->OnEventClickSlot += [this, type = eEquipType(type++)](EquipmentItemSlot&) {
            PopupEquipmentDetail::OpenAt(type, SelectedWeaponIndex);
        };
    weaponGroup->OnEventChangeIndex += [this] { OnClickChangeWeaponIndex(weaponGroup->CurrentSelectedTabIndex - 1); };
    SlotOf(eEquipType::Weapon).Get<TutorialImage>()->onGetFocused = [this] { OnClickChangeWeaponIndex(1); };
    buttonAutoEquip->onClick += [this] { OnClickAutoEquip(); };
    buttonFigure->onClick += [this] { OnClickSpineAttack(); };
    buttonEquipmentCollections->onClick += [] { PopupManager::Open(PopupType::EquipmentCollection); };
    buttonSmithy->onClick += OnClickOpenSmithyPopup;
    buttonOpenTitlePopup->onClick += OnClickOpenTitlePopup;
    buttonDiceInfo->onClick += [this] { diceInfo->Open(); };
    figure->onComplete.Add(this, [this](const std::string&) {
        if (!figure->Looping()) figure->Play("Idle", true);
    });

    const auto refresh = [this](auto&&...) {
        if (Active()) OncePerFrame(this, "refresh", [this] { UpdateView(); });
    };
    EquipmentInventory::OnUpdateEquipInfo.Add(this, refresh);
    EquipmentInventory::OnUpdateInventory.Add(this, refresh);
    TitleStatSystem::OnUpdateTitleStats.Add(this, refresh);
    TitleStatSystem::OnEventUpdateTitleDatas.Add(this, refresh);
    HeroStatSystem::OnUpdatePowerUI.Add(this, [this] {
        if (Active()) UpdateStats();
    });
}

Node& HeroStatus::SlotOf(eEquipType type) const { return *equipmentSlots.at(size_t(type) - 1)->node; }

// ---- Showing

void HeroStatus::UpdateView() {
    for (int type = 1; EquipmentItemSlot * slot : equipmentSlots)
        slot->SetItem(Equipment::WornAt(eEquipType(type++), SelectedWeaponIndex));
    weaponGroup->CurrentSelectedTabIndex = SelectedWeaponIndex + 1;
    weaponSlotName->text = ToLocalizedString(Format("eq_type_{0}", SelectedWeaponIndex + 1));
    buttonAutoEquip->SetState(Equipment::AutoEqCheck() ? CommonButton::State::Enabled : CommonButton::State::Disabled);
    UpdateStats();
    RefreshSkin();
    UpdateTitleUI();
    ShowLocks();
}

void HeroStatus::UpdateStats() {
    const HeroStatSystem* stats = HeroStatSystem::Instance.Get();
    if (!stats) return;
    statUISet->BindedData = stats->GetStatPreview(SelectedWeaponIndex);
    statUISet->UpdateView();
    setBuff->UpdateEquipmentBuffUI(stats->equipmentBuffSystem.Grade);

    const int64_t power = stats->GetHeroForce(), before = std::exchange(shownPower, power);
    if (power == before) return;
    Tweens::KillAll(heroForce->node);
    heroForce->text = Utils::GetThousandCommaText(before > 0 ? before : power);
    if (before > 0) TweenEx::DOTextLong(heroForce, before, power, 0.4).Real();
}

void HeroStatus::RefreshSkin() {
    Equipment::Item weapon = Equipment::WornAt(eEquipType::Weapon, SelectedWeaponIndex);
    if (!weapon) weapon = Equipment::WornAt(eEquipType::Weapon, 1 - SelectedWeaponIndex);
    if (weapon) figure->ShowOwn(weapon->weaponClass);
}

void HeroStatus::UpdateTitleUI() {
    constexpr double kBadgeWidth = 44;
    const auto title = PlayerDataManager::GetTitleDataSet().GetEquippedTitleData();
    titleDataItem->node->SetActive(title != nullptr);
    rectTitleLocked->SetActive(!title);
    titleDataItem->SetTitleDataRestrictSize(title, kBadgeWidth);
    titleDataItem->UpdateView();
}

// Titles are earned in the Master's Trial. Dice change the lines that only SSS gear has, in the smithy.
void HeroStatus::ShowLocks() {
    titlesLock->SetActive(!MasterTrial::IsUnlocked());
    for (Node* lock : {smithyLock, diceLock}) lock->SetActive(!Equipment::HasSSSEquipment());
}

// ---- Acting

void HeroStatus::OnClickChangeWeaponIndex(int index) {
    SelectedWeaponIndex = index;
    if (HeroStatSystem::Instance) HeroStatSystem::Instance->selectedWeaponIndex = index;
    UpdateView();
}

void HeroStatus::OnClickAutoEquip() {
    if (!PaidAction(this, "sfx_item_equip", Equipment::AutoEquip)) return;
    // The slots still show what was worn before.
    for (int type = 1; EquipmentItemSlot * slot : equipmentSlots)
        if (slot->Item() != Equipment::WornAt(eEquipType(type++), SelectedWeaponIndex))
            Pulse(slot->node, 1.2, 0.08, 0.25);
}

void HeroStatus::OnClickSpineAttack() { figure->Play("Attack", false); }

void HeroStatus::OnClickOpenSmithyPopup() {
    if (Equipment::HasSSSEquipment()) PopupManager::Open(PopupType::TranscendenceSmithy);
    else GameUIManager::ShowAlert("need_sss_equipment");
}

void HeroStatus::OnClickOpenTitlePopup() {
    if (MasterTrial::IsUnlocked()) PopupManager::Open(PopupType::Title);
    else GameUIManager::ShowUnlockStageAlert(MasterTrial::UnlockStage());
}
