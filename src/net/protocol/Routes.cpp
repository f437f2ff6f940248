/*
 * Joins salt and Base64 body, then gives their MD5 as hex.
 */
#include "net/protocol/Routes.h"

#include "core/ServiceSettings.h"
#include "engine/base/Codecs.h"

std::string Routes::Digest(std::string_view bodyAsSent) {
    return Codecs::Hex(Codecs::Md5(ServiceSettings::Get().integritySalt + Codecs::Base64(bodyAsSent)));
}
