/*
 * Draws one clover and handles its buttons. Init ties the cell to a slot, after which a tick
 * redraws it from Clovers every 0.15 seconds while it is shown, so time and gauge need no notices.
 * Changes go through Clovers as well, and the cell redraws at once afterwards. The speed slot
 * differs: it has step buttons and a chosen speed in place of a countdown and an offer.
 */
#include "growth/clovers/CellClover.h"

#include <utility>

#include "ads/BuyForAd.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/Stat.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "growth/model/Clovers.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/CloverFormulas.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/Ticker.h"

COMPONENT(CellClover)

void CellClover::Init(int32_t ownSlot) {
    slot = ownSlot;
    button->onClick += [this] { OnClickButton(); };
    slower->onClick += [this] { OnClickGameSpeed(-1); };
    faster->onClick += [this] { OnClickGameSpeed(1); };
    TickWhileShown(
        node, [this] { RefreshUI(); }, 0.15);
}

void CellClover::RefreshUI() {
    const CloverSpecData* row = Clovers::Row(slot);
    if (!row) return;
    levelText->text = Format("Lv.{0}", row->lv);
    statName->text = ToLocalizedString("clover_stat_" + row->stat_key);
    if (slot == Clovers::kSpeedSlot) RefreshGameSpeedBtn();
    else statValue->text = Format("+{0}%", Utils::GetStatUI(row->stat_key, row->stat_value, true));
    RefreshBuffTime();
}

void CellClover::RefreshBuffTime() {
    const bool active = Utils::IsCloverActive(slot), ready = Utils::CloverLevelUpCheck(slot);
    const bool timed = slot != Clovers::kSpeedSlot;
    leaf->look = active ? Look::Normal : Look::Grey;
    activeLight->SetActive(active);
    timeRing->fill = active ? Clovers::GetEndTimePer(slot) : 0;
    // Only a lit clover with an end counts down: 125 seconds read 02:05, while an endless one and
    // the speed slot show no time.
    const bool counts = active && timed && !Clovers::AreEndless();
    const int32_t seconds = Clovers::SecondsLeft(slot);
    timeText->text = counts ? Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60) : "";
    // A waiting level hides the offer, because the same press would take the level first.
    offer->SetActive(timed && !active && !ready);
    adIcon->SetActive(!Clovers::free);
    levelUpMark->SetActive(ready);
    speedButtons->SetActive(!timed);
    expGauge->color = active ? expOn : expOff;
    expGauge->SetValue(Clovers::ExpShare(slot));
}

void CellClover::RefreshGameSpeedBtn() {
    slower->style = Clovers::CanStepSpeed(-1) ? "normal" : "unaffordable";
    faster->style = Clovers::CanStepSpeed(1) ? "normal" : "unaffordable";
    statValue->text = Format("x{0}", Clovers::ChosenSpeed());
}

void CellClover::OnClickButton() {
    if (!Clovers::Row(slot)) return;
    // Checked before the active state, so a level can be taken while the clover is lit.
    if (Utils::CloverLevelUpCheck(slot)) {
        Clovers::LevelUp(slot);
        Celebrate();
        return Announce::Alert("clover_levelUp");
    }
    if (Utils::IsCloverActive(slot)) return;
    // The speed clover can't be lit by a press; the player gets a message instead.
    if (slot == Clovers::kSpeedSlot) return Announce::Alert("clover_ad_toast_message");

    // The advertisement may end after the window is gone.
    const auto activate = [cell = Ref(this), lit = slot] {
        ZTSound::PlaySound("sfx_buff");
        // The slot was copied into the lambda, so the buff is granted even if the cell no longer
        // exists; only the celebration needs the cell.
        Clovers::ActivateBuff(lit);
        if (cell) cell->Celebrate();
    };
    // The exchange spends the free use as it reads it, so the next press goes through the
    // advertisement.
    if (std::exchange(Clovers::free, false)) activate();
    else BuyForAd("CloverBuff", {.available = {}, .grant = activate});
}

void CellClover::OnClickGameSpeed(int32_t addIdx) {
    Clovers::StepSpeed(addIdx);
    RefreshGameSpeedBtn();
}

void CellClover::Celebrate() {
    RefreshUI();
    effect->Play();
    Pulse(leaf->node, 1.3, 0.08, 0.2);
}
