#include "progression/rewards/PopupNoviceGuide.h"

#include "data/GameSession.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/scene/Template.h"
#include "equipment/hero/PopupHero.h"
#include "progression/model/NoviceGuide.h"
#include "progression/model/Rebirth.h"
#include "rules/TimingFormulas.h"
#include "shop/screens/PopupShop.h"
#include "skills/model/SkillGrowth.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/FreeMoment.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"

COMPONENT(PopupNoviceGuide)
COMPONENT(NoviceShortcut)

namespace {

std::function<void()> Opens(PopupType type) {
    return [type] { PopupManager::Open(type); };
}

std::function<void()> UnlocksAt(int32_t stage) {
    return [stage] { GameUIManager::ShowUnlockStageAlert(stage); };
}

void ShowSkills() {
    BottomBar::OnClickBtn(BottomBar::kHero);
    PopupManager::GetPopup<PopupHero>(PopupType::Hero)->SetPage(PopupHero::Tab::Skill);
}

void ShowShop() {
    BottomBar::OnClickBtn(BottomBar::kShop);
    PopupShop::ShowTabFromTop(1);
}

}  // namespace

// It is made for defeats. Who has won since needs none.
void PopupNoviceGuide::OfferWhenCalm() {
    if (!NoviceGuide::IsDue()) return;
    const auto advise = [] {
        if (ZTGame::ins->lostLastFight) PopupManager::Open(PopupType::NoviceGuide);
    };
    WhenCalm(advise, Speaker::Advice);
}

void NoviceShortcut::Set(bool unlocked, std::function<void()> go, std::function<void()> refuse) {
    face->look = unlocked ? Look::Normal : Look::Grey;
    lock->SetActive(!unlocked);
    node->Get<Button>()->onClick.Set([=, this] {
        if (!unlocked) return refuse();
        node->GetAbove<PopupModel>()->Close();
        go();
    });
}

void PopupNoviceGuide::OnOpened() {
    PopupModel::OnOpened();
    GameSession::StageFailCount = 0;
    CheckButtonLockCondition();
    CloseTimer();
}

void PopupNoviceGuide::CheckButtonLockCondition() {
    const Option& option = PlayerDataManager::GetOption();
    const bool hasSkills = PlayerDataManager::GetLevel() >= BottomBar::UnlockLevel(BottomBar::kHero) &&
                           !PopupHero::IsLocked(PopupHero::Tab::Skill);
    returnGuideButton->Set(CvsInGame::IsRebirthButtonShown(), Opens(PopupType::Rebirth),
                           UnlocksAt(int32_t(Rebirth::MinimumStage())));
    reinforceGuideButton->Set(option.reinforceOpened, Opens(PopupType::Reinforce),
                              [] { GameUIManager::ShowAlert("ui_alert_reinforce_locked"); });
    skillGuideButton->Set(hasSkills, ShowSkills, UnlocksAt(SkillGrowth::UnlockStage()));
    shopGuideButton->Set(option.shopOpened, ShowShop, UnlocksAt(Utils::GetShopUnlockStage() + 1));
}

Routine PopupNoviceGuide::CloseTimer() {
    countDownText->text.clear();
    co_await Seconds(5);
    for (int left = 5; left > 0; left--) {
        countDownText->text = Format(ToLocalizedString("popup_close_timer"), left);
        co_await Seconds(1);
    }
    Close();
}
