/*
 * Looks for the refused words in a lowered copy of the text, then builds the answer from the
 * original, so the letters that stay keep their capitals.
 */
#include "data/WordFilter.h"

#include <algorithm>

#include "engine/base/Text.h"

WordFilter::WordFilter(std::string_view lines) {
    for (const std::string_view word : Split(lines, '\n'))
        if (!word.empty()) words.push_back(ToLower(word));
}

std::string WordFilter::Mask(std::string_view text) const {
    // Hits in the copy mark places in the original, so ToLower must keep every byte at its place.
    const std::string lower = ToLower(text);
    std::vector<bool> refused(text.size());
    // Each search starts one byte after the last hit, so overlapping hits count: "aba" covers all
    // of "ababa".
    for (const std::string& word : words)
        for (size_t at = lower.find(word); at != std::string::npos; at = lower.find(word, at + 1))
            std::fill_n(refused.begin() + ptrdiff_t(at), word.size(), true);

    std::string masked;
    for (size_t i = 0; i < text.size(); i++) {
        if (!refused[i]) masked += text[i];
        else if (BeginsLetter(text[i])) masked += '*';
    }
    return masked;
}
