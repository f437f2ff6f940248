/*
 * Lets the player choose one of three keys by tab and spend them on monster cards. The choice is
 * one static index, so the cards' window, the shop and the reward window's buttons read the same
 * pack through ChosenPack. A press first draws the cards; only then is the result shown, at once
 * or, at the first press for a key on a screen with an altar, after the altar's animation. That
 * animation's id is what holds back further presses and tab changes while it runs.
 */
#include "cards/summon/MonsterCardSummonUI.h"

#include "cards/model/CardSummon.h"
#include "core/Lists.h"
#include "core/PlayerPrefEx.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/Online.h"
#include "shop/model/Odds.h"
#include "shop/screens/ShopDetails.h"
#include "ui/rewards/PopupReward.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(MonsterCardSummonButtons)
COMPONENT(MonsterCardSummonUI)

static constexpr const char* kAnimationId = "card_summon";

static MonsterCardPack ChosenPack() {
    // Tabs count from 1 and packs from 0: tab 1 reads the pack at 0.
    return CardOptions::Packs().at(size_t(MonsterCardSummonUI::SelectedSummonTabIndex - 1));
}

// True at the first press for each key on this device.
static bool IsFirstSummon(CurrencyType keys) {
    // Asking also leaves the mark, so a second call for the same keys answers false. CARD_POINT_1
    // is stored with the number 1.
    const std::string seen = Format("SummonAnim_CARD_POINT_{0}", int(keys) - int(CurrencyType::CARD_POINT_1) + 1);
    if (PlayerPrefEx::has(seen)) return false;
    PlayerPrefEx::setInt(seen, 1);
    return true;
}

// ---- The buttons

void MonsterCardSummonButtons::Created() {
    // Each handler keeps its own copy of the type. The order of the buttons in the scene therefore
    // decides which summon a press asks for.
    for (int type = 0; CurrencyButton * button : summon)
        button->OnEventSubCurrency += [this, summonType = type++](CurrencyButton&) { OnClickSummonButton(summonType); };
    PlayerDataManager::OnUpdateCurrency.Add(this, [this](CurrencyType changed) {
        // A hidden set of buttons skips the change; Shown brings it up to date later.
        if (Active() && std::ranges::count(kCardPoints, changed)) UpdateView();
    });
}

void MonsterCardSummonButtons::UpdateView() {
    if (!PlayerDataManager::Instance) return;
    const MonsterCardPack pack = ChosenPack();
    for (int type = 0; CurrencyButton * button : summon) {
        button->SetCurrencyType(pack.currencyType);
        button->UpdateButton(Cards::SummonCost(pack, type));
        // The type moves on only here, after its last use in the round. Raised any earlier, the
        // count would belong to the next button.
        button->UpdateButtonText(Format(ToLocalizedString("moster_card_summon_button"), Cards::GetSummonCount(type++)));
    }
    if (!again) return;
    // Read after the loop, once the button has the cost of the current pack.
    const bool canDrawMost = summon.back()->ButtonState() == CommonButton::State::Enabled;
    summon.front()->node->SetActive(!canDrawMost);
    summon.back()->node->SetActive(canDrawMost);
}

// The cards are in the record before the animation begins.
void MonsterCardSummonButtons::OnClickSummonButton(int summonType) {
    // Without the first check, a second press during the animation would draw again.
    if (MonsterCardSummonUI::Animating() || !Utils::NetWorkCheck(true)) return;
    auto& rewards = *PopupManager::GetPopup<PopupReward>(PopupType::PopupReward);
    if (again && !rewards.IsFxEnd()) return;

    const MonsterCardPack pack = ChosenPack();
    const bool isFirst = IsFirstSummon(pack.currencyType);  // also when the keys do not suffice
    const std::vector<RewardData> cards = Cards::SummonMonsterCard(pack, summonType);
    // Nothing was drawn, so there is nothing to show, and the reward window with the previous
    // cards closes.
    if (cards.empty()) {
        if (again) rewards.Close();
        return;
    }
    TutorialManager::Teach(Dialogue::kDeck);
    // The cards are captured by value because the animation calls this long after the click has
    // returned.
    const auto show = [cards] {
        Announce::Reward({.type = eRewardPopupType::MonsterCard,
                          .title = ToLocalizedString("reward_title_monster"),
                          .rewards = cards,
                          .buttons = {"cards/SummonAgain"}});
    };
    auto* screen = node->GetAbove<MonsterCardSummonUI>();
    // Buttons in the reward window find no summon screen above them, so their result appears
    // without the altar.
    if (isFirst && screen) screen->StartAnimation(show);
    else show();
}

