#include "net/protocol/Routes.h"

#include "engine/Codecs.h"
#include "net/ServiceSettings.h"

std::string Routes::Digest(std::string_view bodyAsSent) {
    return Codecs::Hex(Codecs::Md5(ServiceSettings::Get().integritySalt + Codecs::Base64(bodyAsSent)));
}
