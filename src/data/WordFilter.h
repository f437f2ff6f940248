// Finds refused words inside a text, whatever the capitals of its Latin letters.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class WordFilter {
public:
    explicit WordFilter(std::string_view lines);  // a word on each

    std::string Mask(std::string_view text) const;  // each letter of a refused word becomes a "*"

private:
    std::vector<std::string> words;
};
