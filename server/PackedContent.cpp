/*
 * Wraps a JSON document in an object with one member, numbers it by its checksum, and gzips it
 * once for all later requests.
 */
#include "server/PackedContent.h"

#include "data/spec/ContentFolder.h"
#include "engine/base/Codecs.h"
#include "engine/base/JsonValues.h"

// The checksum is taken of the bare document and cut to 31 bits, so the version is a positive
// int32_t; a result of 0, as from 0x80000000, becomes 1.
PackedFile::PackedFile(std::string_view member, std::string_view json)
    : text("{\"" + std::string(member) + "\":" + std::string(json) + "}"),
      version(std::max(1, int32_t(Codecs::Crc32(json) & 0x7fffffff))) {}

// Not before it is asked for: most starts find their cache valid.
const std::string& PackedFile::Gzip() {
    if (gzip.empty()) gzip = Codecs::Gzip(text);
    return gzip;
}

PackedContent::PackedContent(std::string_view tablesJson, std::string_view textsJson)
    : tables("spec_data", tablesJson), texts("spec_localizing", textsJson) {}

PackedContent::PackedContent(const GameSpec& tables, const std::vector<LocalizedTextSpecData>& texts)
    : PackedContent(ToJson(tables), JsonOf(texts)) {}

PackedContent PackedContent::OfFolder(const std::string& csvFolder) {
    return {ContentFolder::ReadTables(csvFolder), ContentFolder::ReadTexts(csvFolder)};
}
