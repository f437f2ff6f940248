/*
 * Moves a byte offset through the line by whole letters and tags, and renders the rest
 * transparent.
 */
#include "progression/model/LineReveal.h"

#include "engine/base/Text.h"
#include "engine/canvas/Theme.h"

void LineReveal::Step() {
    PassTags();
    if (!IsDone()) shown++;
    while (!IsDone() && !BeginsLetter(line[shown])) shown++;
    // Takes in a closing tag right behind the last coloured letter.
    if (tagOpen) PassTags();
}

void LineReveal::Finish() {
    shown = line.size();
    tagOpen = false;
}

std::string LineReveal::Shown() const {
    const std::string rest = TextLayout::WithoutTags(std::string_view(line).substr(shown));
    return line.substr(0, shown) + (tagOpen ? "</color>" : "") +
           (rest.empty() ? "" : "<color=#0000>" + rest + "</color>");
}

void LineReveal::PassTags() {
    while (!IsDone() && line[shown] == '<') {
        const size_t end = line.find('>', shown);
        // A '<' without a '>' after it is typed as a letter.
        if (end == line.npos) return;
        tagOpen = line[shown + 1] != '/';
        shown = end + 1;
    }
}
