/*
 * Shows a card for each dungeon and opens the matching panel over them. Each card polls its own
 * state while visible, so unlocks, prizes and entries stay current without being told. The scroll
 * dungeon has a panel of its own and the others share the level panel, which is opened with the
 * chosen dungeon.
 */
#include "dungeons/screens/PopupDungeon.h"

#include "core/NumberText.h"
#include "dungeons/modes/RelicsDungeon.h"
#include "dungeons/screens/CellDungeonMaster.h"
#include "dungeons/screens/PopupDungeonDetail.h"
#include "engine/scene/Template.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(CellDungeon)
COMPONENT(PopupDungeon)
COMPONENT(PopupDungeonExit)

void CellDungeon::Created() {
    picture->sprite = DungeonPicture(dungeon);
    entries->Get<DungeonTokens>()->Follow(dungeon);
    TickWhileShown(node, [this] { Refresh(); });
}

void CellDungeon::Refresh() {
    const bool unlocked = Dungeons::IsUnlocked(dungeon);
    dungeonName->text = DungeonName(dungeon);
    lockLevel->text = "LV." + NumberText(Dungeons::GetUnlockLevel(dungeon));
    picture->look = unlocked ? Look::Normal : Look::Grey;
    goLock->SetActive(!unlocked);
    // A locked card shows neither its effect, prize nor entries, only the lock with the level it
    // needs.
    ShowAll({goFx, prize, entries}, unlocked);

    // The scroll card advertises the first floor of its list, the other cards the current level.
    const int next = dungeon == eDungeon::Scroll ? Dungeons::GetFirstListedFloor() : Dungeons::GetCurrentLevel(dungeon);
    const DungeonPrize won = DungeonPrize::Of(dungeon, next);
    nextLevel->text = LevelName(dungeon, next);
    prizeIcon->sprite = won.icon;
    prizeAmount->text = won.amount;
    // The need for an ad is tested first, so it decides the style even if an entry is available.
    entries->Get<Panel>()->style = Dungeons::NeedsAd(dungeon)    ? "buttonGood"
                                   : Dungeons::HasEntry(dungeon) ? "buttonPrimary"
                                                                 : "buttonDisabled";
}

void PopupDungeon::Created() {
    for (CellDungeon* cell : cells) cell->button->onClick += [this, cell] { OnClickDungeon(cell->dungeon); };
}

void PopupDungeon::OnClickBackKey() {
    // Back closes one open panel and keeps the window; with no panel open it closes the window
    // itself.
    for (Node* panel : {levelPanel->node, scrollPanel, masterPanel->node})
        if (panel->ActiveSelf()) return panel->SetActive(false);
    Close();
}

void PopupDungeon::OnClickDungeon(eDungeon dungeon) {
    if (!Dungeons::CheckUnlocked(dungeon)) return;
    if (dungeon == eDungeon::Scroll) scrollPanel->SetActive(true);
    else levelPanel->Open(dungeon);
}

void PopupDungeonExit::Created() {
    buttonStay->onClick += [this] { Close(); };
    buttonLeave->onClick += [this] { OnClickExit(); };
}

void PopupDungeonExit::OnClickExit() {
    Close();
    // No scroll dungeon may exist by now, in which case closing the popup is all that happens.
    if (RelicsDungeon::ins) RelicsDungeon::ins->ExitDungeon();
}
