// The posts that the server holds for the player.
#pragma once

#include "engine/base/Notice.h"
#include "engine/scene/Resources.h"

struct PostHandler {
    inline static Notice<> OnUpdatePosts;

    static void UpdatePosts() { NotBuilt("mailbox: fetch the server's posts"); }
    static bool IsEmpty() {
        NotBuilt("mailbox: hold the server's posts");
        return true;
    }
};
