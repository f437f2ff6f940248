#include "stage/hud/CvsRush.h"

#include "battle/field/ScreenEffects.h"
#include "cards/model/MonsterCardSystem.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "rules/RushFormulas.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/GameUIManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/TweenEx.h"

COMPONENT(CvsRush)

using Player = PlayerDataManager;
using enum RushRun::Activation;

static constexpr double kCountSeconds = 1.5;
static constexpr char kCountId[] = "CVS_RUSH_TXT";

void CvsRush::Created() {
    goBtn->onClick += [this] { OnCliclkRush(Paid); };
}

void CvsRush::Init(double delay) {
    node->SetActive(true);
    ShowButton(false);
    cg->alpha = 0;
    FadeTo(cg, 1, 0.5);
    run = RushRun::Begin();
    expGain->SetActive(Player::GetLevel() < KZ::PlayerData::MaxHeroLevel());
    RushRun start;
    start.reachedStage = run.startStage;
    RefreshUI(start, delay, Paid);
}

void CvsRush::OnCliclkRush(RushRun::Activation activation) {
    if (const char* refusal = run.Refusal(activation)) return GameUIManager::ShowAlert(refusal);
    ZTSound::PlaySound("sfx_hero_rebirth_02");
    ZTSound::PlaySound("vox_02");
    Utils::StartNewEarthQuake(0.25, 0, 0.25);
    const RushRun before = run;
    run.Activate(activation);
    RefreshUI(before, 0, activation);
    ZTGame::ins->ResetartRush();
    CheckRushFade(1);
}

void CvsRush::RefreshUI(const RushRun& before, double delay, RushRun::Activation activation) {
    txtRushCnt->text = Format("{0}/{1}", run.TicketsLeft(), Utils::GetRushMaxCnt());
    txtRushCntBtn->text = Format(ToLocalizedString("rushBtn"), Utils::GetRushStageCnt());
    goBtn->style = run.Refusal(Paid) ? "unaffordable" : "primary";
    txtBeforeStage->text = NumberText(run.startStage, ",");
    txtAddStage->text = Format("+{0:,}", run.paidStages);
    txtAddStageBonusRush->text = Format("+{0:,}", run.freeStages);
    txtAddStageBonusRush->node->SetActive(run.freeStages != 0);
    CountUp(before, delay);
    ShowCardPoints();
    After(delay, [this, activation] {
        ZTSound::PlaySound("sfx_etc_coin_loop", 1, kCountSeconds);
        if (activation == Paid && !run.Refusal(Free) && RushRun::RollFreeActivation()) OnCliclkRush(Free);
    }).For(this);
}

void CvsRush::CountUp(const RushRun& before, double delay) {
    const auto count = [delay](Text* text, uint64_t from, uint64_t to) {
        text->text = NumberText(from, ",");
        TweenEx::DOTextUInt(text, from, to, kCountSeconds).Curve(Ease::Linear).Delay(delay).Real().Id(kCountId);
    };
    Tweens::Kill(kCountId);
    count(txtGold, before.tally.gold, run.tally.gold);
    count(txtSkillPoint, before.tally.skillPoints, run.tally.skillPoints);
    count(txtExp, before.tally.exp, run.tally.exp);
    count(txtAfterStage, before.reachedStage, run.reachedStage);
}

void CvsRush::ShowCardPoints() {
    const auto reward = MonsterCardSystem::OnUpdateNowBest(Player::GetNowBestStage(), run.reachedStage, false);
    for (size_t i = 0; i < txtKey.size(); i++) txtKey[i]->text = NumberText(reward ? reward->GetKeys().at(i) : 0, "N0");
}

void CvsRush::CheckRushFadeDelay(double duration, double delay) {
    After(delay, [this, duration] { CheckRushFade(duration); }).For(this);
}

void CvsRush::CheckRushFade(double duration) {
    if (rushBgFade->node->ActiveSelf()) return;
    rushBgFade->node->SetActive(true);
    FadeTo(rushBgFade, 1, duration);
}

void CvsRush::FadeOut() { FadeTo(cg, 0, kFadeSeconds); }

void CvsRush::Close() {
    FadeTo(rushBgFade, 0, 0.5).OnEnd([this] { rushBgFade->node->SetActive(false); });
    node->SetActive(false);
}
