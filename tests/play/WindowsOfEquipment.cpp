// The windows behind the hero's gear that need pieces to show.
#include "Windows.h"
#include "data/player/PlayerDataManager.h"
#include "equipment/forge/EquipmentGrowthWindow.h"
#include "rules/HeroStatSystem.h"

namespace {

// Three stars: two lines with stats, of which one asks for caution, two empty ones and a closed one.
void OpenTranscendence(const std::string& thenTap = "") {
    const auto piece = std::make_shared<EquipmentItem>(1, EquipmentItem::MAX_GRADE, 3);
    piece->listTranscendenceStat[0] = {48, 0.215f};
    piece->listTranscendenceStat[1] = {74, 1.25f, true};
    PlayerDataManager::GetEquipmentInventory().Add(piece);
    EquipmentGrowthWindow::OpenFor(PopupType::Transcendence, piece);
    if (!thenTap.empty()) Script::Run("run 1\ntap " + thenTap);
}

// A piece of grade SS cannot rise, because its series has one of grade SSS.
void ShowSSSInTheWay() {
    for (const int grade : {EquipmentItem::MAX_GRADE, EquipmentItem::MAX_GRADE - 1})
        PlayerDataManager::GetEquipmentInventory().Add(std::make_shared<EquipmentItem>(1, grade, 0));
    Script::Run("open Hero\nrun 1\ntap weapon\nrun 1\ntap piece 2\nrun 1\ntap gradeupButton");
}

// What another weapon would change shows the longest numbers once skills deal a thousand percent.
void CompareWeapons() {
    constexpr int kOakcleaver = 2;  // a series that adds to the damage of skills
    HeroStatSystem::Instance->value.skill_damage += 1011.12f;
    PlayerDataManager::GetEquipmentInventory().Add(std::make_shared<EquipmentItem>(kOakcleaver, 1, 0));
    Script::Run("open EquipmentDetail\nrun 1\ntap piece 2");
}

const Views views{
    {"Hero_SetBuff", [] { Script::Run("open Hero\nrun 1\ntap setBuff"); }, View::kAdvancedRecord},
    {"Hero_DiceInfo", [] { Script::Run("open Hero\nrun 1\ntap buttonDiceInfo"); }, View::kAdvancedRecord},
    {"EquipmentDetail", CompareWeapons},
    {"EquipmentDetail_SSSInTheWay", ShowSSSInTheWay, View::kNewRecord},
    {"Transcendence", [] { OpenTranscendence(); }},
    {"Transcendence_Odds", [] { OpenTranscendence("ratesButton"); }, View::kNewRecord},
    {"Transcendence_Caution", [] { OpenTranscendence("rollButton"); }, View::kNewRecord},
    {"TranscendenceSmithy_Info", [] { Script::Run("open TranscendenceSmithy\nrun 1\ntap infoButton"); },
     View::kNewRecord},
    {"TranscendenceSmithy_Paid", [] { Script::Run("open TranscendenceSmithy\nrun 1\ntap releaseButton"); },
     View::kAdvancedRecord},
    {"EquipmentCollection_Detail", [] { Script::Run("open EquipmentCollection\nrun 1\ntap gradeSlots 18"); },
     View::kNewRecord},
};

}  // namespace
