/*
 * Gathers the page requests in `Open`, which joins the installed site, a page's path, the platform
 * and the configuration into one address. `Install` has to run first, because site and platform
 * are empty until then. A request for the unread count brings no answer, just a log line.
 */
#include "analytics/support/SupportDeskService.h"
#include "core/NumberText.h"
#include "engine/base/Codecs.h"
#include "engine/base/Log.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

// The support desk of the desktop: its pages open in the browser, and the rest is logged under --verbose.
class StandInSupportDesk : public SupportDeskService {
    void Install(Text platformId, Text domain, Text) override {
        platform = platformId;
        site = domain;
        Log::Debug("support desk: installed for " + domain);
    }
    void ShowFAQs(Text config) override { Open("faqs", config); }
    void ShowFAQSection(int16_t section, Text config) override { Open(Format("sections/{0}", section), config); }
    void ShowSingleFAQ(int16_t faq, Text config) override { Open(Format("faqs/{0}", faq), config); }
    void ShowConversation(Text config) override { Open("conversation", config); }
    void RequestUnreadCount() override { Log::Debug("support desk: no unread messages"); }
    void Login(Text) override { Log::Debug("support desk: logged in"); }
    void Logout() override { Log::Debug("support desk: logged out"); }

    // JSON has quotes and braces, so it is encoded before it joins the query. Section 12 arrives
    // here as the path `sections/12`.
    void Open(Text page, Text config) const {
        Resources::OpenAddress(
            Format("https://{0}/{1}?platform={2}&config={3}", site, page, platform, Codecs::PercentEncoded(config)));
    }

    std::string platform, site;
};
COMPONENT(StandInSupportDesk)
