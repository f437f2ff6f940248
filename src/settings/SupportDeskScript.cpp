/*
 * Hands each call on to the support desk, together with the player's facts as Support builds them
 * at that moment. Other code reaches it through ins, which is set in the same step that installs
 * the desk.
 */
#include "settings/SupportDeskScript.h"

#include "analytics/support/SupportDeskService.h"
#include "core/ServiceSettings.h"
#include "engine/scene/Template.h"
#include "settings/model/Support.h"

COMPONENT(SupportDeskScript)

static std::optional<int16_t> IdOf(std::string_view typed) try {
    int16_t id = 0;
    ParseValue(Trim(typed), id);
    return id;
} catch (const std::exception&) {
    // A parse error ends here as an empty result, so the two callers that take typed text simply
    // do nothing and no exception reaches the input's handler.
    return std::nullopt;
}

void SupportDeskScript::Created() {
    ins = this;
    const ServiceSettings& settings = ServiceSettings::Get();
    desk->Install(settings.supportDeskPlatformId, settings.supportDeskDomain, R"({"enableLogging":true})");
}

void SupportDeskScript::ShowFAQs() const { desk->ShowFAQs(Support::GetConversationConfig()); }
void SupportDeskScript::ShowConversation() const { desk->ShowConversation(Support::GetConversationConfig()); }
void SupportDeskScript::RequestUnreadCount() const { desk->RequestUnreadCount(); }
void SupportDeskScript::Login() const { desk->Login(Support::GetUserDetails()); }
void SupportDeskScript::Logout() const { desk->Logout(); }

void SupportDeskScript::ShowFAQSection(std::string_view typedId) const {
    if (const auto id = IdOf(typedId)) desk->ShowFAQSection(*id, Support::GetConversationConfig());
}

void SupportDeskScript::ShowSingleFAQ(std::string_view typedId) const {
    if (const auto id = IdOf(typedId)) desk->ShowSingleFAQ(*id, Support::GetConversationConfig());
}
