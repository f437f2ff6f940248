#include "progression/ranking/PopupRanking.h"

#include <algorithm>

#include "core/PlayerName.h"
#include "core/Timer.h"
#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "progression/model/RankingDataManager.h"
#include "rules/RushFormulas.h"
#include "rules/SkinFormulas.h"
#include "ui/widgets/HeroPreview.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/Ticker.h"

COMPONENT(PopupRanking)
COMPONENT(PopupRankingGlobal)
COMPONENT(PopupRankingCellView)

static std::string TimeUntil(DateTime end) { return Utils::GetReplaceTime3(end - Timer::Time()); }

void PopupRankingCellView::SetData(const RankingCellData* row) {
    constexpr int32_t kLastNumberedPlace = 100;
    node->SetActive(row != nullptr);
    if (!row) return;
    rank->text = row->rank <= kLastNumberedPlace ? NumberText(row->rank, ",") : Format("{0}%", row->percent);
    nickName->text = Utils::ShownName(row->nickName);
    stage->text = Format(ToLocalizedString("ranking_best_stage"), row->stage);
    reward->text = NumberText(row->reward, ",");
    goReward->SetActive(row->reward > 0);
    if (row->stage <= 0) ShowUnranked();
    if (!hero) return;
    const EquipmentData look = row->equipments.value_or(EquipmentData());
    hero->ShowDressed(eWeaponClass(std::max(1, look.weapon)), look.costumes, Utils::GetVipTailCnt(look.vip));
}

// The player's own row, until a score has been posted.
void PopupRankingCellView::ShowUnranked() {
    rank->text = reward->text = "-";
    stage->text = ToLocalizedString("ranking_unranked");
}

void PopupRanking::Created() {
    list->count = [this] { return std::max(0, int(data.rankingList.size()) - int(rankers.size())); };
    list->bind = [this](Node& cell, int index) {
        cell.Get<PopupRankingCellView>()->SetData(&data.rankingList.at(rankers.size() + size_t(index)));
    };
    buttonInfo->onClick += [this] { info->Open(); };
}

void PopupRanking::OnOpened() {
    PopupModel::OnOpened();
    TickWhileShown(node, [this] { Tick(); });
}

// A new answer may also have been fetched by the HUD's button.
void PopupRanking::Tick() {
    RankingDataManager::GetRankingData(this, [this](const RankingDataContainer& answer) {
        if (answer != data) SetData(answer);
        RefreshTimeUI();
    });
}

void PopupRanking::SetData(const RankingDataContainer& answer) {
    data = answer;
    noRanking->SetActive(data.rankingList.empty());
    myRow->SetData(data.myRanking ? &*data.myRanking : nullptr);
    for (size_t i = 0; i < rankers.size(); i++)
        rankers[i]->SetData(i < data.rankingList.size() ? &data.rankingList[i] : nullptr);
    list->Reload();
}

void PopupRanking::RefreshTimeUI() {
    title->text = Format(ToLocalizedString("ranking_day"), data.day);
    dayCountdown->text = Format(ToLocalizedString("ranking_day_until"), data.day) + " " +
                         TimeUntil(RankingDataManager::Instance->FinishTime);
    const TimeSpan untilRefresh = TimeSpan::Seconds(RankingDataManager::GetRemainTimeToRefresh());
    refreshCountdown->text = Format(ToLocalizedString("refresh_remain"), Utils::GetReplaceTime3(untilRefresh));
}

void PopupRankingGlobal::RefreshTimeUI() {
    refreshCountdown->text =
        Format(ToLocalizedString("ranking_global_refresh"), TimeUntil(RankingDataManager::Instance->RefreshTime));
}
