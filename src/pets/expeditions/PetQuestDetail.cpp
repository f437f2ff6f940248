/*
 * Runs the window of one expedition and the picker that fills its places. Open binds a quest and
 * empties the places; from then on uids holds the choice, with 0 for an empty place, and ShowSlots
 * draws it. Starting, shortening and claiming are decided by PetQuestSystem, and UpdateView then
 * shows the state that results. BindedData is set while the window is open and null after it
 * closes, which the timer and a late ad reward both check.
 */
#include "pets/expeditions/PetQuestDetail.h"

#include "ads/BuyForAd.h"
#include "analytics/AppEventButton.h"
#include "core/Lists.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "engine/base/Clock.h"
#include "pets/screens/PetSlot.h"
#include "rules/Rewards.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PetSelectUI)
COMPONENT(PetQuestDetail)

using Rules = PetQuestSystem;
using State = PetQuest::State;

// ---- The picker

void PetSelectUI::TemplateFilled() {
    petList->count = [this] { return int(_pets.size()); };
    petList->bind = [this](Node& cell, int index) {
        PetSlot& slot = *cell.Get<PetSlot>();
        slot.SetData(_pets.at(size_t(index)));
        // Set and not +=, because a cell is bound again whenever the list reloads, and handlers of
        // earlier pets must not pile up.
        slot.onClickSlot.Set([this](PetSlot& clicked) {
            // Closing takes away the mark on the place, but choosing keeps its index, so the
            // notice that follows still reaches the right one.
            Close();
            onPetSelected(clicked.BindedPet->uid);
        });
    };
}

void PetSelectUI::Open(PetCondition condition, const Rules::Uids& selected) {
    _pets = Rules::GetPetsCanProcessQuest(condition, selected);
    // With the picker already open, a click on another place only changes the list.
    if (!IsOpen()) PopInPanel::Open();
    noPets->SetActive(_pets.empty());
    petList->Reload();
}

// ---- Opening and closing

void PetQuestDetail::Created() {
    OwnPanel().onClosed += [this] {
        // Comes first, so that UpdateTimers has nothing to show and a late ad reward no longer
        // matches this window.
        BindedData = nullptr;
        petSelectUI->Close();
        ZTSound::PlaySound("sfx_close");
        OnClosed();
    };
    autoSelectButton->onClick += [this] { OnClickAutoSelect(); };
    startQuestButton->onClick += [this] { OnClickStartQuest(); };
    buttonAdReward->onClick += [this] { OnClickAdReward(); };
    buttonJewelReward->OnEventSubCurrency += [this](CurrencyButton&) { OnClickJewelReward(); };
    buttonClaim->onClick += [this] { OnClickClaim(); };
    for (size_t i = 0; i < petSlots.size(); i++) {
        petSlots[i]->onClickSlot += [this, i](PetSlot&) { OnClickSelect(i); };
        petSlotResetButtons[i]->onClick += [this, i] {
            petSelectUI->Close();
            // A uid of 0 empties the place.
            SetPet(i, 0);
        };
    }
    petSelectUI->onPetSelected += [this](int uid) { SetPet(choosing, uid); };
    petSelectUI->onClosed += [this] {
        MarkSlot(-1);
        ZTSound::PlaySound("sfx_close");
    };
    TickWhileShown(node, [this] { UpdateTimers(); });
}

void PetQuestDetail::Open(Rules::Quest quest) {
    BindedData = std::move(quest);
    // One entry for each condition. ShowSlots reads uids by the index of the condition, so this
    // must be done before UpdateView.
    uids.assign(BindedData->PetConditions().size(), 0);
    OwnPanel().Open();
    ShowFacts();
    UpdateView();
    MarkSlot(-1);
    ZTSound::PlaySound("sfx_popup");
}

// ---- What it shows

void PetQuestDetail::UpdateView() {
    expectedTime->text = Utils::GetPrettyTimeSpanString(TimeSpan::Seconds(BindedData->CalculatedTotalDuration()));
    // Also sets travelling, which the sound below depends on, so it can't move to the end.
    UpdateTimers();
    ShowSlots();
    ShowTravellers();
    if (travelling) ZTSound::PlaySingleSound("sfx_soul_dispatch");
}

void PetQuestDetail::UpdateTimers() {
    if (!BindedData) return;
    ShowState();
    // Read again at each tick, so the scenery stops and the buttons are left alone once the time
    // runs out.
    travelling = BindedData->QuestState() == State::InProgress;
    if (!travelling) return;
    const bool mayWatch = Rules::CanWatchAd(*BindedData);
    buttonAdReward->style = mayWatch ? "good" : "unaffordable";
    constexpr int kHour = 3600;
    // The time saved is shown in hours: 7200 seconds appear as 2.
    buttonAdRewardText->text = mayWatch
                                   ? Format(ToLocalizedString("pet_quest_desc_5"), Rules::SecondsSavedByAd() / kHour)
                                   : Format(ToLocalizedString("ui_time_reamained_for_watch_ad"),
                                            Utils::GetClockText(BindedData->RemainedTimeForAcclerate()));
    // The price is unsigned, and a negative one would turn into a huge number, hence the floor of
    // 0.
    buttonJewelReward->UpdateButton(uint64_t(std::max(BindedData->NeedJewel(), 0)));
}

