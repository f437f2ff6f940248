#include "ui/frame/TopBar.h"

#include <algorithm>

#include "core/NumberText.h"
#include "data/GameHost.h"
#include "data/StageType.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "rules/HeroStatSystem.h"
#include "shop/screens/PopupShop.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/LeftSideButtonTabs.h"
#include "ui/frame/UserProfileUI.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(TopBar)

void TopBar::Created() {
    if (!ins) ins = this;
    CvsInGame::tsGoldDropPos = tsCurruncy.at(kGold);
    profileButton->onClick += OnClickProfile;
    menuButton->onClick += [] { LeftSideButtonTabs::ins->OnClickShow(); };
    for (const Counter counter : {kGold, kGem})
        currencyButtons.at(counter)->onClick += [counter] {
            TopBounce(counter);
            OnClickCurruncy(counter);
        };
    HeroStatSystem::OnUpdatePowerUI.Add(this, RefreshForceText);
    WhenInitialized(this, [this] { Refresh(); });
}

Routine TopBar::Refresh() {
    while (!HeroStatSystem::Instance) co_await NextFrame;
    RefreshExp();
    RefreshForceText();
    UpdateUserProfile();
}

void TopBar::RefreshExp() {
    if (!ins || !PlayerDataManager::playerData || Tweens::Running(ins->LevelUpId())) return;
    const int32_t level = PlayerDataManager::GetLevel();
    const double ratio =
        double(PlayerDataManager::GetExp()) / double(std::max<int64_t>(PlayerDataManager::GetNeedExp(), 1));
    ins->txtLevel->text = NumberText(level);

    Node* bar = ins->tsExp;
    Tweens::KillAll(bar);
    if (level >= KZ::PlayerData::MaxHeroLevel()) bar->scale.x = 1;
    else if (bar->scale.x > ratio + 1e-9) ins->FillExpAndStartOver();
    else ScaleXTo(bar, std::min(ratio, 1.0), 0.3);
}

void TopBar::FillExpAndStartOver() {
    ScaleXTo(tsExp, 1, 0.15).Id(LevelUpId()).OnEnd([this] {
        tsExp->scale.x = 0;
        After(0.1, RefreshExp).For(this);
    });
}

std::string TopBar::LevelUpId() const { return Format("LEVELUP_TWEEN{0}", node->id); }

void TopBar::RefreshForceText() {
    if (!ins || !HeroStatSystem::Instance) return;
    ins->txtHeroForce->text = Utils::GetThousandCommaText(HeroStatSystem::Instance->GetHeroForce());
}

void TopBar::UpdateUserProfile() {
    if (ins) ins->userProfile->UpdateView();
}

void TopBar::TopBounce(int idx) {
    if (ins) Pulse(ins->tsCurruncy.at(size_t(idx)), 1.25, 0.15, 0.1);
}

void TopBar::OnClickCurruncy(int idx) {
    constexpr int kGoldShelf = 4, kGemShelf = 5;
    if (ZTGame::ins && ZTGame::ins->_stageType != eStageType::Wave) return;
    if (!PopupManager::IsOpened(PopupType::Shop)) BottomBar::OnClickBtn(BottomBar::kShop);
    PopupShop::ShowTabFromTop(idx == kGem ? kGemShelf : kGoldShelf);
}

void TopBar::OnClickProfile() { PopupManager::Open(PopupType::Nickname); }
