// The panels of the biweekly event.
#include "Windows.h"
#include "events/model/BiweeklyEvent.h"

namespace {

// Builds the functions that open the event's window and tap their way to a panel. The taps are
// captured by value, because the function runs long after this call has returned.
std::function<void()> Behind(std::string taps) {
    return [taps] { Script::Run("open BiweeklyEvent\nrun 1\n" + taps); };
}

// The points are added before the window opens, so it is built with them.
void ShowChest() {
    Biweekly::Event()._eventPass->AddPoint(5000, 1, eBiweeklyEventPassPointRewardType::None, false);
    Behind("tap tabPass")();
}

void ShowCardKinds() {
    Biweekly::Event().curEventThemeType = eBiweeklyThemeType::Fossil;
    Behind("tap buttonReset")();
}

const Views views{
    {"BiweeklyEvent_BoardInfo", Behind("tap buttonBoardInfo"), View::kNewRecord},
    {"BiweeklyEvent_NewBoard", ShowCardKinds, View::kNewRecord},
    {"BiweeklyEvent_PassInfo", Behind("tap tabPass\nrun 1\ntap buttonInfo"), View::kNewRecord},
    {"BiweeklyEvent_PassBuy", Behind("tap tabPass\nrun 1\ntap buttonBuy"), View::kNewRecord},
    {"BiweeklyEvent_Chest", ShowChest, View::kAdvancedRecord},
};

}  // namespace
