#include "skills/screens/RuneSlot.h"

#include "core/NumberText.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "skills/model/SkillRecords.h"
#include "skills/model/SkillSpecs.h"
#include "ui/stack/NotificationUI.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(RuneSlot)

void RuneSlot::TemplateFilled() {
    if (auto* button = node->Get<Button>()) button->onClick += [this] { OnSlotClicked(*this); };
}

void RuneSlot::SetData(Rune* rune, bool redDot) {
    BindedData = rune;
    lockIcon->SetActive(false);
    addSlotIcon->SetActive(false);
    notificationUI->UpdateView(redDot);

    const RuneSpecData* row = rune ? SpecDataManager::GetRuneSpecdata(rune->id) : nullptr;
    icon->enabled = row != nullptr;
    if (!row) return;
    icon->sprite = GameResourceManager::GetRuneIcon(row->icon_id);
    icon->look = rune->Locked() ? Look::Grey : Look::Normal;
}

void RuneSlot::SetBarred() {
    SetData(nullptr);
    lockIcon->SetActive(true);
    txtUnlockLv->text.clear();
}

bool RuneSlot::SetToLock(size_t index, int skillLevel) {
    const int needed = Rune::UnlockLevels.at(index);
    const bool reached = skillLevel >= needed;
    SetData(nullptr, reached);
    lockIcon->SetActive(!reached);
    addSlotIcon->SetActive(reached);
    txtUnlockLv->text = "Lv." + NumberText(needed);
    return reached;
}

void RuneSlot::PlayEquipEffect() {
    eqFx->node->SetActive(true);
    eqFx->Play();
    PopIn(icon->node, 0.25).Real();
}
