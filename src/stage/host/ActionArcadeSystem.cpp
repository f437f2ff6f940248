// The small services that the host offers to everybody.
#include "stage/host/ActionArcadeSystem.h"

#include "core/Lists.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "growth/model/Training.h"
#include "progression/model/RankingDataManager.h"
#include "progression/model/WorldMap.h"
#include "progression/ranking/NewbieRankingButton.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/HeroStatSystem.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/offers/PopupSpecialPackage.h"
#include "ui/frame/GameUIManager.h"

COMPONENT(ActionArcadeSystem)

ActionArcadeSystem::ActionArcadeSystem() = default;
// Defined here and not in the header, because the unique_ptr needs the whole HeroStatSystem to
// delete it, and the header only declares that class.
ActionArcadeSystem::~ActionArcadeSystem() = default;

void ActionArcadeSystem::Created() {
    // A host that does not become the instance leaves before it subscribes to anything, so no save
    // or red dot is handled twice.
    if (!BecomeInstance()) return;
    buttonExit->onClick += Loop::Quit;
    ListenForSaves();
    PlayerDataManager::OnUpdateBestStage.Add(this, ShowNewbieRankingButtonIfPossible);
    // The red dots follow both notices, the ranking button only OnUpdateBestStage. The button's
    // return value has no use here.
    for (auto* raised : {&PlayerDataManager::OnUpdateBestStage, &PlayerDataManager::OnBestStageSet}) {
        raised->Add(this, CheckReinforcePopupEvent);
        raised->Add(this, WorldMap::RefreshRedDot);
    }
}

void ActionArcadeSystem::CheckReinforcePopupEvent() {
    if (!Instance) return;
    // The limit itself is already outside: with an option of 50, a best stage of 49 registers the
    // event and 50 unregisters it. Since this runs at the boot and again at each notice of the
    // best stage, passing the limit during play ends the red dots too.
    if (PlayerDataManager::GetBestStage() < SpecDataManager::GetStageOption("TRANINING_NOTI_ENABLED_MAX_STAGE"))
        Training::RegisterNotificationEvent();
    else Training::UnregisterNotificationEvent();
}

bool ActionArcadeSystem::ShowNewbieRankingButtonIfPossible() {
    // The order matters: ShowIcon does the showing, so it may be reached only when the option is
    // on and the stage is high enough. The result is true only if ShowIcon agrees as well.
    return Utils::BEGINNER_RANK_VIEW != 0 &&
           PlayerDataManager::GetBestStage() >= RankingDataManager::DEF_ShowNewbieRankingStage &&
           NewbieRankingButton::ShowIcon();
}

void ActionArcadeSystem::ShowCardPointRewardAlert(const std::vector<RewardData>& rewards, uint64_t stage) {
    const std::string title = Format(ToLocalizedString("ui_title_on_get_monster_card_point"), NumberText(stage, "N0"));
    GameUIManager::ShowRewardAlert(title, rewards);
}

bool ActionArcadeSystem::IsActiveSpecialPack(SpecialPackageType type) { return SpecialPackageSystem::IsRunning(type); }

// This is the live list and not a copy. It can change under a caller that runs
// RefreshSpecialPackagesData while going through it.
const SpecialPackageSystem::Histories& ActionArcadeSystem::GetCurrentActivatedSpecialPackages() {
    return SpecialPackageSystem::CurrentActivated;
}

const SpecialPackageSystem::Histories& ActionArcadeSystem::GetExpiredSpecialPackages() {
    return SpecialPackageSystem::Expired;
}

void ActionArcadeSystem::RefreshSpecialPackagesData() { SpecialPackageSystem::ActiveExpiredCheck(); }

void ActionArcadeSystem::OpenSpecialPackage(SpecialPackageType type) {
    PopupSpecialPackage::OpenSpecialPackagePopup(type, false);
}

void ActionArcadeSystem::SetInputLock(bool on) {
    if (Instance) Instance->inputLock->SetActive(on);
}

bool ActionArcadeSystem::IsTutorial() {
    return !TutorialManager::canStartDialogue || TutorialManager::IsDialogueReserved();
}
