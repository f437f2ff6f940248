// The windows behind the hero's gear that need pieces to show.
#include "Windows.h"
#include "data/player/PlayerDataManager.h"
#include "equipment/forge/EquipmentGrowthWindow.h"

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

const Views views{
    {"Transcendence", [] { OpenTranscendence(); }},
    {"Transcendence_Odds", [] { OpenTranscendence("ratesButton"); }, View::kNewRecord},
    {"Transcendence_Caution", [] { OpenTranscendence("rollButton"); }, View::kNewRecord},
    {"TranscendenceSmithy_Info", [] { Script::Run("open TranscendenceSmithy\nrun 1\ntap infoButton"); },
     View::kNewRecord},
    {"EquipmentCollection_Detail", [] { Script::Run("open EquipmentCollection\nrun 1\ntap gradeSlots 18"); },
     View::kNewRecord},
};

}  // namespace
