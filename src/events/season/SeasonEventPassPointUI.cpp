/*
 * Feeds a point gauge with the progress of the season event's pass. A caller reports the kind of
 * action that earned points; the text for it is set first, then FollowRecord takes over. The
 * overrides read the player's event record and the spec rows anew on every call, so this class
 * keeps no copy that could go stale.
 */
#include "events/season/SeasonEventPassPointUI.h"

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "events/model/PassLadder.h"
#include "events/model/SeasonRecords.h"
#include "events/model/SeasonSpecs.h"

COMPONENT(SeasonEventPassPointUI)

namespace {

const DynamicSeasonEventData& Event() { return PlayerDataManager::GetDynamicSeasonEventData(); }
Rows<SeasonEventPassSpecData> Steps() { return SpecDataManager::GetSeasonEventPassSpecsByEventId(Event().id, true); }

// Current and Need both count with this price, so the step and what it still needs agree; without
// a bank row it is 0.
int32_t BankPrice() {
    const SeasonEventPassSpecData* bank = SpecDataManager::GetCurCoinBankSpecData();
    return bank ? bank->point : 0;
}

int32_t BankReward() {
    const SeasonEventPassSpecData* bank = SpecDataManager::GetCurCoinBankSpecData();
    if (!bank) return 0;
    return Event().PassData.IsPayedUser() ? bank->payed_reward_count : bank->free_reward_count;
}

// How many actions of this kind bring points once.
int32_t GetTargetCount(const std::string& questType) {
    const auto quests = SpecDataManager::GetSeasonEventPassQuestSpecData(Event().id);
    const auto* quest = FindBy(quests, &SeasonEventPassQuestSpecData::quest_type, questType);
    // A kind without a quest row counts as one action: multiple 3 puts 3 in the text, while a
    // target of 10 would put 30.
    return quest ? quest->target : 1;
}

std::string SourceText(const std::string& questType, int32_t multiple) {
    if (questType.empty()) return "";
    return PointGauge::EarnedBy(Format(ToLocalizedString(questType), multiple * GetTargetCount(questType)));
}

}  // namespace

void SeasonEventPassPointUI::UpdateLastPointAndGrade(const std::string& questType, int32_t multiple) {
    // In period time neither the text nor the gauge moves.
    if (PlayerDataManager::IsPeriodTime()) return;
    questText->text = SourceText(questType, multiple);
    FollowRecord();
}

PointGauge::Standing SeasonEventPassPointUI::Current() const {
    if (!Event().IsValid()) return {.grade = 1};  // no festival runs, and the next one's pass starts at step 1
    return {GetTotalStep(Event().PassData, BankPrice()), GetPoint(Event().PassData, BankPrice())};
}

int32_t SeasonEventPassPointUI::Need(int32_t grade) const { return PassStepNeed(Steps(), grade, BankPrice()); }

void SeasonEventPassPointUI::ShowGrade(int32_t grade, bool) {
    ShowPassStep(grade, int32_t(Steps().size()), BankReward());
}
