// The relics and the mastery tree.
#include "Windows.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"

namespace {

// All relics of the tiers up to this one, at their highest levels but for the last drawn.
void OpenRelics(int tier) {
    KZ::PlayerData& record = PlayerDataManager::GetPlayerData();
    RelicsDataSet& relics = record.relicsDataSet;
    relics.ResetData();
    for (relics.relicGrade = 1; relics.relicGrade <= tier; relics.relicGrade++)
        while (relics.CreateRandomRelic()) {
        }
    relics.relicGrade = tier;
    relics.MaxLevelUp();
    relics.relicDatas.back()->level--;
    PopupManager::Open(PopupType::Relic);
    Script::Run("run 1");
}

void ShowGradeUp() {
    PlayerDataManager::AddReinforceStone(10'000);
    OpenRelics(1);
    Script::Run("tap buttonGradeUp");
}

void ShowFound() {
    PlayerDataManager::GetRelicsDataSet().ResetData();
    PlayerDataManager::AddReinforceStone(10'000);
    PopupManager::Open(PopupType::Relic);
    Script::Run("run 1\ntap buttonDraw\nrun 3");
}

void OpenMastery(const std::string& then) {
    PlayerDataManager::GetPlayerData().obscuredlevel = 60;
    PopupManager::Open(PopupType::Hero);
    Script::Run("run 1\ntap tabMastery\nrun 1");
    for (int level = 1; level <= 5; level++) Script::Run("tap _goLevelUpBtn\nrun 0.1");
    Script::Run("run 2\n" + then);
}

const Views views{
    {"Relic_LastTierLocked", [] { OpenRelics(4); }},
    {"Relic_Info", [] { OpenRelics(5), Script::Run("tap buttonInfo"); }},
    {"Relic_GradeUp", ShowGradeUp},
    {"Relic_Found", ShowFound},
    {"Relic_FullBook", [] { OpenRelics(5), Script::Run("tap buttonCollection"); }},
    {"Mastery", [] { OpenMastery("tap _btn 3"); }},
    {"Mastery_Summary", [] { OpenMastery("tap buttonSummary"); }},
};

}  // namespace
