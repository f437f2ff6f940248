// The two lessons in the equipment window. Which slots they point at depends on what the player owns.
#include "equipment/hero/HeroStatus.h"
#include "equipment/inventory/EquipmentInventoryModel.h"
#include "equipment/inventory/PopupEquipmentDetail.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/Wearing.h"
#include "progression/tutorial/TutorialImage.h"
#include "progression/tutorial/TutorialManager.h"
#include "progression/tutorial/TutorialUIElement.h"
#include "ui/stack/PopupManager.h"

// False: the window lists no such piece.
static bool PointAtPiece(std::string key, int weaponSlot, const std::function<bool(const EquipmentItem&)>& wanted) {
    const eEquipType type = TutorialManager::equipmentTutorialType;
    PopupEquipmentDetail& window = PopupEquipmentDetail::Get();
    window.SetPage(int(type) + (type == eEquipType::Weapon ? weaponSlot : 1));
    window.SetEqClass(TutorialManager::equipmentTutorialClass);
    const EquipmentItemSlot* slot = window.InventoryModel().FindSlot(wanted);
    if (slot) TutorialImage::Attach(*slot->node, std::move(key));
    return slot != nullptr;
}

void TutorialManager::PrepareGradeUpLesson(const EquipmentItem& item) {
    equipmentTutorialGrade = item.grade;
    equipmentTutorialClass = PopupEquipmentDetail::forceTab = item.weaponClass;
    equipmentTutorialType = item.equipType;
    const HeroStatus* gear = PopupManager::GetPopup(PopupType::Hero)->node->GetBelow<HeroStatus>().at(0);
    TutorialImage::Attach(gear->SlotOf(item.equipType), "eq_slot_grade_up");
}

void TutorialManager::PointAtPieceToUpgrade() {
    const auto isAlike = [](const EquipmentItem& item) {
        return item.equipType == equipmentTutorialType && item.weaponClass == equipmentTutorialClass &&
               item.grade == equipmentTutorialGrade;
    };
    TutorialUIElement::cancel =
        !PointAtPiece("eq_detail_slot_grade_up", Equipment::SlotForWeapon(equipmentTutorialClass), isAlike);
}

void TutorialManager::PointAtBow() {
    equipmentTutorialClass = eWeaponClass::Bow;
    equipmentTutorialType = eEquipType::Weapon;
    PointAtPiece("eq_detail_slot_2", 1,
                 [](const EquipmentItem& item) { return item.weaponClass == eWeaponClass::Bow; });
}

void TutorialManager::ForgetEquipmentLesson() {
    equipmentTutorialClass = PopupEquipmentDetail::forceTab = eWeaponClass::None;
    equipmentTutorialType = eEquipType::None;
}
