/*
 * Previews the next step of a card beside its present state, lists the materials and carries out
 * the upgrade. SetUpgradeTarget comes first, then opening draws the target. Cards::Upgrade changes
 * the record at once, but the window is redrawn only after the effect, and further presses are
 * ignored until then. When no step is left, UpdateView closes the window, and closing runs the
 * callback of the caller.
 */
#include "cards/screens/PopupMonsterUpgrade.h"

#include "cards/model/CardRecords.h"
#include "cards/model/CardUpgrade.h"
#include "cards/widgets/CardParts.h"
#include "cards/widgets/MonsterCardCell.h"
#include "cards/widgets/SynergyInfoRect.h"
#include "data/Localize.h"
#include "engine/canvas/IgnorePresses.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupMonsterUpgrade)

void PopupMonsterUpgrade::Created() {
    upgradeButton->onClick += [this] { OnClickUpgrade(); };
}

void PopupMonsterUpgrade::SetUpgradeTarget(Cards::CardPtr card, int inPreset, std::function<void()> afterClosing) {
    target = std::move(card);
    presetId = inPreset;
    closed = std::move(afterClosing);
}

void PopupMonsterUpgrade::OnOpened() {
    ShowAll(particles, false);
    PopupModel::OnOpened();
    UpdateView();
}

bool PopupMonsterUpgrade::MayClose() const { return !animating; }

void PopupMonsterUpgrade::OnClosed() {
    PopupModel::OnClosed();
    // The callback is taken out before it is called, so it runs once and may set a new target
    // without having it wiped afterwards.
    if (const auto tell = std::exchange(closed, nullptr)) tell();
}

void PopupMonsterUpgrade::UpdateView() {
    if (!target) return;
    // Stops before NextStep is asked for a step that the card cannot take. A card that is already
    // finished thus closes the window as soon as it opens.
    if (target->IsMaxValue() || !target->CanSSSGradeUp()) return Close();
    const MonsterCard next = Cards::NextStep(*target);
    monsterCardNameText->text = target->Name();
    currentCell->SetData(target);
    nextCell->SetSample(next);
    for (int line = 0; MonsterCardStatRect * stat : stats) stat->ShowUpgrade(*target, next, line++);
    ShowSynergies(next);
    ShowMaterials();
}

// All that the monster can have: the best card below SSS has them.
void PopupMonsterUpgrade::ShowSynergies(const MonsterCard& next) {
    const MonsterCard maxStarCard(target->monsterType, MonsterCard::MAX_GRADE - 1, MonsterCard::MAX_STAR);
    std::map<int, int> met;  // a card may have one synergy twice
    BindCells(synergy, maxStarCard.Synergies(), [&](SynergyIcon& icon, const Synergy& trait) {
        // Icons are matched by occurrence. If the best card has synergy 7 twice and the target
        // once, the first icon counts as owned; the second needs two, so it is new if the next
        // step has two and missing if not.
        const int nth = ++met[trait.Id];
        const auto has = [&](const MonsterCard& card) {
            return std::ranges::count(card.Synergies(), trait.Id, &Synergy::Id) >= nth;
        };
        icon.UpdateView(trait.Id);
        icon.ShowState(!has(*target) && has(next), !has(*target) && !has(next));
        icon.onClick.Set([this](int id) { synergyInfoRect->Open(id, presetId); });
    });
}

// One picture stands for all that an SSS card takes.
void PopupMonsterUpgrade::ShowMaterials() {
    const auto materials = Cards::MaterialsFor(*target);
    // A negative need is raised to 0 before the cast, which would otherwise turn it into a huge
    // number of cells.
    const auto need = size_t(std::max(Cards::MaterialsNeeded(*target), 0));
    const bool isSSS = target->grade == MonsterCard::MAX_GRADE;
    for (size_t i = 0; Node * place : ShowCells(materialRoot, isSSS ? 1 : need)) {
        MonsterCardCell& cell = *place->GetBelow<MonsterCardCell>().at(0);
        // With three needed and two found, the third place gets null.
        Cards::CardPtr shown = i < materials.size() ? materials[i] : nullptr;
        if (isSSS) shown = std::make_shared<MonsterCard>(Cards::MaterialKind(*target));
        cell.SetData(shown);
        cell.MarkEquipped(shown && shown->IsEquipped(presetId));
        i++;
    }
    materialCountText->text = Format("{0} <color=\"white\">({1}/{2})</color>",
                                     ToLocalizedString("monster_card_material"), materials.size(), need);
    // Without the test for need > 0, a need of 0 with no materials would count as complete. Only
    // the look changes here; a press still goes to Cards::Upgrade.
    upgradeButton->style = need > 0 && materials.size() == need ? "primary" : "unaffordable";
}

void PopupMonsterUpgrade::OnClickUpgrade() {
    if (animating || !target) return;
    if (PaidAction(this, "sfx_soul_upgrade", [this] { return Cards::Upgrade(target); })) PlayFXGradeup();
}

// The record has changed already; the window shows what was consumed until the effect is over.
void PopupMonsterUpgrade::PlayFXGradeup() {
    SetAnimating(true);
    // Nothing hides the particles after an effect, so they are switched off first to let each
    // upgrade start them anew.
    ShowAll(particles, false);
    ShowAll(particles, true);
    Pulse(nextCell->node, 1.2, 0.15, 0.4);
    After(0.8,
          [this] {
              // Must come before UpdateView: that may call Close, and MayClose refuses while
              // animating is set.
              SetAnimating(false);
              if (!IsOpened()) return;
              UpdateView();
              if (!IsOpened()) Input::IgnorePresses();  // the last star has closed it, and "Upgrade all" lies below
          })
        .For(this)
        .Real();
}

void PopupMonsterUpgrade::SetAnimating(bool on) {
    animating = on;
    closeByBackBlock = !on;
}
