// The boot of the game scene. Its order is a promise: each step may rely on all before it.
#include "analytics/CrashReporter.h"
#include "analytics/NewAppEvent.h"
#include "core/GameEventManager.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "data/BuildVersion.h"
#include "data/Localize.h"
#include "data/player/LocalRecord.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/RewardData.h"
#include "data/spec/SpecDataManager.h"
#include "data/spec/WaveSpecs.h"
#include "dungeons/model/DungeonSystem.h"
#include "engine/io/Storage.h"
#include "engine/scene/Tween.h"
#include "growth/model/MasteryTree.h"
#include "growth/model/RelicRules.h"
#include "growth/model/TitleSystem.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/SavePackets.h"
#include "net/protocol/WrenAuth.h"
#include "pets/model/PetQuestSystem.h"
#include "progression/model/MissionSystem.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/PostHandler.h"
#include "progression/model/QuestSystem.h"
#include "progression/model/WorldMap.h"
#include "progression/rewards/PopupOfflineProgress.h"
#include "progression/tutorial/TriggerSystem.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/HeroStatSystem.h"
#include "rules/SavedTimes.h"
#include "settings/model/AccountRules.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/SpecialPackageSystem.h"
#include "skills/model/SkillGrowth.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"

namespace {

using Player = PlayerDataManager;

// Records last played with a lower version get their skill stones paid back: 234 does, 235 does
// not.
constexpr int32_t kSkillResetVersion = 235;

bool ManagersExist() {
    return GameEventManager::Instance && GameUIManager::Instance && PopupManager::Instance && Player::Instance;
}

// LoadRecord may run this twice in one boot, so both calls must bear being repeated.
void PrepareRecord() {
    MonsterCardSystem::InitializeSystem();
    Player::Initialize();
}

// A local record that reads well but cannot be prepared would end every start; the server's copy is the way out.
void LoadRecord() {
    Player::LoadForAccount();
    WrenAuth::SetUID(Player::UID);
    try {
        PrepareRecord();
    } catch (const std::exception& error) {
        // Falling back makes sense only if the server has a copy and the record that failed is a
        // different one. Otherwise the same data would fail again, so the error goes on to
        // TryLoadingStep.
        if (!Player::ServerDataExist() || Player::playerData == Player::serverPlayerData) throw;
        // The damaged text is put away with its error before the server's copy is loaded in its
        // place.
        LocalRecord::KeepDamaged(LocalRecord::Own().value().text, error.what());
        Player::Load(eDataPath::SERVER);
        // A failure of the server's copy is not caught here; it ends the loading step.
        PrepareRecord();
    }
}

bool PrivacyAgreed() { return Player::GetPlayerData().profile.isAgreePrivacy != 0; }

}  // namespace

// Started by FirstFrame and spread over as many frames as the waits need: first for the four
// managers, then for the spec tables that the record's preparation relies on. LoadUserData is
// started but not awaited.
Routine ActionArcadeSystem::InitializeSystem() {
    // Added before any step that can pay card points, so that the alert misses none.
    MonsterCardSystem::OnCardPointsPaid.Add(this, ShowCardPointRewardAlert);
    heroStatSystem = std::make_unique<HeroStatSystem>();
    co_await Until(ManagersExist);
    GameUIManager::Initialize();
    co_await Until([] { return SpecDataManager::SpecInitialized; });
    CrashReporter::SetCustomKey("deviceUniqueIdentifier", Files::DeviceId());
    LoadUserData();
}

