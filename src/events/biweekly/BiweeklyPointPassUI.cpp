#include "events/biweekly/BiweeklyPointPassUI.h"

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyPass.h"
#include "events/model/BiweeklySpecs.h"
#include "events/model/PassLadder.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(BiweeklyPointPassUI)

namespace {

using Source = eBiweeklyEventPassPointRewardType;
using Biweekly::Event;

int32_t ChestPrice() { return SpecDataManager::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT"); }

std::string SourceText(Source source, int32_t count) {
    if (source == Source::None) return "";
    if (source == Source::EnemyKill)
        count = SpecDataManager::GetOptionValue("BIWEEKLY_EVENT_PASS_POINT_ENEMY_KILL_THRESHOLD");
    return ToLocalizedString("biweekly_event_pass_point_earned_by") +
           Format(ToLocalizedString(Format("biweekly_point_reward_type_{0}", int(source))), count);
}

}  // namespace

void BiweeklyPointPassUI::UpdateLastPointAndGrade(Source pointRewardType, int32_t multiple) {
    if (!Event()._eventPass) return;
    questText->text = SourceText(pointRewardType, multiple);
    FollowRecord();
}

PointGauge::Standing BiweeklyPointPassUI::Current() const {
    const BiweeklyEventPassData& pass = *Event()._eventPass;
    return {GetTotalStep(pass, ChestPrice()), GetPoint(pass, ChestPrice())};
}

int32_t BiweeklyPointPassUI::Need(int32_t grade) const {
    return PassStepNeed(SpecDataManager::GetBiweeklyEventPassSpecDataList(), grade, ChestPrice());
}

void BiweeklyPointPassUI::OnShowBegins() {
    const int theme = Biweekly::ThemeIndex();
    pointIcon->sprite = GameResourceManager::GetbiweeklyEventPoint(theme);
    chestIcon->sprite = GameResourceManager::GetbiweeklyEventCurrency(theme);
}

void BiweeklyPointPassUI::ShowGrade(int32_t grade, bool) {
    const int32_t tickets = Event()._eventPass ? BiweeklyPass::Get().ChestTerms().reward->cnt : 0;
    ShowPassStep(grade, int32_t(SpecDataManager::GetBiweeklyEventPassSpecDataList().size()), tickets);
}
