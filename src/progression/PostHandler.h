// The posts that the server holds for the player.
#pragma once

#include "engine/Resources.h"

struct PostHandler {
    static bool IsEmpty() {
        NotBuilt("mailbox: hold the server's posts");
        return true;
    }
};
