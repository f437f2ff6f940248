// The equipment window over the running battle, with a full bag of one type.
#include <benchmark/benchmark.h>

#include <ctime>

#include "data/player/PlayerDataManager.h"
#include "engine/platform/Loop.h"
#include "equipment/inventory/PopupEquipmentDetail.h"
#include "ui/stack/PopupManager.h"

namespace {

void FillWithWeapons(EquipmentInventory& bag) {
    for (int i = int(bag.itemList.size()); i < EquipmentInventory::Capacity; i++) {
        const auto weapon = std::make_shared<EquipmentItem>(1 + i % 12, 1 + i % 5, 0);
        weapon->SetLevel(1 + i % 19);
        bag.Add(weapon);
    }
}

// Every frame sorts all pieces and jumps further than a screen, so that each slot is bound anew.
void BrowseFullBag(benchmark::State& state) {
    EquipmentInventory& bag = PlayerDataManager::GetEquipmentInventory();
    FillWithWeapons(bag);
    PopupEquipmentDetail::OpenAt(eEquipType::Weapon, 0);
    PopupEquipmentDetail& window = PopupEquipmentDetail::Get();
    window.SetEqClass(eWeaponClass::None);
    RecyclingList& grid = *window.node->GetBelow<RecyclingList>().at(0);
    Loop::Run(2);

    std::clock_t worst = 0;
    int item = 0;
    for (auto _ : state) {
        const std::clock_t start = std::clock();
        window.SetReload();
        window.UpdateView();
        grid.ShowItem((item += 37) % EquipmentInventory::Capacity);
        Loop::Frame(1 / 60.0);
        worst = std::max(worst, std::clock() - start);
    }
    state.counters["worstMs"] = 1000.0 * double(worst) / CLOCKS_PER_SEC;
    PopupManager::CloseAll();
    bag.RemoveAll();
}
BENCHMARK(BrowseFullBag)->Iterations(600)->Unit(benchmark::kMillisecond);

}  // namespace
