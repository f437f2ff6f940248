// A line that is typed out letter by letter. Colour tags take no time, and are never shown in part or left open.
#pragma once

#include <string>

class LineReveal {
public:
    explicit LineReveal(std::string line) : line(std::move(line)) {}

    bool IsDone() const { return shown >= line.size(); }
    void Step();
    void Finish();
    std::string Shown() const { return line.substr(0, shown) + (tagOpen ? "</color>" : ""); }

private:
    void PassTags();

    std::string line;
    size_t shown = 0;  // bytes
    bool tagOpen = false;
};
