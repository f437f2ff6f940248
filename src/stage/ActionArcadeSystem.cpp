#include "stage/ActionArcadeSystem.h"

#include "engine/Resources.h"

void ActionArcadeSystem::ForceSaveUserData() { NotBuilt("host: save the record to the server"); }
void ActionArcadeSystem::TryRequestSetUserData(float, float) { NotBuilt("host: save the record to the server soon"); }
void ActionArcadeSystem::SetNotification(std::string_view, bool) { NotBuilt("host: set a red dot"); }
void ActionArcadeSystem::CheckReinforcePopupEvent() { NotBuilt("training: red dots of the early stages"); }

bool ActionArcadeSystem::ShowNewbieRankingButtonIfPossible() {
    NotBuilt("ranking: show the button of the newcomers' ranking");
    return false;
}
