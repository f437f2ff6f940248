/*
 * Draws one piece, or the empty place, and reports taps on it. SetItem and SetItems both end in
 * SetIcon, which sets the pictures, stars and level and then has UpdateSlot work out the marks.
 * UpdateSlot can also be called alone when only the worn or collected state has changed.
 */
#include "equipment/inventory/EquipmentItemSlot.h"

#include "core/NumberText.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "ui/stack/NotificationUI.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(EquipmentItemSlot)

void EquipmentItemSlot::TemplateFilled() {
    // A template without a button is for show: it gets no taps.
    if (Button* button = node->Get<Button>()) button->onClick += [this] { OnClickSlot(); };
}

void EquipmentItemSlot::SetItem(Equipment::Item shown) {
    item = std::move(shown);
    // Cells are used again, so the stack and number of the former content must go.
    stacked.clear();
    textOwnCount->text.clear();
    SetIcon();
}

void EquipmentItemSlot::SetItems(Equipment::Items stack) {
    // SetItem runs first because it clears the stack and the number set below. Three like pieces
    // show the first one and "x3"; an empty stack shows no number.
    SetItem(stack.empty() ? nullptr : stack.front());
    stacked = std::move(stack);
    if (item) textOwnCount->text = Format("x{0}", stacked.size());
}

void EquipmentItemSlot::SetIcon() {
    using Pictures = GameResourceManager;
    imgBg->sprite = Pictures::GetGradedSlotBackgroundSprite(item ? item->grade : 0);
    imgIcon->sprite = item ? Pictures::GetEquipmentIcon(item->id, item->grade) : Sprite();
    imgGrade->sprite = item ? Pictures::GetGradeAlfabatIcon(item->grade) : Sprite();
    ShowCells(star, item ? size_t(item->star) : 0);
    itemLevelTextRoot->SetActive(item != nullptr);
    // An empty place loses its outline here. With a piece the outline is left alone, so whoever
    // binds the slot sets it after SetItem.
    if (item) itemLevelText->text = NumberText(item->level);
    else SetSelected(false);
    if (emptySlotIcon) emptySlotIcon->SetActive(!item);
    if (noti && !isHeroStatusSlot) noti->SetKey(item ? item->RedDotPath() : "");
    UpdateSlot();
}

bool EquipmentItemSlot::IsMarkedAsWorn() const {
    // With a preset its list alone decides, and showEquippedIcon is not asked.
    if (previewPresetId > 0) return PlayerDataManager::IsEquippedOnPreset(item.get(), previewPresetId);
    return showEquippedIcon && item && item->Equipped;
}

void EquipmentItemSlot::UpdateSlot() {
    const bool worn = IsMarkedAsWorn();
    equippedIcon->SetActive(worn);
    blocker->SetActive(worn && showBlockerOnEquipped);
    if (collectionSlot)
        collectionSlot->SetActive(item && PlayerDataManager::GetGamePlayData().IsCollected(item->CollectionKey()));
}

// The dot goes out first, so that the refresh that follows a tap takes it from the like pieces too.
void EquipmentItemSlot::OnClickSlot() {
    HideNoti();
    if (pointerDownTween) Squash();
    OnEventClickSlot(*this);
}

void EquipmentItemSlot::HideNoti() {
    if (noti && !noti->key.empty()) noti->Hide();
}

void EquipmentItemSlot::Squash() {
    constexpr double kAmount = 0.05, kStep = 0.1;
    // A quick second tap would otherwise leave two sequences pulling at the same scale.
    Tweens::KillAll(face);
    Tween& squash = Sequence(face).Real();
    // Width and height go 0.95 by 1.05, then 1.05 by 0.95, then 1 by 1, each step taking 0.1. The
    // closing 0.0 brings back the normal size, also after an earlier squash was cut short.
    for (const double wider : {-kAmount, kAmount, 0.0})
        squash.Then(ScaleXTo(face, 1 + wider, kStep)).With(ScaleYTo(face, 1 - wider, kStep));
}
