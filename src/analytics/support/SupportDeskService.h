// The outside support desk. Its configurations are JSON.
#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Node.h"

// `Install` comes before the pages, since an implementation learns its site and platform there.
// `RequestUnreadCount` returns nothing, so a count cannot be read from the call itself.
class SupportDeskService : public Component {
public:
    using Text = const std::string&;

    virtual void Install(Text platformId, Text domain, Text installConfig) = 0;
    virtual void ShowFAQs(Text config) = 0;
    virtual void ShowFAQSection(int16_t section, Text config) = 0;
    virtual void ShowSingleFAQ(int16_t faq, Text config) = 0;
    virtual void ShowConversation(Text config) = 0;
    virtual void RequestUnreadCount() = 0;
    virtual void Login(Text userDetails) = 0;
    virtual void Logout() = 0;
};