void PetQuestDetail::ShowSlots() {
    const std::vector<PetCondition> conditions = BindedData->PetConditions();
    for (size_t i = 0; i < places.size(); i++) {
        places[i]->SetActive(i < conditions.size());
        // uids has no entry beyond the conditions, so the hidden places must be skipped.
        if (i >= conditions.size()) continue;
        // A uid other than 0 has to be in uidDic, as at() throws for one that is not.
        petSlots[i]->SetConditionData(conditions[i], uids[i] != 0 ? PetDataSet::uidDic.at(uids[i]) : nullptr);
        petSlotResetButtons[i]->node->SetActive(uids[i] != 0);
    }
    const bool filled = !Contains(uids, 0);
    // Only the look changes. Both buttons still take clicks, and StartQuest has the last word.
    startQuestButton->style = filled ? "primary" : "unaffordable";
    autoSelectButton->style = filled ? "unaffordable" : "good";
}

void PetQuestDetail::ShowTravellers() {
    // Taken from the quest and not from uids, which is all zeros when a quest already under way is
    // opened.
    const auto& sent = BindedData->inProgress;
    for (size_t i = 0; i < petImages.size(); i++) {
        petImages[i]->node->Parent()->SetActive(i < sent.size());
        if (i < sent.size())
            petImages[i]->sprite = GameResourceManager::GetPetSprite(Pet::GetSpriteId(sent[i].petId, sent[i].grade));
    }
}

void PetQuestDetail::MarkSlot(int index) { ShowOnly(arrows, index); }

// The land passes by, and each pet bobs at a beat of its own.
void PetQuestDetail::EveryFrame() {
    constexpr double kTile = 326, kSpeed = 35, kBob = 9;
    if (!travelling) return;
    // Jumps back after each 326 units, the width after which the picture is taken to repeat. At 10
    // seconds, 350 leaves 24, so x is -24.
    landscape->position.x = -std::fmod(Clock::real * kSpeed, kTile);
    // Each pet rises and sinks between 0 and 9 once in two seconds, 110 degrees apart from its
    // neighbour.
    for (size_t i = 0; i < petImages.size(); i++)
        petImages[i]->node->position.y = kBob * (1 + Heading(180 * Clock::real + 110 * double(i)).y) / 2;
}

// ---- Choosing pets

void PetQuestDetail::OnClickSelect(size_t index) {
    choosing = index;
    MarkSlot(int(index));
    petSelectUI->Open(*petSlots[index]->Condition, uids);
}

void PetQuestDetail::SetPet(size_t index, int uid) {
    uids.at(index) = uid;
    ShowSlots();
}

void PetQuestDetail::OnClickAutoSelect() {
    petSelectUI->Close();
    // Keeps the old choice for comparison, so the sound plays only if a place has changed.
    const Rules::Uids before = std::exchange(uids, Rules::FillSlots(*BindedData, uids));
    if (uids != before) ZTSound::PlaySingleSound("sfx_soul_equip");
    ShowSlots();
    // A 0 that is left after filling means that no pet was found for that place.
    if (Contains(uids, 0)) Announce::Alert("not_enough_pets_for_quest");
}

void PetQuestDetail::OnClickStartQuest() {
    if (!Rules::StartQuest(BindedData, uids)) return;
    petSelectUI->Close();
    UpdateView();
    Rules::UpdateNotifications();
    AppEventDataContainer::LogButtonInteractionDetail("start_pet_quest", "pet", "pet_quest");
}

// ---- Bringing them home

void PetQuestDetail::OnClickAdReward() {
    // The ad may end after the window has closed or moved on to another quest. The quest is held
    // by the callback itself and is shortened in any case; the window is refreshed only if it
    // still shows that quest.
    const auto grant = [quest = BindedData, detail = Ref(this)] {
        Rules::Accelerate(*quest);
        if (detail && detail->BindedData == quest) detail->AfterShortening();
    };
    BuyForAd("pet_quest_accelerate", {.available = [quest = BindedData] { return Rules::CanWatchAd(*quest); },
                                      .grant = grant,
                                      .unavailableAlert = "ui_watch_ad_failed_wait"});
}

void PetQuestDetail::OnClickJewelReward() {
    if (Rules::FinishForGems(*BindedData)) AfterShortening();
}

void PetQuestDetail::AfterShortening() {
    UpdateView();
    // Claims at once when the shortening has brought the pets home, without another click.
    if (BindedData->QuestState() == State::Complete) OnClickClaim();
}

void PetQuestDetail::OnClickClaim() {
    // Claiming needs BindedData, which closing clears, so the order matters. A refused claim
    // leaves the window open.
    if (!Rules::ClaimQuestReward(BindedData)) return;
    Close();
    AppEventDataContainer::LogButtonInteractionDetail("claim_pet_quest", "pet", "pet_quest");
}