// Loads the record, waits for the privacy agreement, prepares the data sets and then opens the
// game. If a guarded step fails, the routine ends there: loadFailed is shown, Initialized stays
// false and neither the HUD nor the periodic routines start.
Routine ActionArcadeSystem::LoadUserData() {
    NewAppEvent::InitialLaunchFunnel(eFunnel::RESOURCE_LOADED, -1);
    co_await RealSeconds(0.1);
    if (!TryLoadingStep(LoadRecord)) co_return;
    // Reads the version that last used this record and notes the present one in the same step. A
    // record from 230 gives 230 here, which InitializeDataSets still needs after the record itself
    // has moved on.
    const int32_t lastVersion = std::exchange(Player::GetPlayerData().lastVersion, BuildVersion::BUNDLE_VERSION());

    if (!PrivacyAgreed()) {
        PopupManager::Open(PopupType::PrivacyAgreement);
        co_await Until(PrivacyAgreed);
        // Saved at once, so that the agreement does not depend on a later save.
        ForceSaveUserData();
    }

    if (!TryLoadingStep([=, this] { InitializeDataSets(lastVersion < kSkillResetVersion); })) co_return;
    // Nothing below waits, so BeginPlay and CatchUp are through before the HUD starts. Real time
    // is used so that the game's speed does not matter.
    After(0.2, [this] { StartHud(); }).Real().For(this);
    // Set before the notice is raised: whoever asks during the notice is then served at once and
    // does not wait for one that has already gone out.
    Initialized = true;
    NewAppEvent::StateInfo();
    OnGameInitialized();
    BeginPlay();
    CatchUp();
}

// A record that is only half prepared takes the place of neither of its copies.
bool ActionArcadeSystem::TryLoadingStep(const std::function<void()>& step) {
    // Each step overwrites the flag. If loading succeeds but preparing the data sets fails, it
    // falls back to false, and from then on SaveNow and HandleVersionCheckBeforeSave send no
    // record.
    recordLoaded = Faults::Guard("loading the record", step);
    loadFailed->SetActive(!recordLoaded);
    return recordLoaded;
}

void ActionArcadeSystem::StartHud() {
    cvsIngame->SetActive(true);
    // The popup starts to wait before ProcessReward can make a reward ready.
    PopupOfflineProgress::OpenWhenRewardIsReady(this);
    OfflineRewardSystem::ProcessReward();
    SavePeriodically();
    RepeatOwedSave();
    ShowNewbieRankingButtonIfPossible();
}

// Runs inside TryLoadingStep, so an exception from any line here stops the boot before the game is
// opened.
void ActionArcadeSystem::InitializeDataSets(bool olderThanSkillReset) {
    SpecialPackageSystem::InitializeSystem(this);
    SpecDataManager::LoadGameSpeedList();
    KZ::PlayerData& record = Player::GetPlayerData();
    SeasonPassRules::SeasonEndCheck();
    record.biweeklyEventDataset.InitializeData();
    SavedTimes::LimitAll(record);  // also those of a season or event that has come back
    // An empty tempMail leaves the record's own mail address alone.
    if (!KZ::PlayerData::tempMail.empty()) record.mail = KZ::PlayerData::tempMail;
    record.smithyDataSet.InitializeDataSet();
    record.veskRewardData.InitializeData();
    // Comes before the stone totals are set up, so that they start from the skills as the payback
    // leaves them.
    if (olderThanSkillReset) record.skillDataSet.PayBackSkillStoneForVersion235(true);
    record.skillDataSet.InitAccUsedStone();
    record.reinforceDataSet.InitAccStone();
    GameEventManager::RegisterEventHandler(GameEventManager::EnemyEvent::Dead, this,
                                           [](auto&) { DungeonSystem::OnEnemyDead(); });
    heroStatSystem->UpdateSystem();
    heroStatSystem->UpdateCachedValue(true);  // the day's count of expeditions is one of the hero's bonuses
    TriggerSystem::InitializeSystem();
    QuestSystem::InitializeSystem();
    // Before the record notes this visit, and before anything asks for a reminder: it cancels those of the last one.
    OfflineRewardSystem::InitializeSystem();
    PetQuestSystem::InitializeSystem();
    MonsterCardSystem::CheckAllMonsterCardSet();
}

