// The debug console's panel: the categories on the left, and on the right the fields and entries of the chosen one, or
// those that a typed text finds.
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Widgets.h"
#include "engine/scene/Scene.h"

class OutsideScreen;
struct DebugEntry;
struct DebugField;

// A value field: typed, or stepped through its choices.
class DebugFieldRow : public Component {
public:
    void Bind(const DebugField& to);
    void Created() override;

private:
    void Take(const std::string& typed);
    void Step(int by);

    Text* fieldName{};
    TextInput* fieldValue{};
    Button *previous{}, *next{};
    SCENE(Component, fieldName, fieldValue, previous, next)

    const DebugField* field = nullptr;
};

class DebugConsole : public Component {
public:
    void OpenDebugConsole();  // asks for the entry code until that has been given once
    void Close();

    void Created() override;
    void EveryFrame() override;

private:
    void TryCode(const std::string& typed);
    void ShowCategories();
    void ShowEntries();
    bool IsListed(const DebugEntry& entry) const;
    void Press(const DebugEntry& entry);

    Button* debugButton{};
    OutsideScreen *codePanel{}, *consolePanel{};  // the game stands still behind them
    std::vector<Button*> close;
    TextInput *entryCode{}, *filter{};
    Button *categoryButton{}, *entryButton{};
    DebugFieldRow* fieldRow{};
    ScrollView* entryScroll{};
    Text *status{}, *meterText{};
    Node* meter{};
    SCENE(Component, debugButton, codePanel, consolePanel, close, entryCode, filter, categoryButton, entryButton,
          fieldRow, entryScroll, status, meterText, meter)

    std::vector<const DebugEntry*> entries;
    std::vector<std::string> categories;
    std::string chosen = "CURRENCY";
    bool admitted = false;
};
