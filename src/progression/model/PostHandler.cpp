#include "progression/model/PostHandler.h"

#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/SingleRequest.h"
#include "progression/model/PostRewards.h"
#include "rules/Online.h"

namespace {

std::vector<Post> postDatas;  // of the server's last answer
SingleRequest postLock;

std::vector<Post>& LocalPosts() { return PlayerDataManager::GetPlayerData().localPostList; }

void TakeList(const UserPostBox& box) {
    postDatas = box.userPostBox;
    std::erase(postDatas, nullptr);
}

std::string RankingKey(const ResPacketGetPostData& post) {
    std::string key = "rank_";
    for (size_t i = 0; i < post.flag.size(); i++) key += (i > 0 ? "_" : "") + std::to_string(post.flag[i]);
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

void OnHandleSetPost(const Post& post, const ResPacketSetPost* res) {
    if (res && res->code == ResPacketBase::kSuccess) {
        if (res->data) TakeList(*res->data);
        else std::erase(postDatas, post);
        RewardOnce(*post);
    }
    PostHandler::OnUpdatePosts();
    GameHost::ForceSaveUserData();
}

void ClaimLocal(const Post& post) {
    if (std::erase(LocalPosts(), post) == 0) return;
    PostRewards::Reward(*post);
    GameHost::ForceSaveUserData();
    PostHandler::OnUpdatePosts();
}

}  // namespace

bool PostHandler::UpdatePosts(std::function<void()> fetched) {
    if (!Utils::NetWorkCheck(true)) return false;
    NetRequestGetPost::Request([fetched](const ResPacketGetPost* res) {
        const bool arrived = res && res->data;
        if (arrived) TakeList(*res->data);
        OnUpdatePosts();
        if (arrived && fetched) fetched();
    });
    return true;
}

std::vector<Post> PostHandler::GetPosts() {
    std::vector<Post> posts = postDatas;
    posts.insert(posts.end(), LocalPosts().begin(), LocalPosts().end());
    return posts;
}

bool PostHandler::IsEmpty() { return postDatas.empty(); }

bool PostHandler::AnyWaiting() { return !IsEmpty() || !LocalPosts().empty(); }

void PostHandler::PostViewCheck() { GameHost::SetNotification("MainMenu/Posts/inbox", AnyWaiting()); }

void PostHandler::Claim(Post post) {
    if (!post->_isLocal && IsClaiming()) return;
    if (!PostRewards::CheckBagRoom(*post)) return;
    if (post->_isLocal) return ClaimLocal(post);
    const auto answered = [post](const ResPacketSetPost* res) { OnHandleSetPost(post, res); };
    NetRequestSetPost::Request(postLock.Begin<ResPacketSetPost>(answered), post->id);
}

bool PostHandler::IsClaiming() { return postLock.Busy(); }
