#include "progression/ranking/NewbieRankingButton.h"

#include <cmath>

#include "core/NumberText.h"
#include "data/spec/FixedTables.h"
#include "engine/scene/Template.h"
#include "progression/model/RankingDataManager.h"
#include "rules/RushFormulas.h"
#include "ui/widgets/Ticker.h"

COMPONENT(NewbieRankingButton)

bool NewbieRankingButton::ShowIcon() {
    if (!ins || ins->removed) return false;
    ins->UpdateRank();
    return true;
}

void NewbieRankingButton::UpdateRank() {
    RankingDataManager::GetRankingData(this, [this](const RankingDataContainer& data) { ShowRank(data); });
}

void NewbieRankingButton::ShowRank(const RankingDataContainer& data) {
    removed = removed || !RankingDataManager::IsMatch(Enum_RankingType::nru);
    const bool appears = !removed && shownRank == 0;
    node->SetActive(!removed);
    if (removed) return;
    const int32_t rank = data.myRanking ? data.myRanking->rank : 0;
    if (!appears && rank != shownRank) {  // it swells for a better place, and shrinks for a worse one
        Node* label = rankText->node;
        Sequence(label).Then(ScaleTo(label, rank < shownRank ? 1.6 : 0.6, 0.2)).Then(ScaleTo(label, 1, 0.3)).Real();
    }
    shownRank = rank;
    rankText->text = NumberText(rank, ",");
    if (appears) After(0, [this] { TickWhileShown(node, [this] { Tick(); }); }).Real().For(this);
}

void NewbieRankingButton::Tick() {
    if (Utils::BEGINNER_RANK_VIEW == 0) return node->SetActive(false);
    const double left = RankingDataManager::GetRemainTimeToRefresh();
    caption->text = Utils::GetReplaceTime3(TimeSpan::Seconds(std::round(left)));
    const bool mayAsk = left > 0 || Utils::BEGINNER_RANK_VIEW == 1;
    if (mayAsk) UpdateRank();  // also takes up an answer that the window has fetched
}
