// One piece of equipment, a stack of like ones, or an empty place: the templates equipment/Slot and, for the finger,
// equipment/TapSlot. Both take any size.
#pragma once

#include "engine/canvas/Widgets.h"
#include "equipment/model/Bag.h"

class NotificationUI;

class EquipmentItemSlot : public Component {
public:
    void SetItem(Equipment::Item shown);                                 // empty: nothing
    void SetItems(Equipment::Items stack);                               // the first, with their number
    void UpdateSlot();                                                   // its marks: worn, collected
    void SetPreviewPreset(int presetId) { previewPresetId = presetId; }  // above 0: "worn" means listed by that preset
    void SetSelected(bool selected) { outline->SetActive(selected); }

    void OnClickSlot();
    void HideNoti();  // puts out the red dot of its piece
    ControlNotice<EquipmentItemSlot&> OnEventClickSlot;

    const Equipment::Item& Item() const { return item; }
    const Equipment::Items& EquipmentItems() const { return stacked; }

    void TemplateFilled() override;

private:
    void SetIcon();
    bool IsMarkedAsWorn() const;
    void Squash();

    Node* face{};
    Image *imgBg{}, *imgIcon{}, *imgGrade{};
    Node* star{};  // the others are its clones
    Node *outline{}, *equippedIcon{}, *blocker{}, *itemLevelTextRoot{};
    Text *itemLevelText{}, *textOwnCount{};
    Optional<Node> emptySlotIcon;
    Optional<Node> collectionSlot;  // shown on a piece that the player has ever had
    Optional<NotificationUI> noti;
    bool isHeroStatusSlot = false;  // its red dot keeps the key of the template
    bool pointerDownTween = true;
    bool showEquippedIcon = true, showBlockerOnEquipped = false;
    SCENE(Component, face, imgBg, imgIcon, imgGrade, star, outline, equippedIcon, blocker, itemLevelTextRoot,
          itemLevelText, textOwnCount, emptySlotIcon, collectionSlot, noti, isHeroStatusSlot, pointerDownTween,
          showEquippedIcon, showBlockerOnEquipped)

    Equipment::Item item;
    Equipment::Items stacked;
    int previewPresetId = 0;
};
