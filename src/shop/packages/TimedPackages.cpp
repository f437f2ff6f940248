/*
 * Draws two shop sections whose packages last for days. The first passes each product its index,
 * by which the player's data tells whether that pack is in use and for how long. The second fills
 * in the bonus texts once per update and leaves only the remaining time to a tick.
 */
#include "shop/packages/TimedPackages.h"

#include "core/Timer.h"
#include "data/Localize.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "shop/model/GrowUp.h"
#include "shop/model/ShopSpecs.h"
#include "shop/store/VipTag.h"
#include "ui/widgets/Ticker.h"

COMPONENT(CardPointPackageElement)
COMPONENT(CardPointDailyPackageUI)
COMPONENT(GrowUpPackageElement)
COMPONENT(GrowUpPackageUI)

static constexpr int32_t kSecondsADay = 86'400;

static std::string DaysText(int32_t days) { return Format(ToLocalizedString("shop_daily_card_days"), days); }

// ---- Keys by mail

void CardPointPackageElement::UpdateView(int32_t packIndex) {
    Init(id);
    if (!Spec()) return;
    const GamePlayData& play = PlayerDataManager::GetGamePlayData();
    const bool inUse = play.CardDailyPackageInUse(packIndex);
    // A pack in use shows the days left, another its full length, which the spec holds in seconds:
    // 2,592,000 / 86,400 gives 30.
    dayDesc->text = DaysText(inUse ? play.GetRemainedDays(packIndex) : Spec()->item_cnt_2 / kSecondsADay);
    cntRewards->text = NumberText(Spec()->item_cnt_1, "N0");
    activeInUse->SetActive(inUse);
    inactiveInUse->SetActive(!inUse);
}

void CardPointDailyPackageUI::UpdateView() {
    constexpr int kDays = 7;
    node->SetActive(PlayerDataManager::GetOption().monsterCardOpened);
    about->text = Format(ToLocalizedString("shop_daily_card_pack_desc_3"), kDays);
    // The index is just the place in products, so the order in the scene must match the pack
    // indexes of the player's data.
    for (int32_t packIndex = 0; CardPointPackageElement * product : products) product->UpdateView(packIndex++);
}

// ---- The boost

void GrowUpPackageElement::RefreshUI() {
    CellProduct::RefreshUI();
    if (Spec()) Localize(dayDesc, [days = Spec()->item_cnt_1 / kSecondsADay] { return DaysText(days); });
}

void GrowUpPackageUI::UpdateView() {
    // At 0 the package gives gold alone: the text says so and the experience line hides.
    const int32_t experience = Utils::GrowUpPercent("EXP");
    about->text = experience > 0 ? Format(ToLocalizedString("grow_up_package_2"), KZ::PlayerData::MaxHeroLevel())
                                 : ToLocalizedString("grow_up_gold_only");
    goldBonus->text = Format(ToLocalizedString("grow_up_gold_bonus"), Utils::GrowUpGoldGain());
    expBonus->text = Format(ToLocalizedString("grow_up_exp_bonus"), experience);
    expBonus->node->SetActive(experience > 0);
    TickWhileShown(node, [this] { ShowTimeLeft(); });
}

void GrowUpPackageUI::ShowTimeLeft() {
    const TimeSpan left = Timer::GetRemainedSpan(PlayerDataManager::GetGamePlayData().GrowUpPackageExpireDate());
    // Less than a second left, or a date already past, counts as no longer running.
    running->SetActive(left.TotalSeconds() >= 1);
    // A day or more shows days and hours, so 1 day and 5 hours reads 01d 05h. Shorter spans go to
    // the shared unit text.
    remainedTimeText->text =
        left.Days() > 0 ? Format("{0:D2}d {1:D2}h", left.Days(), left.Hours()) : Utils::GetUnitsText(left);
}
