// A line that is typed out letter by letter. Colour tags take no time, and are never shown in part or left open.
#pragma once

#include <string>

class LineReveal {
public:
    explicit LineReveal(std::string line) : line(std::move(line)) {}

    bool IsDone() const { return shown >= line.size(); }
    void Step();
    void Finish();
    std::string Shown() const;  // the rest is there too, unseen, so that no word moves while the line grows

private:
    void PassTags();

    std::string line;
    size_t shown = 0;  // bytes
    bool tagOpen = false;
};