void ActionArcadeSystem::BeginPlay() {
    Player::LastStageClearTimeInCurrentSession = Timer::Time();
    TutorialManager::Initialize();
    MissionSystem::InitializeSystem();
    NetRequestSetUserData::Request({this, HandleResponseSetUserData});
    heroStatSystem->UpdateSystem();  // once more: the card sets were not known the first time
    heroStatSystem->UpdateCachedValue(true);
    StartPeriodicRoutines();
    PopupManager::GetPopup(PopupType::PopupReward);
    RelicRules::KeepRedDots(this);
    MasteryTree::RefreshRedDot();
    SkillGrowth::RefreshRedDots();
    Player::AddPlayTimeRoutine();
    PlayerPrefEx::setInt("local_uid", Player::UID);
}

// With all that became due while the game was not running, or before it had the feature.
void ActionArcadeSystem::CatchUp() {
    GameUIManager::UpdateVipPoint();
    GameUIManager::UpdateSeasonPassPoint();
    GameUIManager::UpdateSeasonEventPassPoint("", 0);  // these gauges show what is gained from here on
    // The credit comes before the level-up, so that what was held back can still count towards it.
    Player::GetVipInfo().CreditHeldBack();
    Player::GetVipInfo().ProcessLevelUp();
    RewardDataSync();
    CheckPostBox();
    CheckRewardedWave();
    CheckMonsterCardPointReward();
    TitleSystem::TryEquipTitle(Player::GetTitleDataSet().GetEquippedTitleData().get());
    TitleStatSystem::OnUpdateTitleStats();
    CheckReinforcePopupEvent();
}

void ActionArcadeSystem::RewardDataSync() {
    AccountRules::SettleSyncRequest();
    if (AccountRules::TakeNoteOfSync()) Player::SetToSyncCompleted();
    if (!Player::ProcessRewardSync()) return;
    // The window may open long after this method has returned, so the lambda captures nothing and
    // builds its reward when it runs.
    GameUIManager::ShowWhenFree([] {
        GameUIManager::ShowReward(eRewardPopupType::Shop, ToLocalizedString("sync_completed_reward_title"), "",
                                  {RewardData(eItemType::Jewel, Player::kSyncRewardGems)});
    });
}

void ActionArcadeSystem::CheckPostBox() {
    // Hears only the first answer and then removes itself. It is added before UpdatePosts, so that
    // even an immediate answer is caught. If the shop is not open at that moment, this listener
    // sets no dot later.
    PostHandler::OnUpdatePosts.Add(this, [this] {
        if (PostHandler::AnyWaiting() && Player::GetOption().shopOpened) SetNotification(kInboxDot, true);
        PostHandler::OnUpdatePosts.Remove(this);
    });
    PostHandler::UpdatePosts();
}

void ActionArcadeSystem::CheckRewardedWave() {
    constexpr std::string_view kKey = "CHECK_REWARDED_WAVE";
    // The check is marked as done even when there is nothing to mend, so the block below runs at
    // most once for a record. It also needs the value 1 under the key on this device, which is
    // then cleared.
    const bool isChecked = std::exchange(Player::GetGamePlayData().waveRewardedCheckFinished, true);
    if (!isChecked && PlayerPrefEx::getInt(kKey) == 1) {
        PlayerPrefEx::setInt(kKey, 0);
        // Only waves strictly below the best stage count as rewarded: with a best stage of 30, a
        // boss of wave 29 is added and one of wave 30 is not.
        for (const WaveRewardSpecData& boss : SpecDataManager::GetWaveRewardSpecDatas())
            if (uint64_t(boss.wave) < Player::GetBestStage()) Player::AddRewardedWave(boss.id);
    }
    WorldMap::RefreshRedDot();
}

void ActionArcadeSystem::CheckMonsterCardPointReward() {
    // Reports the whole way from 0 to the best stage as if it had just been covered, once for a
    // record. The flag is set before the call, so a failure in it does not lead to a second
    // payment.
    if (!std::exchange(Player::GetGamePlayData().firstMonsterCardPointRewarded, true))
        MonsterCardSystem::OnUpdateNowBest(0, Player::GetBestStage(), true);
}
