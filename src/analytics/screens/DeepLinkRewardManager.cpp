#include <utility>

#include "analytics/NewAppEvent.h"
#include "analytics/links/DeepLinks.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Template.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/Succeeded.h"
#include "rules/Online.h"
#include "shop/model/DeepLinkGift.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/CommonLoading.h"

// Pays the gift of a deep link, saves it on the server and shows it. A link that comes before the first stage, as the
// one that launched the game does, waits for it: a new player sees the story first.
class DeepLinkRewardManager : public Component {
    void FirstFrame() override { Initialize(); }

    Routine Initialize() {
        co_await Until([] { return ZTGame::ins && ZTGame::ins->_isPlaying; });
        DeepLinks::OnOpened.Add(this, [this] { TakeLink(); });
        TakeLink();
    }

    void TakeLink() {
        const auto query = DeepLinkGift::Decipher(std::exchange(DeepLinks::waiting, ""));
        if (query && !GameHost::stopSave) OnDeepLink(*query);
    }

    void OnDeepLink(const DeepLinkGift::Query& query) {
        if (!Utils::NetWorkCheck(true)) return;
        const auto gift = DeepLinkGift::Read(query);
        const auto reward = gift ? DeepLinkGift::Claim(*gift) : std::nullopt;
        if (!reward) return;
        CommonLoading::CoverRequest();
        NetRequestSetUserData::Request({this, std::bind_front(OnSaved, *reward)});
    }

    // The gems stay when the server has not taken them: the next save brings them there.
    static void OnSaved(const RewardData& reward, const ResPacketSetUserData* res) {
        CommonLoading::SetActive(false);
        if (!Succeeded(res)) return Announce::Alert("exit_save_desc2");
        Announce::Reward(eRewardPopupType::Shop, ToLocalizedString("deepLink_reward_title"), "", {reward});
        NewAppEvent::DeepLinkRewarded(NameOf(reward.itemType), reward.cnt);
    }
};
COMPONENT(DeepLinkRewardManager)
