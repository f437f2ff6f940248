#include "shop/screens/ShopTimeDealUI.h"

#include <algorithm>

#include "core/Lists.h"
#include "core/NumberText.h"
#include "data/player/RewardData.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "shop/model/Offers.h"
#include "shop/model/ShopRecords.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/screens/CellProduct.h"
#include "shop/store/VipTag.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/rewards/CellReward.h"

COMPONENT(ShopItemSorter)
COMPONENT(ShopTimeDealUI)
COMPONENT(GemPackBanner)

namespace {

// Freedom from advertisements stays on the shelf after its time, until it is bought.
bool IsAbleInExpiredList(SpecialPackageType kind) {
    if (kind != SpecialPackageType::NoAd) return false;
    const auto history = Offers::HistoryOf(kind);
    return history && !history->interacted;
}

}  // namespace

void ShopItemSorter::AddItem(const std::string& pid, Node* view) {
    if (!FindBy(listItem, &OrderItem::pid, pid)) listItem.push_back({pid, view});
}

void ShopItemSorter::FlushList() {
    listItem.clear();
    for (const auto& child : node->children) {
        const auto* cell = child->Get<CellProduct>();
        const ShopSpecData* product = cell ? SpecDataManager::GetShoptSpecData(cell->id) : nullptr;
        if (product) AddItem(product->pid, cell->node);
    }
}

void ShopItemSorter::SortItems() {
    for (const std::string& category : listCategories) {
        Rows<ShopOrderSpecData> rows = SpecDataManager::GetShopOrderSpecData(category);
        std::ranges::stable_sort(rows, {}, &ShopOrderSpecData::order);
        std::ranges::reverse(rows);
        for (const ShopOrderSpecData* row : rows)
            if (const OrderItem* entry = FindBy(listItem, &OrderItem::pid, row->pid); entry && row->order >= 1)
                entry->item->SetFirst();
    }
}

void ShopTimeDealUI::Created() {
    SpecialPackageSystem::OnHistoryUpdated.Add(this, [this] {
        if (node->Active()) UpdateSpecialPackage();
    });
}

void ShopTimeDealUI::UpdateSpecialPackage() {
    for (SpecialPackageBanner* banner : banners) banner->node->SetActive(false);
    if (itemSorter) itemSorter->FlushList();
    for (const auto& offer : ActionArcadeSystem::GetCurrentActivatedSpecialPackages())
        BannerOn(Offers::KindOf(offer->_id));
    for (const auto& offer : ActionArcadeSystem::GetExpiredSpecialPackages())
        if (IsAbleInExpiredList(Offers::KindOf(offer->_id))) BannerOn(Offers::KindOf(offer->_id));
    if (itemSorter) itemSorter->SortItems();
}

void ShopTimeDealUI::BannerOn(SpecialPackageType type) {
    const auto found = std::ranges::find(banners, type, &SpecialPackageBanner::packageType);
    if (type == SpecialPackageType::None || found == banners.end()) return;
    Node* banner = (*found)->node;
    banner->SetFirst();
    banner->SetActive(true);
    if (itemSorter) itemSorter->AddItem(ShopSpecData::GetPID(type), banner);
}

void GemPackBanner::RefreshUI() {
    SpecialPackageBanner::RefreshUI();
    if (Spec()) textReward->text = Utils::GetThousandCommaText(Spec()->GetItemTypeCount(eItemType::Jewel));
}
