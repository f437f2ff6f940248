// The mailbox: the posts that the server holds for the player, and the local ones in the record.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Notice.h"

struct ResPacketGetPostData;
using Post = std::shared_ptr<ResPacketGetPostData>;

struct PostHandler {
    inline static Notice<> OnUpdatePosts;  // a fetch or a claim has ended, well or not

    // False: offline, and the player has been told. `fetched` runs only when a list has arrived.
    static bool UpdatePosts(std::function<void()> fetched = {});
    static std::vector<Post> GetPosts();  // the server's, then the local ones
    static bool IsEmpty();                // of the server's posts
    static bool AnyWaiting();             // of either kind
    static void PostViewCheck();          // sets the red dot

    // A local post is paid at once, one of the server when the server agrees. A full bag refuses a piece of gear.
    // When the answer is lost, the next list that arrives tells whether the server had agreed.
    static void Claim(Post post);
    static bool IsClaiming();  // the server's answer is awaited
};
