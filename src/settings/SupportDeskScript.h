// The door to the outside support desk. Each call tells it the player's facts of that moment.
#pragma once

#include <string_view>

#include "engine/scene/Scene.h"

class SupportDeskService;

class SupportDeskScript : public Component {
public:
    inline static Ref<SupportDeskScript> ins;

    void ShowFAQs() const;
    void ShowConversation() const;
    // By what was typed into an input. A text that is no number opens nothing.
    void ShowFAQSection(std::string_view typedId) const;
    void ShowSingleFAQ(std::string_view typedId) const;
    void RequestUnreadCount() const;
    void Login() const;
    void Logout() const;

    void Created() override;

private:
    SupportDeskService* desk{};
    SCENE(Component, desk)
};
