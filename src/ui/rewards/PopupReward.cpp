#include "ui/rewards/PopupReward.h"

#include <algorithm>

#include "core/NumberText.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Clock.h"
#include "engine/canvas/IgnorePresses.h"
#include "engine/canvas/Input.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "growth/model/RelicRecords.h"
#include "growth/relics/CellRelic.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/loop/ZTGame.h"
#include "ui/rewards/CellReward.h"
#include "ui/rewards/RewardPanel.h"
#include "ui/stack/PopupManager.h"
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
    double edge = 12;  // above and below all cells
};

GridShape ShapeFor(eRewardPopupType type, size_t count) {
    if (type == eRewardPopupType::MonsterCard) return {{9, 36}, 5};
    if (count > 18) return {{-25, 0}, 7, 0.75, false, 6};
    return {{12, 62}, count > 13 ? 5 : 4, 1, true};
}

}  // namespace

void PopupReward::TemplateFilled() {
    PopupModel::TemplateFilled();
    closePanel->Get<Blocker>()->onClick += [this] { Close(); };
    gridCells->node->Get<Blocker>()->onClick += [this] {
        if (closePanel->Active()) Close();
    };
    for (const Image* emblem : ownPictures) usualPictures.push_back(emblem->sprite);
}

void PopupReward::Init(eRewardPopupType type, std::string title, std::string subTitle,
                       std::vector<RewardData> rewardDatas, std::function<void()> onClosed) {
    Init({type, std::move(title), std::move(subTitle), std::move(rewardDatas), std::move(onClosed)});
}

void PopupReward::Init(RewardShowing showing) {
    EndFill();
    popupType = showing.type;
    RunCloseCallBack();
    closeCallBack = std::move(showing.onClosed);
    const bool band = popupType == eRewardPopupType::LevelUp;
    if (!band) ZTSound::PlaySound("sfx_item_spawn");
    group->alpha = 0;
    group->takesTouches = !band;
    FadeTo(group, 1, 0.5).Real().Id(FillId());

    const size_t count = showing.rewards.size();
    closePanel->SetActive(false);  // until the last reveal
    ChooseLayout();
    ShowHeading(std::move(showing.title), std::move(showing.subTitle));
    ShowPicture(showing.picture);
    goCellRoot->SetActive(popupType != eRewardPopupType::Relics && count > 0);
    ShowRelic(showing.rewards);
    const double scale = band ? ArrangeBand(count) : ArrangeGrid(count);
    ScheduleReveals(std::move(showing.rewards), scale);
    RefreshLevelUpUI();
    AddExtra(showing.panel, *panelPlace);
    if (node->Active()) offering = OfferButtons(std::move(showing.buttons));
}

void PopupReward::EndFill() {
    Tweens::Kill(FillId());
    offering.Stop();
    offeredButtons.clear();
    tapsOn = false;
    for (CellReward* cell : std::exchange(openCellList, {})) cell->StopEffects();
    for (Node* extra : std::exchange(extras, {})) extra->Destroy();
    panelPlace->SetActive(false);
    buttonsPlace->SetActive(false);
}

