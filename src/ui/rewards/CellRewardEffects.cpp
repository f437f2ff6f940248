#include "battle/field/ZTObjectPool.h"
#include "cards/widgets/MonsterCardCell.h"
#include "core/NumberText.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "ui/rewards/CellReward.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(FX_RewardSS)

static constexpr int kGradeS = 4, kGradeSS = 5;
static constexpr double kLargeFxHidesItem = 2;  // seconds of game time

void CellReward::StopEffects() {
    Tweens::Kill(EffectsId());
    if (largeFx && largeFx->life == largeFxLife) largeFx->Get<FX_RewardSS>()->Close();
    largeFx = nullptr;
    for (const Optional<Node>& effect : {goGradeFx, goNormal, goRewardFx, goRareFx})
        if (effect) effect->SetActive(false);
    if (cgRoot) cgRoot->alpha = 1;
    if (originalScale != 0) node->scale = {originalScale, originalScale, originalScale};
    ShowItem(true);
    isEndFx = true;
}

void CellReward::PopIn() {
    if (!mute) ZTSound::PlaySound("sfx_reward_get");
    if (originalScale == 0) originalScale = node->scale.x;
    Sequence(node)
        .Then(ScaleTo(node, originalScale + 0.1, 0.15))
        .Then(ScaleTo(node, originalScale, 0.15))
        .Real()
        .Id(EffectsId());
}

void CellReward::ShowRareFx() {
    if (goRareFx) goRareFx->SetActive(true);
    if (!cgRoot) return;
    cgRoot->alpha = 0;
    After(0.9, [this] { cgRoot->alpha = 1; }).Real().Id(EffectsId()).For(this);
}

void CellReward::GradeFx() {
    txtCnt->text.clear();
    isEndFx = false;
    if (data.etcData == 0) {
        Later(0.6, [this] { isEndFx = true; });
        return ShowGradeFx();
    }
    Later(data.etcData, [this] {
        isEndFx = true;  // unless a large effect follows
        ShowGradeFx();
    });
}

void CellReward::ShowGradeFx() {
    const int grade = data.grade < kGradeS ? 1 : data.grade;
    if (goGradeFx) {
        for (const auto& effect : goGradeFx->children) effect->SetActive(effect->Index() == grade - 1);
        goGradeFx->SetActive(true);
    }
    if (grade < kGradeSS) return;
    // The large effect plays in the reward window: without that, a toast's cell would only stand empty meanwhile.
    const bool large = showPopupFx && PopupManager::IsOpened(PopupType::PopupReward);
    isEndFx = !large;
    if (large) ShowLargeFx();
}

void CellReward::ShowLargeFx() {
    ZTSound::PlaySound("sfx_item_get_ss");
    ShowItem(false);
    Later(kLargeFxHidesItem, [this] { ShowItem(true); });
    Later(5, [this] { isEndFx = true; });

    largeFx = ZTObjectPool::PopFromPool(data.grade == kGradeSS ? "FX_RewardSS" : "FX_RewardSSS",
                                        PopupManager::GetPopup(PopupType::PopupReward)->node);
    if (!largeFx) return;
    largeFxLife = largeFx->life;
    largeFx->Get<FX_RewardSS>()->Init(data);
}

void CellReward::ShowItem(bool shown) {
    imgIcon->enabled = txtName->enabled = shown;
    if (card) card->potrait->enabled = shown;
}

void CellReward::Later(double gameSeconds, std::function<void()> step) {
    After(gameSeconds, std::move(step)).Id(EffectsId()).For(this);
}

std::string CellReward::EffectsId() const { return Format("CELL_REWARD_{0}", node->id); }

void FX_RewardSS::Init(const RewardData& data) {
    node->position = {};
    cell->Init(data, false, false, true);
    node->SetActive(true);
    PopIn(cell->node->Parent(), 0.45).Real();

    // In real time: a pause must not leave it over the window.
    group->alpha = 0;
    FadeTo(group, 1, 0.15).Real();
    FadeTo(group, 0, 0.4).Delay(kLargeFxHidesItem).Real();
    After(4, [this] { Close(); }).For(this);
}

void FX_RewardSS::Close() { ZTObjectPool::PushToPool(node); }
