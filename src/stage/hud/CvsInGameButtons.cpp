// The buttons around the battle. They keep no state: each refresh asks the record, the offers and the stage anew.
#include <algorithm>

#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "data/Localize.h"
#include "data/Stat.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Widgets.h"
#include "events/biweekly/BiweeklyEventCanvasIcon.h"
#include "events/model/BiweeklyRecords.h"
#include "events/model/BiweeklySpecs.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonRecords.h"
#include "events/model/SeasonSpecs.h"
#include "events/season/PopupSeasonEvent.h"
#include "growth/model/CloverStatSystem.h"
#include "growth/model/Clovers.h"
#include "progression/model/DailyLadder.h"
#include "progression/model/Notes.h"
#include "progression/model/PostHandler.h"
#include "progression/model/ProgressionSpecs.h"
#include "progression/model/Rebirth.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/Bonus.h"
#include "rules/CloverFormulas.h"
#include "rules/PassSteps.h"
#include "rules/TimingFormulas.h"
#include "shop/model/OfferRules.h"
#include "shop/model/Offers.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/offers/PopupSpecialPackage.h"
#include "shop/offers/SpecialPackageGroup.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/FreeMoment.h"
#include "ui/frame/LeftSideButtonTabs.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Ticker.h"

namespace {

using Player = PlayerDataManager;
using Offer = SpecialPackageType;

Offer ActiveVipOffer() {
    for (const Offers::VipLeap& leap : Offers::kVipLeaps)
        if (ActionArcadeSystem::IsActiveSpecialPack(leap.type)) return leap.type;
    return Offer::None;
}

Offer ActivePassOffer() {
    return ActionArcadeSystem::IsActiveSpecialPack(Offer::SeasonPass) ? Offer::SeasonPass : Offer::None;
}

void OpenOfferOr(Offer offer, PopupType window) {
    if (offer == Offer::None) PopupManager::Open(window);
    else ActionArcadeSystem::OpenSpecialPackage(offer);
}

}  // namespace

bool CvsInGame::IsReady() { return ins && Player::playerData; }

void CvsInGame::WireButtons() {
    using enum PopupType;
    const std::pair<Button*, PopupType> windows[] = {{reinforceButton, Reinforce},
                                                     {cloverButton, PopupClover},
                                                     {rebirthButton, Rebirth},
                                                     {seasonEventButton, SeasonEvent},
                                                     {biweeklyButton, BiweeklyEvent},
                                                     {veskRewardButton, VeskReward},
                                                     {newbieRankingButton, PopupRanking},
                                                     {globalRankingButton, PopupRankingGlobal}};
    for (const auto& [button, window] : windows) button->onClick += [type = window] { PopupManager::Open(type); };
    vipButton->onClick += [] { OpenOfferOr(ActiveVipOffer(), PopupVip); };
    seasonPassButton->onClick += [] { OpenOfferOr(ActivePassOffer(), PopupSeasonPass); };
}

void CvsInGame::InitButtons() {
    NoteViewCheck();
    UpdateReinforceButton();
    // A rebirth changes them, and so do a relic and a card.
    TickWhileShown(
        txtReturnCnt->node, [this] { RefreshRebirthStones(); }, 0.2);
    UpdateCloverBuffIcon();
    CloverStatSystem::OnUpdateCloverStats.Add(this, UpdateCloverBuffIcon);
    veskRewardButton->node->SetActive(Player::GetPlayerData().veskRewardData.IsOpened());
    SeasonEventSystem::OnEventChanged.Add(this, UpdateSeasonEventIcon);
    SeasonEventSystem::OnAlertDue.Add(this, PopupSeasonEvent::Announce);

    BiweeklyEventDataSet& biweekly = Player::GetBiweeklyEventDataSet();
    biweekly.OnNeedUpdateUI.Add(this, [this] { UpdateBiweeklyEventIcon(); });
    biweekly.OnEventStateChange.Add(this, [this] {
        if (PopupManager::IsOpened(PopupType::BiweeklyEvent)) PopupManager::Close(PopupType::BiweeklyEvent);
        UpdateBiweeklyEventIcon();
    });
}

void CvsInGame::RefreshDailyRwdBtn() {
    if (!IsReady()) return;
    const bool wave = InStage(eStageType::Wave), shopOpened = Player::GetOption().shopOpened;
    LeftSideButtonTabs::ShowEntries(
        {.dailyReward = wave && DailyLadder::IsOffered(), .quest = wave, .posts = shopOpened});
    DailyLadder::RefreshRedDot(wave);
    ins->globalRankingButton->node->SetActive(wave && shopOpened);
    ins->RefreshCloverButton();

    ins->txtVip->text = "VIP " + NumberText(Player::GetVipLevel() + 1);
    RefreshSeassonPassText();
    // An offer stands in for its feature, with a button of its own among the offers.
    const bool passes = wave && LaddersOpen();
    ins->seasonPassButton->node->SetActive(passes && Utils::NowSeason() > 0 && ActivePassOffer() == Offer::None);
    ins->vipButton->node->SetActive(passes && ActiveVipOffer() == Offer::None);

    UpdateSeasonEventIcon();
    ins->UpdateBiweeklyEventIcon();
}

