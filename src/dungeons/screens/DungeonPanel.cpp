/*
 * Turns a dungeon and a level into the names, pictures and prizes that its panels show, and keeps
 * the entry counts and buttons current by polling while they are visible. A derived panel calls
 * ShowEntry, which stores the dungeon and level. The ticks and the start and sweep handlers read
 * these stored values when they run, so the handlers are wired once in Created and follow later
 * choices.
 */
#include "dungeons/screens/DungeonPanel.h"

#include "ads/AdSign.h"
#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/Localize.h"
#include "data/time/PeriodicItem.h"
#include "dungeons/screens/StartDungeon.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "rules/RewardFormulas.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/Ticker.h"

COMPONENT(DungeonTokens)
COMPONENT(SlidingPanel)

static constexpr double kTickSeconds = 0.2;

std::string DungeonName(eDungeon dungeon) {
    return std::string(Trim(ToLocalizedString(Dungeons::GetTitleKey(dungeon))));
}

Sprite DungeonPicture(eDungeon dungeon) {
    return GameResourceManager::GetSprite("dungeon_picture_" + NumberText(int(dungeon)));
}

std::string LevelName(eDungeon dungeon, int level) {
    // Levels count from 0 and are shown from 1: level 2 reads as 3, either before the floor word
    // or inside the level text.
    if (HasFloors(Dungeons::GetStageType(dungeon))) return NumberText(level + 1) + ToLocalizedString(TextKey::kFloor);
    return Format(ToLocalizedString("shop_step_level"), level + 1);
}

DungeonPrize DungeonPrize::Of(eDungeon dungeon, int level) {
    using Utils::GetThousandCommaText;
    using Pictures = GameResourceManager;
    switch (dungeon) {
        case eDungeon::Gold:
            return {Pictures::GetSprite("currency_gold"), GetThousandCommaText(Utils::GetGoldDungeonReward(level))};
        case eDungeon::Stone:
            return {Pictures::GetSprite("currency_gem"), GetThousandCommaText(Utils::GetStoneDungeonReward(level))};
        case eDungeon::Scroll:
            return {Pictures::GetSprite("currency_equipment_stone"),
                    GetThousandCommaText(Utils::GetEnhanceScroll(level))};
        // The remaining dungeons pay in gear, and the amount is a number of pieces.
        default:
            return {Pictures::GetSprite("reward_Eq"), NumberText(Dungeons::GetPieceCount(level))};
    }
}

void DungeonTokens::Follow(eDungeon dungeon) {
    // Time alone can change the count and the clock, so they are read afresh five times a second.
    TickWhileShown(
        node, [=, this] { Refresh(dungeon); }, kTickSeconds);
}

void DungeonTokens::Refresh(eDungeon dungeon) {
    const PeriodicItem* token = Dungeons::GetToken(dungeon);
    // A dungeon without a token has nothing to count, and the labels keep their state.
    if (!token) return;
    const TimeSpan wait = Timer::GetRemainedSpan(token->TargetTime());
    goFreeEnter->SetActive(!Dungeons::NeedsAd(dungeon));
    goAdEnter->SetActive(Dungeons::NeedsAd(dungeon));
    enterCnt->text = Format("{0}/{1}", token->Count(), token->Max());
    // The limit shown for entries by ad is a fixed 1, unlike the token's own maximum above.
    adEnterCnt->text = Format("{0}/{1}", token->adFreeCount, 1);
    // The clock is hidden when the tokens are full, and also when the target time has passed,
    // which would give a negative wait.
    timeBox->SetActive(!token->IsFull() && wait.TotalSeconds() >= 0);
    if (timeBox->ActiveSelf()) remainedTime->text = Utils::GetClockText(wait);
}

void SlidingPanel::Shown() {
    // A slide still running from an earlier showing would pull at the same node as the new one.
    Tweens::KillAll(node);
    SlideUp(node);
}

void DungeonPanel::Created() {
    buttonStart->onClick += [this] { StartDungeon({dungeon, selected}); };
    buttonSweep->onClick += [this] { StartDungeon({dungeon, selected, eDungeonEnterType::ImmediateClear}); };
    // The event is shared by the dungeon panels, so one that is not on screen ignores it.
    Dungeons::OnSwept.Add(this, [this] {
        if (node->Active()) OnSwept();
    });
}

void DungeonPanel::ShowEntry(eDungeon shown, int level) {
    // Both fields are stored before the ticking starts, because RefreshButtons reads them.
    dungeon = shown;
    selected = level;
    picture->sprite = DungeonPicture(dungeon);
    dungeonName->text = DungeonName(dungeon);
    about->text = ToLocalizedString("dungeon_about_" + NumberText(int(dungeon)));
    entries->Follow(dungeon);
    TickWhileShown(
        node, [this] { RefreshButtons(); }, kTickSeconds);
}

// A button that looks off still answers, and says why.
void DungeonPanel::RefreshButtons() {
    const bool open = Dungeons::IsOpen(dungeon, selected), byAd = Dungeons::NeedsAd(dungeon);
    // Starting takes an open level and an entry. The style shows the two together, while the icon
    // below tells a locked level apart.
    const bool possible = open && Dungeons::HasEntry(dungeon);
    // The lock comes first: a closed level shows it even when the entry would be paid by an ad.
    buttonStart->icon = buttonSweep->icon = GameResourceManager::GetSprite(!open  ? "lock"
                                                                           : byAd ? AdSign::Picture()
                                                                                  : "dungeon_token");
    buttonStart->style = !possible ? "unaffordable" : byAd ? "good" : "primary";
    buttonSweep->style = possible ? "good" : "unaffordable";
    // A level that cannot be swept hides the button; one that can, but has no entry left, only
    // dims it.
    buttonSweep->node->SetActive(Dungeons::CanSweep(dungeon, selected));
}
