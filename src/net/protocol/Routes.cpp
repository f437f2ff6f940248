#include "net/protocol/Routes.h"

#include "engine/base/Codecs.h"
#include "net/protocol/ServiceSettings.h"

std::string Routes::Digest(std::string_view bodyAsSent) {
    return Codecs::Hex(Codecs::Md5(ServiceSettings::Get().integritySalt + Codecs::Base64(bodyAsSent)));
}