// Taken out first: it may fill the window again, and a second closing must not pay twice.
void PopupReward::RunCloseCallBack() {
    if (const auto callBack = std::exchange(closeCallBack, nullptr)) Faults::Guard("after a reward", callBack);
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

void PopupReward::ShowPicture(Sprite picture) {
    for (size_t i = 0; i < ownPictures.size(); i++) ownPictures[i]->sprite = picture ? picture : usualPictures[i];
}

void PopupReward::AddExtra(const RewardExtra& extra, Node& place) {
    if (extra.templateName.empty()) return;
    Faults::Guard("a panel of the reward window", [&] {
        Node* root = extras.emplace_back(Resources::Build(extra.templateName, place));
        place.SetActive(true);
        root->SetActive(true);
        if (auto* panel = root->Get<RewardPanel>()) panel->ShowSubject(extra.subject);
    });
}

// They take their room from the beginning, so that no reward moves when they come. That is where a finger taps to
// continue: so they wait until it rests, and what it presses before it can have seen them still closes the window.
Routine PopupReward::OfferButtons(RewardExtra buttons) {
    constexpr double kRest = 1, kToSee = 0.5, kFade = 0.1;
    if (buttons.templateName.empty()) co_return;
    Group* fading = buttonsPlace->Get<Group>();
    fading->alpha = 0;
    fading->takesTouches = false;
    AddExtra(buttons, *buttonsPlace);
    const double begin = Clock::real;
    for (; !IsFxEnd() || Input::IdleSeconds() < kRest; co_await NextFrame)
        tapsOn = Input::IdleSeconds() < Clock::real - begin;
    tapsOn = false;
    offeredButtons = buttons.templateName;
    FadeTo(fading, 1, kFade).Delay(kToSee - kFade).Real().Id(FillId());
    co_await RealSeconds(kToSee);
    fading->takesTouches = true;
}

bool PopupReward::Offers(const RewardExtra& buttons) const {
    return !offeredButtons.empty() && offeredButtons == buttons.templateName;
}

void PopupReward::ShowRelic(const std::vector<RewardData>& rewards) {
    cellRelic->node->SetActive(false);
    if (popupType != eRewardPopupType::Relics || rewards.empty()) return;
    const auto relic = PlayerDataManager::GetRelicsDataSet().GetRelicData(rewards.front().itemIdx);
    const RelicsSpecData* spec = SpecDataManager::GetRelicSpecData(rewards.front().itemIdx);
    if (!relic || !spec) return;
    cellRelic->Init(*spec, relic.get());
    cellRelic->node->SetActive(true);
}

double PopupReward::ArrangeGrid(size_t count) {
    constexpr double kPlaceWidth = 128, kNameWidth = 184, kNameHeight = 44;
    const GridShape shape = ShapeFor(popupType, count);
    gridCells->cell.x = shape.showsNames ? kNameWidth : kPlaceWidth;
    gridCells->gap = shape.gap;
    leastColumns = std::clamp(int(count), 1, shape.columns);
    gridCells->padding.top = shape.edge;
    gridCells->padding.bottom = shape.edge + (shape.showsNames ? kNameHeight : 0);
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

// A few rewards are shown larger. Many are not made smaller, or their counts could not be read: they take more columns,
// and scroll when that is not enough.
void PopupReward::FitGrid() {
    constexpr double kLargest = 1.1, kSideRoom = 16;
    if (!goCellRoot->Active()) return;
    LayoutNow(*node);
    const Vec2 room{goCellRoot->Size().x - 2 * kSideRoom,
                    rtMainRoot->Parent()->Size().y - (rtMainRoot->Size().y - goCellRoot->Size().y)};
    const int most = HowManyFit(gridCells->cell.x, gridCells->gap.x, room.x);
    gridCells->columns = leastColumns;
    while (gridCells->RoomWanted(kY) > room.y && gridCells->columns < most) gridCells->columns++;

    const Vec2 size{gridCells->RoomWanted(kX), gridCells->RoomWanted(kY)};
    const double scale = std::clamp(std::min(room.x / size.x, room.y / size.y), 1.0, kLargest);
    gridCells->node->scale = {scale, scale, 1};
    goCellRoot->SetHeight(std::min(size.y * scale, room.y));
    goCellRoot->box->clips = size.y > room.y;  // otherwise the rays of a cell may reach beyond it
}

void PopupReward::ScheduleReveals(std::vector<RewardData> rewards, double scale) {
    constexpr double kFirstReveal = 0.5;
    if (rewards.empty()) After(kFirstReveal, [this] { closePanel->SetActive(true); }).Real().Id(FillId()).For(this);
    const size_t best = size_t(std::ranges::max_element(rewards, {}, &RewardData::grade) - rewards.begin());
    for (size_t i = 0; i < openCellList.size(); i++) {
        rewards[i].showSkinType = 1;
        const auto reveal = [this, cell = openCellList[i], reward = rewards[i], scale, isBest = i == best] {
            cell->SetScale(scale);
            goCellRoot->Get<ScrollView>()->Center(*cell->node, 0.2);
            // A reward that cannot be drawn must not keep the window open for ever.
            Faults::Guard("a reward's cell", [&] { cell->Init(reward, true, true, isBest); });
            if (reward.itemType == eItemType::Eq) cell->txtCnt->text.clear();
            if (cell != openCellList.back()) return;
            closePanel->SetActive(true);
            ShowLevels();
        };
        After(kFirstReveal + 0.05 * double(i), reveal).Real().Id(FillId()).For(this);
    }
}

// Outside the stack it lies below every window, leaves the stick alone, and nothing waits for it as for a window.
void PopupReward::ShowBand(RewardShowing levelUp) {
    node->SetActive(true);
    Init(std::move(levelUp));
}

void PopupReward::EndBand() {
    if (ShowsBand()) PopupManager::Close(*this);
}

void PopupReward::AfterFrame() {
    if (!ShowsBand()) {
        tapHint->SetActive(MayClose());
        return FitGrid();
    }
    bandSecondsLeft -= Clock::realFrame;
    if (bandSecondsLeft <= 0 || PopupManager::IsAnyOpened()) EndBand();
}

void PopupReward::RefreshLevelUpUI() {
    bandSecondsLeft = kBandSeconds;
    ShowLevels();
}

void PopupReward::ShowLevels() {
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

bool PopupReward::MayClose() const { return Clock::scale == 0 || (closePanel->ActiveSelf() && IsFxEnd()); }

void PopupReward::OnOpened() { TutorialManager::HideDialogueCanvas(); }

void PopupReward::OnClosed() {
    if (tapsOn) Input::IgnorePresses(1);  // the button that he began with may lie below his next tap
    EndFill();
    TutorialManager::ShowDialogueCanvas();
    RunCloseCallBack();
    ActionArcadeSystem::TryRequestSetUserData(10, 0);
    PopupModel::OnClosed();
    CellReward::fxGradeChangeLock = false;
}

std::string PopupReward::FillId() const { return Format("POPUP_REWARD_{0}", node->id); }
