/*
 * Keeps one button for each running offer. On the update event and at each tick UpdateButtons
 * compares the running kinds with the buttons in spawned, destroys those whose offer has ended,
 * builds the ones that lack, and then decides which of them show. Running and showing are
 * separate: a button stays in spawned while IsOffered hides it or maxCnt leaves no room, and can
 * appear later without being built again. The roots are fitted last, as their state follows from
 * the buttons.
 */
#include "shop/offers/SpecialPackageGroup.h"

#include <algorithm>
#include <cctype>

#include "analytics/AppEventButton.h"
#include "core/GameEventManager.h"
#include "core/Lists.h"
#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/player/PlayerRecords.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "shop/model/Offers.h"
#include "shop/model/ShopRecords.h"
#include "shop/offers/OfferFace.h"
#include "shop/vip/VipIcon.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/widgets/Ticker.h"
#include "ui/windows/SafeMode.h"

COMPONENT(SpecialPackageButton)
COMPONENT(SpecialPackageNoAdButton)
COMPONENT(SpecialPackageVIPButton)
COMPONENT(GoogleSummerPromotionButton)
COMPONENT(SpecialPackageGroup)

// ---- The buttons

void SpecialPackageButton::Created() {
    button->onClick += [this] { OnClick(); };
}

void SpecialPackageButton::RefreshUI() {
    // Exactly one of the two looks is on, according to the safe mode.
    goBaseRoot->SetActive(!SafeMode::safeMode);
    goSafeModeRoot->SetActive(SafeMode::safeMode);
    remainedTimeText->text = Utils::GetClockText(Offers::TimeLeft(packageType));
    const ShopSpecData* product = Offers::ProductOf(packageType);
    if (!product || !subText) return;
    // A starter pack shows its first item count, any other offer its number of jewels.
    subText->text = NumberText(
        Offers::IsStarterPack(packageType) ? product->item_cnt_1 : product->GetItemTypeCount(eItemType::Jewel), ",");
}

void SpecialPackageButton::OnClick() const {
    std::string kind(NameOf(packageType));
    // A kind named Gem1 is logged as special_pack_gem1.
    for (char& letter : kind) letter = char(std::tolower(letter));
    SafeMode::OnSafeModeTouch(false);
    ActionArcadeSystem::OpenSpecialPackage(packageType);
    AppEventDataContainer::LogButtonInteractionDetail("special_pack_" + kind, "main_ui", "special_pack");
}

bool SpecialPackageNoAdButton::IsOffered() const { return ShopProduct::IsFreeAdAble(); }

bool SpecialPackageVIPButton::IsOffered() const {
    // With leaps to levels 3 and 5 both running, the button for 3 finds the higher one and hides,
    // while the button for 5 finds none and stays.
    return std::ranges::none_of(Offers::kVipLeaps, [own = Offers::LeapOf(packageType)](const Offers::VipLeap& other) {
        return other.after > own.after && ActionArcadeSystem::IsActiveSpecialPack(other.type);
    });
}

void SpecialPackageVIPButton::RefreshUI() {
    SpecialPackageButton::RefreshUI();
    vipIcon->Init(Offers::LeapOf(packageType).after);
}

bool GoogleSummerPromotionButton::IsOffered() const { return Offers::IsSummerPromotionOpen(); }

void GoogleSummerPromotionButton::RefreshUI() {
    SpecialPackageButton::RefreshUI();
    const ShopSpecData* product = Offers::ProductOf(packageType);
    // Both texts replace what the base wrote, so its call has to come first. This button needs
    // subText in its scene, though other buttons may do without.
    remainedTimeText->text = Utils::GetLeftTimeString(Offers::SalePeriod::Of(product).end - Timer::Time());
    subText->text = Format("{0}%OFF", product->price_percent);
}

// ---- The group

void SpecialPackageGroup::Created() {
    // Lets a change show at once instead of at the next tick.
    GameEventManager::RegisterEventHandler(GameEventManager::SpecialPacakgeEvent::Update, this,
                                           [this](const GameEvent&) { UpdateButtons(); });
    TickWhileShown(node, [this] {
        // Comes before the buttons are updated, so that an offer whose time is up loses its button
        // in the same tick.
        if (GameHost::Initialized) ActionArcadeSystem::RefreshSpecialPackagesData();
        UpdateButtons();
    });
}

