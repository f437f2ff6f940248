// The two files of the content host: the table document and the texts.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct GameSpec;
struct LocalizedTextSpecData;

class PackedFile {
public:
    PackedFile(std::string_view member, std::string_view json);

    int32_t Version() const { return version; }  // follows the text: a game downloads only what has changed
    const std::string& Gzip();

private:
    std::string text, gzip;
    int32_t version;
};

struct PackedContent {
    PackedContent(std::string_view tablesJson, std::string_view textsJson);
    PackedContent(const GameSpec& tables, const std::vector<LocalizedTextSpecData>& texts);
    static PackedContent OfFolder(const std::string& csvFolder);  // throws with the file and line that do not fit

    PackedFile tables, texts;
};
