#include "ui/rewards/PopupReward.h"

#include <algorithm>

#include "core/NumberText.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Input.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Template.h"
#include "growth/model/RelicRecords.h"
#include "growth/relics/CellRelic.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/loop/ZTGame.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupReward)

namespace {

constexpr size_t kMostCells = 50;

struct GridShape {
    Vec2 gap;
    int columns;
    double cellScale = 1;
    bool showsNames = false;
};

GridShape ShapeFor(eRewardPopupType type, size_t count) {
    if (type == eRewardPopupType::MonsterCard) return {{9, 36}, 5};
    if (count > 20) return {{-25, 0}, 7, 0.75};
    return {{12, 62}, count > 13 ? 5 : 4, 1, true};
}

void HideButtons(Group* buttons) {
    Tweens::KillAll(buttons->node);
    buttons->alpha = 0;
    buttons->node->SetActive(false);
}

void FadeInButtons(Group* buttons) {
    buttons->node->SetActive(true);
    FadeTo(buttons, 1, 0.25).Real();
}

}  // namespace

void PopupReward::TemplateFilled() {
    PopupModel::TemplateFilled();
    closePanel->Get<Blocker>()->onClick += [this] { Close(); };
    // The touch that ends a level-up's band still reaches the stick or the button that it was meant for.
    Input::onPressAnywhere.Add(this, [this](Vec2) {
        if (levelUpBand->Active()) Close();
    });
}

void PopupReward::Init(eRewardPopupType type, std::string title, std::string subTitle,
                       std::vector<RewardData> rewardDatas, std::function<void()> onClosed) {
    EndFill();
    closeCallBack = std::move(onClosed);
    popupType = type;
    if (type != eRewardPopupType::LevelUp) ZTSound::PlaySound("sfx_item_spawn");
    group->alpha = 0;
    FadeTo(group, 1, 0.5).Real().Id(FillId());

    HideButtons(monsterCardSummonButtonCanvasGroup);
    userTitleRewardUI->SetActive(false);
    cardSetRewardUI->SetActive(false);
    closePanel->SetActive(rewardDatas.empty());  // else with the last reveal
    ChooseLayout();
    ShowHeading(std::move(title), std::move(subTitle));
    goCellRoot->SetActive(type != eRewardPopupType::Relics && !rewardDatas.empty());
    ShowRelic(rewardDatas);
    const double scale =
        type == eRewardPopupType::LevelUp ? ArrangeBand(rewardDatas.size()) : ArrangeGrid(rewardDatas.size());
    ScheduleReveals(std::move(rewardDatas), scale);
    RefreshLevelUpUI();

    if (!node->Active()) return;
    if (type == eRewardPopupType::MonsterCard && std::exchange(showMonsterCardButtons, false)) ShowSummonButtons();
    if (showCurrencyButtons) ShowCurrencyButtons();
}

void PopupReward::EndFill() {
    Tweens::Kill(FillId());
    for (CellReward* cell : std::exchange(openCellList, {})) cell->StopEffects();
}

void PopupReward::ChooseLayout() {
    const bool slim = popupType == eRewardPopupType::LevelUp;
    dimmer->SetActive(!slim);
    rtMainRoot->SetActive(!slim);
    levelUpBand->SetActive(slim);
}

void PopupReward::ShowHeading(std::string title, std::string subTitle) {
    txtTitle->text = txtLvUpTitle->text = std::move(title);
    txtSubTitle->node->SetActive(!subTitle.empty());
    txtSubTitle->text = std::move(subTitle);
    ShowOnly(goTitleList, int(popupType));
}

void PopupReward::ShowRelic(const std::vector<RewardData>& rewards) {
    cellRelic->node->SetActive(false);
    if (popupType != eRewardPopupType::Relics || rewards.empty()) return;
    const auto relic = PlayerDataManager::GetRelicsDataSet().GetRelicData(rewards.front().itemIdx);
    const RelicsSpecData* spec = SpecDataManager::GetRelicSpecData(rewards.front().itemIdx);
    if (!relic || !spec) return;
    cellRelic->Init(*spec, *relic);
    cellRelic->node->SetActive(true);
}

double PopupReward::ArrangeGrid(size_t count) {
    constexpr double kPlaceWidth = 128, kNameWidth = 184, kNameHeight = 44;
    const GridShape shape = ShapeFor(popupType, count);
    gridCells->cell.x = shape.showsNames ? kNameWidth : kPlaceWidth;
    gridCells->gap = shape.gap;
    gridCells->columns = std::clamp(int(count), 1, shape.columns);
    gridCells->padding.bottom = gridCells->padding.top + (shape.showsNames ? kNameHeight : 0);
    for (Node* place : ShowCells(cellPlace, std::min(count, kMostCells))) TakeCell(*place, shape.showsNames);
    return shape.cellScale;
}

