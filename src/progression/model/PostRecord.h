// The posts of the mailbox, as the record keeps them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"

inline constexpr std::string_view kInboxDot = "MainMenu/Posts/inbox";

// A post of the mailbox: the server's, or one that the game made itself and keeps in the player's record.
struct ResPacketGetPostData {
    int32_t id = 0, uid = 0;
    int32_t sender_type = 0, sender_uid = 0;
    std::string sender_name;
    std::string item_type;  // a reward word
    int32_t item_idx = 0, item_count = 0;
    int32_t is_opened = 0;
    std::string title, message;
    std::string expired, created;  // dates
    int32_t pushType = 0;
    bool _isLocal = false;
    std::vector<int32_t> flag;
    FIELDS(id, uid, sender_type, sender_uid, sender_name, item_type, item_idx, item_count, is_opened, title, message,
           expired, created, pushType, _isLocal, flag)
};
