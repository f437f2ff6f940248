/*
 * Shows the equipment mileage as a gauge that can be claimed, above or beside nothing but a row of
 * sample pieces that slides on without end. The gauge gets its numbers from the overrides below
 * and is refreshed by the mileage notice. The row runs from Shown to Hidden, each round starting
 * the next.
 */
#include "equipment/mileage/EquipmentSummonUI.h"

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "equipment/inventory/EquipmentItemSlot.h"
#include "equipment/model/Mileage.h"
#include "ui/rewards/CellReward.h"

COMPONENT(EquipmentSummonUI)

static Equipment::Items MakeSamples() {
    constexpr int kLastSampleSeries = 25;
    Equipment::Items samples;
    // The grades and their order are fixed and only the series is drawn by chance, so each grade
    // from 1 to 5 turns up in a round of six.
    for (const int grade : {5, 4, 3, 5, 2, 1})
        samples.push_back(std::make_shared<EquipmentItem>(Random::Within(1, kLastSampleSeries), grade, 0));
    return samples;
}

void EquipmentSummonUI::Created() {
    MilageUI::Created();
    PlayerDataManager::OnUpdateEquipmentMilage.Add(this, [this] { UpdateView(); });
    buttonDetail->onClick += [this] { ShowAlert(); };
}

void EquipmentSummonUI::Shown() {
    descText->text =
        Format(ToLocalizedString("equipment_mileage_desc_001"), NumberText(Equipment::MileageTarget(), "N0"));
    // The description needs no player, but the gauge reads the player's mileage and has to wait
    // for the data.
    if (PlayerDataManager::Instance) UpdateView();
    StartCarousel();
}

// Without this the row would go on in the hidden window, as each round starts another.
void EquipmentSummonUI::Hidden() { Tweens::KillAll(sampleRow); }

// ---- The gauge

float EquipmentSummonUI::Current() const { return float(PlayerDataManager::GetEquipmentMilage()); }
float EquipmentSummonUI::Target() const { return float(Equipment::MileageTarget()); }
bool EquipmentSummonUI::IsRewardable() const { return Equipment::CanClaimMileage(); }

void EquipmentSummonUI::ProcessReward() {
    const std::vector<RewardData> rewards = Equipment::ClaimMileage();
    // A claim that yields nothing ends here, without sound or popup.
    if (rewards.empty()) return;
    CellReward::fxGradeChangeLock = true;
    ZTSound::PlaySound("sfx_item_spawn");
    Announce::Reward(eRewardPopupType::Dungeon, ToLocalizedString("ui_eq_milage_reward"), "", rewards);
}

// ---- The carousel

// The row slides by one slot, and jumps back as the samples move up by one.
void EquipmentSummonUI::StartCarousel() {
    // Ends a round still under way, so that two never move the row at once.
    Tweens::KillAll(sampleRow);
    StepCarousel();
    Sequence(sampleRow).Real().Then(MoveXTo(sampleRow, -samplePitch, 1).Curve(Ease::OutBack)).Wait(1).OnEnd([this] {
        StartCarousel();
    });
}

void EquipmentSummonUI::StepCarousel() {
    // Drawn once and then kept, so the same pieces come round again.
    if (samples.empty()) samples = MakeSamples();
    // With six samples and seqId 4 the slots get samples 4, 5, 0 and so on, and the next step
    // begins at 5. Each slot thus takes over what its right neighbour showed, which hides the jump
    // back to 0.
    for (size_t next = seqId++; EquipmentItemSlot * slot : sampleSlots) slot->SetItem(samples[next++ % samples.size()]);
    sampleRow->position.x = 0;
}