// ---- The screen

bool MonsterCardSummonUI::Animating() { return Tweens::Running(kAnimationId); }

void MonsterCardSummonUI::Created() {
    keyTabs->IsLocked = [](int tab) { return tab != SelectedSummonTabIndex && Animating(); };
    keyTabs->OnEventChangeIndex += [this] { OnClickSummonTab(); };
    keyInfoButton->onClick += [this] { OnClickKeyInfo(); };
    oddsButton->onClick += [this] { OpenProbability(); };
}

void MonsterCardSummonUI::UpdateView() {
    // The shared choice may have been changed in another place since this screen was last shown.
    if (Active()) keyTabs->ForceMove(SelectedSummonTabIndex);
}

// Leaving in the middle of the animation must not leave effects lit for the next visit.
void MonsterCardSummonUI::Hidden() { ShowAll(fxSummons, false); }

void MonsterCardSummonUI::OnClickSummonTab() {
    const int key = keyTabs->CurrentSelectedTabIndex;
    // The exchange stores the new key and yields the old one, so the altar pops in only on a real
    // change. It has to precede the buttons' update, which reads the pack by this index.
    if (std::exchange(SelectedSummonTabIndex, key) != key) PopIn(altar, 0.2).Real();
    ShowOnly(groups, key - 1);
    buttons->UpdateView();
}

// The finer the key, the more effects.
void MonsterCardSummonUI::StartAnimation(std::function<void()> then) {
    constexpr double kSeconds = 1.5;
    ZTSound::PlaySound("sfx_summon_monstercard");
    // Key 1 lights the effects 0 and 1, key 3 those from 0 to 3.
    for (int i = 0; Node * effect : fxSummons) effect->SetActive(i++ <= SelectedSummonTabIndex);
    // A pop-in left from a tab change would otherwise pull at the same scale.
    Tweens::KillAll(altar);
    Shake(altar, {7, 4}, kSeconds, 24).Real();
    Sequence(altar).Then(ScaleTo(altar, 1.25, kSeconds)).Then(ScaleTo(altar, 1, 0.2)).Real();
    After(kSeconds, [this] { ShowAll(fxSummons, false); }).For(this).Real();
    // This wait carries the id that Animating looks for. The reward opens after 1.5 seconds, while
    // the altar still takes another 0.2 to shrink back.
    After(kSeconds, std::move(then)).Id(kAnimationId).Real();
}

void MonsterCardSummonUI::OpenProbability() {
    const Odds odds = Odds::OfKeys(ChosenPack());
    gradeProbs->Show(odds);
    BindCells(starProb, odds.stars, [](Node& line, const Odds::Line& shown) {
        ShowCells(line.Find("star"), size_t(shown.level));
        line.Find("chance")->Get<Text>()->text = shown.share;
    });
    probInfoRectRoot->Open();
}

void MonsterCardSummonUI::OnClickKeyInfo() {
    // The numbers of the texts skip 2, so the third key reads text 4. The array needs an entry for
    // each of kCardPoints.
    constexpr int kTextOfKey[] = {1, 3, 4};
    const auto rewards = CardOptions::PointRewardInfos();
    for (size_t key = 0; key < kCardPoints.size(); key++) {
        // A key without a point reward has its whole row hidden, and its text stays untouched.
        const auto* first = FindBy(rewards, &MonsterCardPointReward::currencyType, kCardPoints[key]);
        keyInfoTexts.at(key)->node->Parent()->SetActive(first != nullptr);
        if (!first) continue;
        keyInfoTexts[key]->text = Format(ToLocalizedString(Format("ui_monster_card_point_info_{0}", kTextOfKey[key])),
                                         Format("<color=#FFAC49>{0:,}</color>", first->stage));
    }
    keyInfoRectRoot->Open();
}