void SpecialPackageGroup::SetCollapsed(bool collapsed) {
    const Vec3 scale = collapsed ? Vec3() : Vec3{1, 1, 1};
    // The scale hides the group, not the active state: FitRoots sets that state at each update and
    // would bring the roots back.
    node->scale = scale;
    for (Node* root : buttonRoots) root->scale = scale;  // some stand elsewhere on the HUD
}

void SpecialPackageGroup::UpdateButtons() {
    const std::vector<SpecialPackageType> running = RunningOffers();
    // Destroying the node and dropping the pointer happen together, so spawned keeps no pointer to
    // a destroyed button.
    std::erase_if(spawned, [&](SpecialPackageButton* button) {
        const bool ended = !Contains(running, button->packageType);
        if (ended) button->node->Destroy();
        return ended;
    });
    // New buttons go to the end and the old ones keep their places. A kind listed twice still gets
    // one button, since the first is found in spawned by then.
    for (const SpecialPackageType type : running)
        if (!FindBy(spawned, &SpecialPackageButton::packageType, type)) AddButton(type);
    ShowButtons();
    FitRoots();
}

std::vector<SpecialPackageType> SpecialPackageGroup::RunningOffers() const {
    // Before the game is ready no offer counts as running, so buttons that exist are removed.
    if (!GameHost::Initialized) return {};
    auto histories = ActionArcadeSystem::GetCurrentActivatedSpecialPackages();
    // Elapsed times of 30, 90 and 60 come out as 90, 60, 30, and equal ones keep their order. This
    // decides the order in which new buttons are built.
    if (isSafeModeGroup) std::ranges::stable_sort(histories, std::greater(), &SpecialPackageHistory::elapsedTime);
    std::vector<SpecialPackageType> types;
    for (const auto& history : histories) types.push_back(Offers::KindOf(history->_id));
    // Histories whose id stands for no known kind get no button.
    std::erase(types, SpecialPackageType::None);
    return types;
}

void SpecialPackageGroup::AddButton(SpecialPackageType type) {
    spawned.push_back(Resources::Build(OfferTemplate(type, "Button"), RootOf(type))->Get<SpecialPackageButton>());
    spawned.back()->packageType = type;
}

Node& SpecialPackageGroup::RootOf(SpecialPackageType type) const {
    if (buttonRoots.size() > 1 && type == SpecialPackageType::SeasonPass) return *buttonRoots.at(1);
    // The list holds either one root or three, so more than one means that index 2 exists.
    if (buttonRoots.size() > 1 && Offers::IsVip(type)) return *buttonRoots.at(2);
    return *buttonRoots.front();
}

void SpecialPackageGroup::ShowButtons() {
    for (int shown = 0; SpecialPackageButton * button : spawned) {
        // shown counts up from 0 and cannot equal -1, which therefore sets no limit. With maxCnt 2
        // the third offered button is hidden. One that is not offered takes up no place, because
        // only buttons that show are counted.
        button->node->SetActive(shown != maxCnt && button->IsOffered());
        if (!button->node->ActiveSelf()) continue;
        button->RefreshUI();
        shown++;
    }
}

void SpecialPackageGroup::FitRoots() {
    // A root without a visible button is switched off, and comes back when one of its buttons
    // shows.
    for (Node* root : buttonRoots)
        root->SetActive(std::ranges::any_of(root->children, [](const auto& child) { return child->ActiveSelf(); }));
    if (!strip) return;
    Node& general = *buttonRoots.front();
    strip->node->SetActive(general.ActiveSelf());
    if (!general.Active()) return;
    // The buttons may have just changed, so the layout has to run before the size is read. With
    // widest at 600, buttons of 450 make the strip 450 wide, and buttons of 800 make it 600.
    LayoutNow(general);
    strip->node->SetWidth(std::min(general.Size().x, widest));
}
