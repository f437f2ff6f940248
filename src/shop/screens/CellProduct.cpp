/*
 * Fills a cell from its product's row and keeps the parts that change up to date. Init picks the
 * row and RefreshUI writes the texts; later the price is written again when the cell is shown,
 * when the gems change, or in each frame while the store's price is awaited. The advertisement's
 * clock runs on its own from EveryFrame. While there is no row these steps return early, so a cell
 * can stand empty until Init.
 */
#include "shop/screens/CellProduct.h"

#include "analytics/AppEventButton.h"
#include "core/Timer.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "shop/model/Buying.h"
#include "shop/model/IAPManager.h"
#include "shop/model/ShopCounter.h"
#include "shop/model/ShopSpecs.h"
#include "shop/store/VipTag.h"
#include "ui/widgets/CurrencyBox.h"
#include "ui/widgets/Ticker.h"

COMPONENT(CellProduct)

namespace {

void SetShown(const Optional<Node>& node, bool shown) {
    if (node) node->SetActive(shown);
}

// "×5 value" has its number on a larger line of its own.
std::string ValueText(const ShopSpecData& product) {
    std::string pattern = ToLocalizedString(product.price_per_local_type);
    const size_t lineEnd = pattern.find_first_of("\r\n");
    // The tags go round the first line only: "×{0}", a line break and "value" become
    // "<size=120%>×{0}</size>", the break and "value". Without a break there is no place for the
    // closing tag, so the pattern stays as it is.
    if (product.price_per_local_type == "shop_priceValue" && lineEnd != std::string::npos)
        pattern = "<size=120%>" + pattern.insert(lineEnd, "</size>");
    return Format(pattern, product.price_percent);
}

}  // namespace

void CellProduct::Created() {
    if (id != 0) Init(id);
    if (btnBuy) btnBuy->onClick += [this] { ReportClick(); };
    PlayerDataManager::OnUpdateCurrency.Add(this, [this](CurrencyType changed) {
        // Only gems decide the colour and style of a price, so other currencies are ignored. A
        // hidden cell can skip the change, because Shown writes the price again.
        if (changed == CurrencyType::GEM && node->Active()) PriceSettings();
    });
}

void CellProduct::Shown() {
    PriceSettings();
    ShowAdTimer();
}

void CellProduct::EveryFrame() {
    ShowAdTimer();
    // The store's price may come after the cell is shown, so it is asked for in each frame until
    // PriceSettings finds one and clears the flag.
    if (awaitsStorePrice) PriceSettings();
}

void CellProduct::Init(int32_t productId) {
    id = productId;
    spec = SpecDataManager::GetShoptSpecData(id);
    RefreshUI();
}

void CellProduct::RefreshUI() {
    // ShowValueTag and ShowAmount read the row without a check of their own, so this test has to
    // come before them.
    if (!spec) return;
    RefreshVipUI(spec->id);
    if (txtName) Localize(txtName.Get(), spec->key_name);
    PriceSettings();
    ShowValueTag();
    ShowAmount();
}

void CellProduct::PriceSettings() {
    // Cleared before the early return, so that a cell without a row or a price text does not go on
    // asking.
    awaitsStorePrice = false;
    if (!spec || !txtPrice) return;
    const bool forGems = spec->price_type == "gem";
    txtPrice->text = PriceText(*spec);
    // Prices in money or for an advertisement count as affordable here; only a lack of gems
    // changes the colour.
    const bool affordable = !forGems || CanPay(CurrencyType::GEM, uint64_t(spec->GetPriceValue()));
    txtPrice->color = CostColor(affordable);
    if (forGems && btnBuy) btnBuy->style = affordable ? "primary" : "unaffordable";
    SetShown(gemIcon, forGems);
    awaitsStorePrice = spec->IsSoldForMoney() && !IAPManager::GetPrice(spec->pid);
}

void CellProduct::RefreshVipUI(int32_t specId) {
    const ShopSpecData* product = SpecDataManager::GetShoptSpecData(specId);
    if (vipTag && product) vipTag->Show(*product);
}

bool CellProduct::IsAdEndTimeCheck() const { return spec && ShopCounter::IsAdReady(*spec); }

std::string CellProduct::Name() const { return spec ? ToLocalizedString(spec->key_name) : ""; }

void CellProduct::ShowValueTag() {
    if (!txtPricePercent) return;
    const bool tagged = !spec->price_per_local_type.empty() && spec->price_percent != 0;
    SetShown(valueTag, tagged);
    // The function holds its own copy of the row, so it does not depend on what spec points to
    // later. Without a tag it writes an empty text, which clears that of an earlier product.
    Localize(txtPricePercent.Get(), [tagged, product = *spec] { return tagged ? ValueText(product) : ""; });
}

void CellProduct::ShowAmount() {
    if (!txtRewardCnt) return;
    const std::string amount = Utils::GetThousandCommaText(spec->GetRewardCheck());
    Localize(txtRewardCnt.Get(), [amount, key = rewardLocalTextFormat] {
        return key.empty() ? amount : Format(ToLocalizedString(key), amount);
    });
}

void CellProduct::ShowAdTimer() {
    // A row whose ad_timer is 0 has no cool-down, and its timer, buttons and clock are left as the
    // template has them.
    if (!spec || !txtTimer || spec->ad_timer == 0) return;
    const bool ready = IsAdEndTimeCheck();
    SetShown(goAdBtnOn, ready);
    SetShown(goAdBtnOff, !ready);
    SetShown(clockIcon, !ready);
    txtTimer->text =
        ready ? ToLocalizedString("shop_free") : Utils::GetClockText(ShopCounter::AdReadyTime(*spec) - Timer::Time());
}

void CellProduct::ReportClick() const {
    if (spec && AppEventButton::eventEnabled)
        AppEventDataContainer::LogButtonInteractionDetail("product_" + spec->pid, "shop", "");
}
