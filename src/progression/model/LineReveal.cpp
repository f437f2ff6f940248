#include "progression/model/LineReveal.h"

#include "engine/base/Text.h"

void LineReveal::Step() {
    PassTags();
    if (!IsDone()) shown++;
    while (!IsDone() && !BeginsLetter(line[shown])) shown++;
    if (tagOpen) PassTags();
}

void LineReveal::Finish() {
    shown = line.size();
    tagOpen = false;
}

void LineReveal::PassTags() {
    while (!IsDone() && line[shown] == '<') {
        const size_t end = line.find('>', shown);
        if (end == line.npos) return;
        tagOpen = line[shown + 1] != '/';
        shown = end + 1;
    }
}