// ---- Training, rebirth and rush

void CvsInGame::UpdateReinforceButton() {
    if (!IsReady()) return;
    ins->reinforceButton->node->SetActive(Player::GetOption().reinforceOpened && !InStage(eStageType::Master));
}

void CvsInGame::ShowRebirthButton(bool shown) {
    if (ins) ins->buttonRebirthRoot->SetActive(shown);
}

void CvsInGame::ShowRushButton(bool shown) {
    if (ins) ins->rushButtonRoot->SetActive(shown);
}

void CvsInGame::RefreshRebirthStones() {
    txtReturnCnt->text =
        Rebirth::IsFarEnough() ? NumberText(Rebirth::Stones(), ",") : ToLocalizedString(TextKey::kNotYet);
}

// ---- Clovers

void CvsInGame::RefreshCloverButton() {
    const bool open = Clovers::IsUnlocked();
    cloverButton->node->SetActive(open);
    if (open && !Player::CheckDialogueHistory(Dialogue::kClover))
        GameEventManager::SendEvent(GameEventManager::TriggerEvent::UnlockClover);
}

void CvsInGame::UpdateCloverBuffIcon() {
    if (!IsReady()) return;
    bool mayLevelUp = false;
    for (int32_t slot = 0; Node * mark : ins->goCloverBuffOnList) {
        mark->SetActive(Utils::IsCloverActive(slot));
        mayLevelUp = mayLevelUp || Utils::CloverLevelUpCheck(slot);
        slot++;
    }
    ins->goCloverBuffLevelUpIcon->SetActive(mayLevelUp);
}

// ---- Passes, events and offers

Node* CvsInGame::SeasonPassButton() { return ins ? ins->seasonPassButton->node : nullptr; }

void CvsInGame::RefreshSeassonPassText() {
    if (!IsReady() || Utils::NowSeason() < 1) return;
    const SeasonPassInfo& pass = Player::GetSeasonPassInfo();
    const auto& steps = SpecDataManager::GetSeasonPassSpecDatas();
    if (pass.Step() + 1 >= std::ssize(steps)) {
        ins->txtSeasonPass->text = "MAX ";
        return ins->sldSeasonPass->SetValue(1);
    }
    const int32_t need = steps.at(size_t(pass.Step()))->condition;
    ins->txtSeasonPass->text = Format("{0:,}/{1:,}", pass._obscuredCnt, need);
    ins->sldSeasonPass->SetValue(std::clamp(double(pass._obscuredCnt) / std::max(need, 1), 0.0, 1.0));
}

void CvsInGame::UpdateSeasonEventIcon() {
    if (!IsReady()) return;
    DynamicSeasonEventData& event = Player::GetDynamicSeasonEventData();
    const bool open = InStage(eStageType::Wave) && SeasonEventSystem::IsUnlocked();
    if (open && !event.specData) event.UpdateDynamicSpecData();
    const bool runs = open && event.IsValid();
    ins->seasonEventButton->node->SetActive(runs);
    if (!runs) return;
    event.CheckAlert();
    ins->seasonEventImg->sprite = GameResourceManager::GetSeasonEventSprite(SeasonAutomationType::HUD_event_icon);
}

// A new best stage refreshes all buttons, so this one appears as soon as its stage is reached.
void CvsInGame::UpdateBiweeklyEventIcon() {
    const BiweeklyEventDataSet& event = Player::GetBiweeklyEventDataSet();
    const bool runs = !SpecDataManager::GetBiweeklyEventSpecs().empty() && event._id > 0 &&
                      event.curEventThemeType != eBiweeklyThemeType::Common &&
                      Utils::IsBiweeklyEventStageConditionOpen() && InStage(eStageType::Wave);
    biweeklyButton->node->SetActive(runs);
    if (runs) biweeklyIcon->Initialize();
}

void CvsInGame::ShowPackageGroup() {
    if (ins) ins->specialPackageGroup->SetCollapsed(false);
}

void CvsInGame::HidePackageGroup() {
    if (ins) ins->specialPackageGroup->SetCollapsed(true);
}

// An offer's time begins here, so somebody has to be there. It waits for the window of one that was made before, as by
// an opened cage, and then gets its own.
void CvsInGame::CheckPackageShow() {
    if (!GameHost::Initialized) return;
    WhenCalm([] {
        if (SpecialPackageSystem::Untold() == Offer::None) OfferRules::CheckPackageShow();
        PopupSpecialPackage::ShowUntold();
    });
}

// ---- The red dots of the mailbox

void CvsInGame::PostViewCheck() {
    if (Player::GetOption().shopOpened) PostHandler::PostViewCheck();
}

void CvsInGame::NoteViewCheck() {
    if (Player::GetOption().shopOpened) Notes::NoteViewCheck();
}
