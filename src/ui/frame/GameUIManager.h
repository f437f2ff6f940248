// The frame around the battle: toasts, the reward window's queue, the overlays that stop the game, the gauges of the
// passes, and pickups that fly to their counters. Its class-level operations do nothing while there is no frame.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/SceneSingleton.h"
#include "data/RewardShowing.h"
#include "engine/base/Notice.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "shop/model/SeasonPass.h"

class AlertText;
class BiweeklyPointPassUI;
class Canvas;
class MissionUI;
class Overlay;
class PointGauge;
class PopupReward;
class RewardAlertText;
class SeasonEventPassPointUI;
class SeasonPassPointUI;
class VipPointUI;
enum class eBiweeklyEventPassPointRewardType : int;

class GameUIManager : public SceneSingleton<GameUIManager> {
public:
    inline static Notice<> OnAutoButtonClicked, OnRushButtonClicked;

    static void Initialize();  // once, by the host

    // ---- Toasts. A new one takes the place of the one before it; `intervalTime` holds it longer.
    static void ShowAlert(std::string_view key, bool isLocalizedKey = true, float intervalTime = 0);
    static void HideAlert();
    static bool IsAnswering();  // a toast, or the power that is counted up
    static void ShowMissionAlert();
    static void ShowRewardAlert(std::string_view title, const std::vector<RewardData>& rewards);  // waits for the fight
    static bool IsTellingAboveTheTabs();              // the band of a level-up has its place there too
    static void ShowUnlockStageAlert(int64_t stage);  // why a locked feature refuses
    static void ShowUnlockLevelAlert(int64_t level);

    // Opens the reward window, or waits for its turn while that is open. Null: there is no frame.
    static PopupReward* ShowReward(RewardShowing showing);
    static PopupReward* ShowReward(eRewardPopupType type, std::string title, std::string subTitle,
                                   std::vector<RewardData> rewardList, std::function<void()> closeCallBack = {});

    static void ShowWhenFree(std::function<void()> show);  // a reward that comes by itself; it has been paid

    // ---- Overlays and input
    static void OpenServerClosedPopup();
    static void OpenNetworkErrorPopup();  // networking has stopped for good
    static void ShowReconnect();
    static void CloseReconnect();
    static void HideAll();  // turns the host's input lock on
    static void ShowAll();  // and off
    static void SetMoveInput(bool on);

    // ---- Missions and quests
    static MissionUI* GetMissionUI() { return Instance ? Instance->missionUI : nullptr; }
    static void UpdateQuestButtonState();

    // ---- The gauges of VIP and the passes share a place, so they take turns.
    static bool IsCountingPoints(const PointGauge* except = nullptr);
    static void UpdateVipPoint();
    static void AddSeasonPassPoint(eSeasonQuestType type, int32_t value);  // after a gain
    static void UpdateSeasonPassPoint();                                   // it shows what is gained from here on
    static void UpdateBiWeeklyPoint(eBiweeklyEventPassPointRewardType source, int32_t multiple);
    static void UpdateSeasonEventPassPoint(std::string questType, int32_t multiple);

    // ---- Pickups that fly. Places are those of the canvas. Null: the pool has no such effect.
    static Node* CreateGetFX(Vec2 from, Vec2 to, std::function<void()> arrived, std::string_view effect);
    static void CreateSkillGetFX(Vec2 viewport);  // a boss's skill stone; nothing flies across an open window
    // Keys: gold, gem, gem_chest, skill_point, equipment (with its `id`), dice. `from` may be a node of the world.
    static void SpawnFXGet(std::string key, int count, Node* from, int id = 0);
    static bool ArePickupsFlying();  // rewards and skill stones

    void Created() override;

    Canvas *gameUICanvas{}, *bottomCanvas{};  // the HUD's layer with the top bar; that of the tabs
    Node* FXRoot{};
    MissionUI* missionUI{};
    Overlay* cvsBlackListUI{};  // the account is blocked

private:
    void FollowProgress();
    void DequeueReservedRewardPopup();
    Routine ShowLater(std::function<void()> show);
    Routine TellRewardsWhenClear();
    Routine TellMissionWhenClear(int32_t step);
    Routine ShowBandWhenClear(RewardShowing levelUp);
    Routine ShowPoints(PointGauge* gauge, bool isPrize, std::function<void()> show);
    bool IsTitleAmongGauges() const;
    void NotePickups(double seconds);

    AlertText *alert{}, *missionAlert{};
    RewardAlertText* rewardAlert{};
    Overlay *reconnectRoot{}, *popupServerClosedRoot{}, *popupNetworkStopped{};
    SeasonPassPointUI* seasonPassPointUI{};
    VipPointUI* vipPointUI{};
    BiweeklyPointPassUI* biweeklyPointPassUI{};
    SeasonEventPassPointUI* seasonEventPassPointUI{};
    Optional<Node> playerMoveInputRoot;  // the HUD's
    SCENE(Component, gameUICanvas, bottomCanvas, FXRoot, missionUI, cvsBlackListUI, alert, missionAlert, rewardAlert,
          reconnectRoot, popupServerClosedRoot, popupNetworkStopped, seasonPassPointUI, vipPointUI, biweeklyPointPassUI,
          seasonEventPassPointUI, playerMoveInputRoot)

    std::vector<RewardData> untoldRewards;  // of the reward toast, and its latest title
    std::string rewardAlertTitle;
    Routine telling;
    std::deque<RewardShowing> reservedQueue;  // the showings of the reward window that wait
    bool followsRewardPopup = false;
    double pickupsLanded = 0;  // in real time
};
