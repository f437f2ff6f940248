// The deck of the cards' window over the running battle, with a large collection.
#include <benchmark/benchmark.h>

#include <ctime>

#include "cards/screens/MonsterCardInventoryUI.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/platform/Loop.h"
#include "ui/stack/PopupManager.h"

namespace {

// Every frame jumps further than a screen, so that each cell is bound anew.
void BrowseCards(benchmark::State& state) {
    constexpr int kCards = 600;
    PlayerDataManager::GetOption().monsterCardOpened = true;
    for (int i = 0; i < kCards; i++)
        PlayerDataManager::AddMonsterCard(std::make_shared<MonsterCard>(1 + i % 18, 1 + i % 5, 1 + i % 3), "", "");
    PopupManager::Open(PopupType::MonsterCard);
    Node& window = *PopupManager::GetPopup(PopupType::MonsterCard)->node;
    window.Find("tabInventory")->Get<Button>()->Click();
    RecyclingList& grid = *window.GetBelow<RecyclingList>().at(0);
    Loop::Run(2);

    std::clock_t worst = 0;
    for (int item = 0; auto _ : state) {
        const std::clock_t start = std::clock();
        grid.ShowItem((item += 37) % kCards);
        Loop::Frame(1 / 60.0);
        worst = std::max(worst, std::clock() - start);
    }
    state.counters["worstMs"] = 1000.0 * double(worst) / CLOCKS_PER_SEC;
    PopupManager::CloseAll();
}
BENCHMARK(BrowseCards)->Iterations(600)->Unit(benchmark::kMillisecond);

}  // namespace
