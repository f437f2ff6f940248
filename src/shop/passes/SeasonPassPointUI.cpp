/*
 * Feeds the season pass's record into the point gauge and words the sources of points.
 * UpdateLastPointAndGrade names the source and then has the gauge follow the record, for which the
 * overrides supply the standing, the need of a step and its drawing.
 */
#include "shop/passes/SeasonPassPointUI.h"

#include "data/Localize.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/SeasonPassRules.h"
#include "ui/frame/GameUIManager.h"

COMPONENT(SeasonPassPointUI)

std::string SeasonQuestText(eSeasonQuestType type, int32_t questValue) {
    constexpr int kFirstQuestText = 8;
    if (type == eSeasonQuestType::None) return "";
    if (type == eSeasonQuestType::SeasonBuy) return ToLocalizedString("season_purchase");
    // The keys of the texts are numbered 8 above the enum, so a type of value 1 reads
    // season_pass_quest_9.
    return Format(ToLocalizedString(Format("season_pass_quest_{0}", int(type) + kFirstQuestText)), questValue);
}

void SeasonPassPointUI::UpdateLastPointAndGrade(eSeasonQuestType questType, int32_t questValue) {
    questText->text = SeasonQuestText(questType, questValue);
    FollowRecord();
}

PointGauge::Standing SeasonPassPointUI::Current() const {
    const SeasonPassInfo& pass = PlayerDataManager::GetSeasonPassInfo();
    return {pass.Step(), pass._obscuredCnt};
}

int32_t SeasonPassPointUI::Need(int32_t grade) const { return SeasonPassRules::StepNeed(grade); }

void SeasonPassPointUI::ShowGrade(int32_t grade, bool justReached) {
    constexpr int kFlyingGems = 10;
    const int32_t chestLevel = PlayerDataManager::GetSeasonPassInfo()._jewelStep;
    // Grades count from 0 and the shown steps from 1, hence the added one.
    ShowPassStep(grade + 1, SpecDataManager::GetSeasonPassSpecCnt(), SeasonPassInfo::GetJewelReward(chestLevel));
    // Gems fly only when the grade is newly reached and the chest has at least one level, not on a
    // plain redraw.
    if (justReached && chestLevel >= 1) GameUIManager::SpawnFXGet("gem_chest", kFlyingGems, toText->node);
}
