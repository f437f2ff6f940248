#include "settings/SupportDeskScript.h"

#include "core/NumberText.h"
#include "engine/base/Codecs.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "net/protocol/ServiceSettings.h"
#include "settings/model/Support.h"

COMPONENT(SupportDeskScript)

void SupportDeskScript::ShowFAQs() const {
    const ServiceSettings& settings = ServiceSettings::Get();
    Resources::OpenAddress(Format("https://{0}/faqs?platform={1}&config={2}", settings.supportDeskDomain,
                                  settings.supportDeskPlatformId,
                                  Codecs::PercentEncoded(Support::GetConversationConfig())));
}
