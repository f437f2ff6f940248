/*
 * Rewrites its label each frame from the item it was handed or, without one, from the player's
 * token for `key`.
 */
#include "ui/widgets/PeriodicItemView.h"

#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/player/PlayerDataManager.h"
#include "data/time/PeriodicItem.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"

COMPONENT(PeriodicItemView)

void PeriodicItemView::EveryFrame() {
    const PeriodicItem* item = periodicItem.get();
    if (!item && PlayerDataManager::playerData) item = PlayerDataManager::GetDungeonToken(key);
    // With neither at hand, the label keeps its old text.
    if (!item) return;
    remainedTime->text =
        Format("{0}\n{1}\n{2},", Timer::TimeString(), Timer::GetRemained(item->TargetTime()), item->Count());
}