double PopupReward::ArrangeBand(size_t count) {
    for (Node* place : ShowCells(levelUpCellPlace, count)) TakeCell(*place, false);
    return 1;
}

void PopupReward::TakeCell(const Node& place, bool showsName) {
    CellReward* cell = place.GetBelow<CellReward>().at(0);
    cell->node->SetActive(false);
    cell->txtName->node->SetActive(showsName);
    cell->isEndFx = false;
    openCellList.push_back(cell);
}

// A few rewards are shown larger, and many as small as it takes to have them all on the screen.
void PopupReward::FitGrid() {
    constexpr double kLargest = 1.1;
    if (!goCellRoot->Active()) return;
    LayoutNow(*node);
    const double room = rtMainRoot->Parent()->Size().y - (rtMainRoot->Size().y - goCellRoot->Size().y);
    const double height = gridCells->node->Size().y;
    const double scale = std::min(room / height, kLargest);
    gridCells->node->scale = {scale, scale, 1};
    goCellRoot->SetHeight(height * scale);
}

void PopupReward::ScheduleReveals(std::vector<RewardData> rewards, double scale) {
    const size_t best = size_t(std::ranges::max_element(rewards, {}, &RewardData::grade) - rewards.begin());
    for (size_t i = 0; i < openCellList.size(); i++) {
        rewards[i].showSkinType = 1;
        const auto reveal = [this, cell = openCellList[i], reward = rewards[i], scale, isBest = i == best] {
            cell->SetScale(scale);
            // A reward that cannot be drawn must not keep the window open for ever.
            Faults::Guard("a reward's cell", [&] { cell->Init(reward, true, true, isBest); });
            if (reward.itemType == eItemType::Eq) cell->txtCnt->text.clear();
            if (cell != openCellList.back()) return;
            closePanel->SetActive(true);
            RefreshLevelUpUI();
        };
        After(0.5 + 0.05 * double(i), reveal).Real().Id(FillId()).For(this);
    }
}

void PopupReward::RefreshLevelUpUI() {
    if (popupType != eRewardPopupType::LevelUp || !ZTGame::ins) return;
    const ZTGame& game = *ZTGame::ins;
    const int32_t level = PlayerDataManager::GetLevel();
    txtLvUpBefore->text = NumberText(game._levelUpStartLv);
    txtLvUpAfter->text = NumberText(level);
    txtLvUpRise->text = Format("+{0}", level - game._levelUpStartLv);
    const int32_t counts[] = {game._levelUpJewel, game._levelUpPoint};
    for (size_t i = 0; i < std::min(std::size(counts), openCellList.size()); i++)
        openCellList[i]->txtCnt->text = Utils::GetThousandCommaText(counts[i]);
}

bool PopupReward::IsFxEnd() const { return std::ranges::all_of(openCellList, &CellReward::isEndFx); }

Routine PopupReward::ShowSummonButtons() {
    HideButtons(monsterCardSummonButtonCanvasGroup);
    co_await Until([this] { return IsFxEnd(); });
    FadeInButtons(monsterCardSummonButtonCanvasGroup);
}

Routine PopupReward::ShowCurrencyButtons() {
    HideButtons(equipmentSummonButtonsCanvasGroup);
    co_await Until([this] { return IsFxEnd(); });
    if (std::exchange(showCurrencyButtons, false)) FadeInButtons(equipmentSummonButtonsCanvasGroup);
}

void PopupReward::Close() {
    if (Clock::scale != 0 && !IsFxEnd()) return;
    showCurrencyButtons = false;
    PopupModel::Close();
}

void PopupReward::OnOpened() {
    HideButtons(equipmentSummonButtonsCanvasGroup);
    for (CurrencyButton* button : currencyButtons) button->node->SetActive(false);
    TutorialManager::HideDialogueCanvas();
    if (popupType != eRewardPopupType::MonsterCard) return;
    if (std::exchange(showMonsterCardButtons, false)) ShowSummonButtons();
    else if (showCurrencyButtons) ShowCurrencyButtons();
    else HideButtons(monsterCardSummonButtonCanvasGroup);
}

void PopupReward::OnClosed() {
    EndFill();
    TutorialManager::ShowDialogueCanvas();
    showCurrencyButtons = false;
    // Taken out first: it may fill the window again, and a second closing must not pay twice.
    if (const auto callBack = std::exchange(closeCallBack, nullptr)) Faults::Guard("after a reward", callBack);
    ActionArcadeSystem::TryRequestSetUserData(10, 0);
    PopupModel::OnClosed();
    CellReward::fxGradeChangeLock = false;
}

std::string PopupReward::FillId() const { return Format("POPUP_REWARD_{0}", node->id); }
