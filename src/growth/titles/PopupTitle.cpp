/*
 * Runs the window of titles and the cells of its list. The chosen tab picks the weapon class whose
 * titles are listed, and a separate item shows the equipped title. Cells only ask TitleSystem to
 * equip or unequip; the window redraws when TitleStatSystem announces that the titles have
 * changed.
 */
#include "growth/titles/PopupTitle.h"

#include "data/Localize.h"
#include "dungeons/screens/CellDungeonMaster.h"
#include "engine/scene/Template.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/TitleRecords.h"
#include "growth/model/TitleStatSystem.h"
#include "growth/model/TitleSystem.h"
#include "growth/titles/TitleDataItem.h"
#include "ui/frame/BottomBar.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/EffectiveScroll.h"
#include "ui/widgets/SelectGroup.h"

COMPONENT(PopupTitle)
COMPONENT(TitleDataCell)

void PopupTitle::Created() {
    // Nothing is subscribed yet, so this does not list the titles; OnOpened does that.
    selectGroup->ForceMove(1);
    selectGroup->OnEventChangeIndex += [this] { ListLadder(); };
    TitleStatSystem::OnEventUpdateTitleDatas.Add(this, [this] {
        titleList->OnDataChanged();
        ShowEquipped();
    });
}

void PopupTitle::OnOpened() {
    PopupModel::OnOpened();
    ListLadder();
    ShowEquipped();
}

void PopupTitle::ListLadder() {
    titleList->SetCellDatas<TitleDataCell>(
        TitleSystem::GetTitleDatasByWeaponClass(selectGroup->CurrentSelectedTabIndex));
}

// Without an equipped title the text takes the item's place. The null is still passed on, so that
// the item lets go of the title it showed before.
void PopupTitle::ShowEquipped() {
    const auto shown = TitleSystem::EquippedTitleData();
    titleStateText->SetActive(!shown);
    currentEquippedTitle->node->SetActive(shown != nullptr);
    currentEquippedTitle->SetTitleData(shown);
    currentEquippedTitle->UpdateView();
}

void TitleDataCell::Created() {
    // The title is read when the button is pressed, so a cell that has since been given another
    // title acts on the one it shows now.
    equipButton->onClick += [this] { TitleSystem::TryEquipTitle(titleDataItem->CurrentTitleData.get()); };
    unequipButton->onClick += [this] { TitleSystem::TryUnequipTitle(titleDataItem->CurrentTitleData.get()); };
    navigateButton->onClick += [this] { GoToDungeon(); };
}

// The title must not be null, as its spec is read below.
void TitleDataCell::UpdateView(const std::shared_ptr<TitleData>& title) {
    using enum TitleDataItem::eState;
    titleDataItem->SetTitleData(title);
    titleDataItem->UpdateView();
    floorText->text = NumberText(title->SpecData()->dungeon_level) + ToLocalizedString(TextKey::kFloor);
    // The state is worked out by the item's UpdateView, so it must be read after that call. Locked
    // leaves only the way to the dungeon, Unlocked the equip button, and Equipped the unequip
    // button with the frame.
    const auto state = titleDataItem->CurrentState;
    navigateButton->node->SetActive(state == Locked);
    equipButton->node->SetActive(state == Unlocked);
    unequipButton->node->SetActive(state == Equipped);
    equippedFrame->SetActive(state == Equipped);
}

void TitleDataCell::GoToDungeon() const {
    // Read before the windows change, since closing the title window may take this cell with it.
    const int weaponClass = titleDataItem->CurrentTitleData->SpecData()->weapon_class;
    BottomBar::OnClickBtn(BottomBar::kDungeon);
    // If the dungeon window did not open, the player stays in the title window instead of being
    // left with neither.
    if (!PopupManager::IsOpened(PopupType::Dungeon)) return;
    PopupManager::Close(PopupType::Title);
    CellDungeonMaster::OnClickDungeon(weaponClass);
}
