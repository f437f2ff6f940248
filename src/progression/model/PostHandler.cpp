#include "progression/model/PostHandler.h"

#include <algorithm>
#include <iterator>

#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/SingleRequest.h"
#include "net/protocol/Succeeded.h"
#include "progression/model/PostRewards.h"
#include "rules/Online.h"
#include "rules/Rewards.h"

namespace {

std::vector<Post> postDatas;  // of the server's last answer
SingleRequest postLock;

// The local posts, and those of the server whose claim was sent and has no known outcome yet. Such a post becomes a
// local one as soon as the server turns out to have handed it over, so a lost answer or a kill loses no reward.
std::vector<Post>& KeptPosts() { return PlayerDataManager::GetPlayerData().localPostList; }

Post FindOpenClaim(int32_t id) {
    const auto found =
        std::ranges::find_if(KeptPosts(), [id](auto& post) { return !post->_isLocal && post->id == id; });
    return found != KeptPosts().end() ? *found : nullptr;
}

void TakeList(const UserPostBox& box) {
    postDatas = box.userPostBox;
    std::erase(postDatas, nullptr);
    for (const Post& post : postDatas) post->_isLocal = false;
}

void SettleOpenClaims() {
    for (const Post& post : KeptPosts())
        if (std::ranges::count(postDatas, post->id, &ResPacketGetPostData::id) == 0) post->_isLocal = true;
}

void Fetch(std::function<void()> fetched) {
    NetRequestGetPost::Request([fetched](const ResPacketGetPost* res) {
        const bool arrived = res && res->data;
        if (arrived) TakeList(*res->data);
        if (Succeeded(res)) SettleOpenClaims();
        PostHandler::OnUpdatePosts();
        if (arrived && fetched) fetched();
    });
}

// The days count from the account's creation, and a record can move to another account.
std::string RankingKey(const ResPacketGetPostData& post) {
    std::string key = "rank_of_" + std::to_string(PlayerDataManager::UID);
    for (const int32_t part : post.flag) key += "_" + std::to_string(part);
    return key;
}

// The server may send the reward of one ranking day again.
void RewardOnce(const ResPacketGetPostData& post) {
    if (post.message != "mail_ranking_reward") return PostRewards::Reward(post);
    GamePlayData& play = PlayerDataManager::GetGamePlayData();
    if (play.CheckLog(RankingKey(post))) return Announce::Alert("post_already_rewraded");
    play.Log(RankingKey(post));
    PostRewards::Reward(post);
}

// A post pays by leaving the record, which it can do only once.
void PayOut(const Post& post) {
    if (std::erase(KeptPosts(), post) > 0) RewardOnce(*post);
    GameHost::ForceSaveUserData();
    PostHandler::OnUpdatePosts();
}

// A repeated claim is also refused when the server had accepted the first, so only its list can tell.
void OnHandleSetPost(const Post& claim, bool repeated, const ResPacketSetPost* res) {
    if (res && res->code == ResPacketBase::kSuccess) {
        if (res->data) TakeList(*res->data);
        else std::erase_if(postDatas, [&](const Post& post) { return post->id == claim->id; });
        PayOut(claim);
        return;
    }
    if (res && !repeated) std::erase(KeptPosts(), claim);
    GameHost::ForceSaveUserData();
    PostHandler::OnUpdatePosts();
    Fetch([claim] {
        if (claim->_isLocal) PayOut(claim);
    });
}

void ClaimFromServer(const ResPacketGetPostData& post) {
    Post claim = FindOpenClaim(post.id);
    const bool repeated = claim != nullptr;
    if (!repeated) claim = KeptPosts().emplace_back(std::make_shared<ResPacketGetPostData>(post));
    PlayerDataManager::Save();
    const auto answered = [claim, repeated](const ResPacketSetPost* res) { OnHandleSetPost(claim, repeated, res); };
    NetRequestSetPost::Request(postLock.Begin<ResPacketSetPost>(answered), post.id);
}

}  // namespace

bool PostHandler::UpdatePosts(std::function<void()> fetched) {
    if (!Utils::NetWorkCheck(true)) return false;
    Fetch(std::move(fetched));
    return true;
}

std::vector<Post> PostHandler::GetPosts() {
    std::vector<Post> posts = postDatas;
    std::ranges::copy_if(KeptPosts(), std::back_inserter(posts), &ResPacketGetPostData::_isLocal);
    return posts;
}

bool PostHandler::IsEmpty() { return postDatas.empty(); }

bool PostHandler::AnyWaiting() { return !GetPosts().empty(); }

void PostHandler::PostViewCheck() { GameHost::SetNotification(kInboxDot, AnyWaiting()); }

void PostHandler::Claim(Post post) {
    if (!post->_isLocal && IsClaiming()) return;
    const bool isPiece = Utils::GetStringToItemType(post->item_type) == eItemType::Eq;
    if (isPiece && PlayerDataManager::GetEquipmentInventory().IsFull())
        return Announce::Alert(TextKey::kBagIsFull);  // it would only come back as another post
    if (post->_isLocal) PayOut(post);
    else ClaimFromServer(*post);
}

bool PostHandler::IsClaiming() { return postLock.Busy(); }
