/*
 * Runs the debug console from the entry code to the press of a button. Created gathers the entries
 * and category names from DebugOptions once; after that ShowEntries is the one redraw, called when
 * the console opens, a tab is clicked or the filter changes. It draws the tabs, the entry buttons
 * and the field rows from two pieces of state, the chosen category and the filter text. Buttons
 * and rows keep pointers into the tables of DebugOptions, which are static and are not changed
 * after they are built.
 */
#include "debug/DebugConsole.h"

#include "core/UserConfiguration.h"
#include "debug/DebugOptions.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/OutsideScreen.h"

// The place in the game's scene where the console and its overlays appear, if they are offered.
class DebugMenu : public Component {
    void Created() override {
        if (UserConfiguration::debugMenuOffered) Resources::Build("debug/Menu", *node)->SetActive(true);
    }
};
COMPONENT(DebugMenu)
COMPONENT(DebugConsole)
COMPONENT(DebugFieldRow)

// ---- A field

void DebugFieldRow::Created() {
    fieldValue->onChange += [this](const std::string& typed) { Take(typed); };
    previous->onClick += [this] { Step(-1); };
    next->onClick += [this] { Step(+1); };
}

// Shows the field's present value, and is called again after a step to read it back. The arrows
// appear only for a field with choices, and Step depends on that: its remainder by the number of
// choices needs a list that is not empty.
void DebugFieldRow::Bind(const DebugField& to) {
    field = &to;
    fieldName->text = field->name;
    fieldName->color = Theme::Colour("text");
    fieldValue->text = field->get();
    for (Button* arrow : {previous, next}) arrow->node->SetActive(!field->choices.empty());
}

// While the text is no value, the field keeps its last one and the name is red.
void DebugFieldRow::Take(const std::string& typed) try {
    field->set(typed);
    fieldName->color = Theme::Colour("text");
} catch (const std::exception&) {
    fieldName->color = Theme::Colour("bad");
}

void DebugFieldRow::Step(int by) {
    const auto& choices = field->choices;
    const auto now = std::ranges::find(choices, field->get()) - choices.begin();
    // The size is added so that a step back from the first choice does not go below zero. With 3
    // choices, back from 0 gives (0 - 1 + 3) % 3 = 2, and forward from 2 gives (2 + 1 + 3) % 3 =
    // 0.
    field->set(choices[size_t(now + by + std::ssize(choices)) % choices.size()]);
    Bind(*field);
}

// ---- The console

void DebugConsole::Created() {
    for (const auto* table : {&DebugOptions::Entries(), &DebugOptions::Tools()})
        for (const DebugEntry& entry : *table) {
            entries.push_back(&entry);
            categories.push_back(entry.category);
        }
    // Fields() adds no tabs of its own, so a field there needs a category that an entry, a tool or
    // a switch also has.
    for (const DebugField& field : DebugOptions::Switches()) categories.push_back(field.category);
    // Sorted without regard to case. The name itself breaks ties, so that equal names stand side
    // by side, as std::unique needs, even when another name differs from them only in case.
    std::ranges::sort(categories, {}, [](const std::string& name) { return std::pair(ToLower(name), name); });
    categories.erase(std::unique(categories.begin(), categories.end()), categories.end());

    debugButton->onClick += [this] { OpenDebugConsole(); };
    for (Button* button : close) button->onClick += [this] { Close(); };
    for (OutsideScreen* panel : {codePanel, consolePanel}) panel->onBack += [this] { Close(); };
    entryCode->onChange += [this](const std::string& typed) { TryCode(typed); };
    filter->onChange += [this](const std::string&) { ShowEntries(); };
    PopupManager::OnOpening.Add(this, [this] { Close(); });  // an entry has something to show
}

void DebugConsole::EveryFrame() {
    debugButton->node->SetActive(ActionArcadeSystem::Initialized);
    const UserConfiguration* config = UserConfiguration::Instance();
    meter->SetActive(UserConfiguration::CheckDps());
    if (!meter->ActiveSelf()) return;
    meterText->text = config->_dpsTimeString + "   total " + config->_allDamageString + "   now " +
                      config->_curDpsString + "/s   best " + config->_maxDpsString + "/s";
}

void DebugConsole::OpenDebugConsole() {
    if (!admitted) {
        codePanel->node->SetActive(true);
        entryCode->text.clear();
        entryCode->Focus();
        // Tries the empty text at once: where the configured code is empty, the console opens
        // without any typing.
        return TryCode("");
    }
    consolePanel->node->SetActive(true);
    ShowEntries();
}

void DebugConsole::Close() {
    codePanel->node->SetActive(false);
    consolePanel->node->SetActive(false);
}

// Runs at each change of the typed text, so the panel needs no button to confirm. `admitted` must
// be set before OpenDebugConsole is called again, or that would ask for the code once more and
// come back here.
void DebugConsole::TryCode(const std::string& typed) {
    const UserConfiguration* config = UserConfiguration::Instance();
    if (!config || typed != config->debugEntryCode) return;
    admitted = true;
    Close();
    OpenDebugConsole();
}

void DebugConsole::ShowCategories() {
    const auto buttons = ShowCells(categoryButton, categories.size());
    for (size_t i = 0; i < buttons.size(); i++) {
        const std::string& name = categories[i];
        buttons[i]->text = name.empty() ? "General" : name;
        // While a filter is typed no tab is marked, because the entries found may come from
        // several categories.
        buttons[i]->style = filter->text.empty() && name == chosen ? "tabSelected" : "tab";
        buttons[i]->onClick.Set([this, name] {
            chosen = name;
            // The chosen category counts only while the filter is empty, so a click on a tab has
            // to clear it.
            filter->text.clear();
            ShowEntries();
        });
    }
}

// A typed filter replaces the category and is looked for, in lower case, in the name, label and
// category joined by spaces. A filter of blanks alone is trimmed to nothing and finds each entry.
bool DebugConsole::IsListed(const DebugEntry& entry) const {
    if (filter->text.empty()) return entry.category == chosen;
    const std::string words = ToLower(entry.name + " " + entry.label + " " + entry.category);
    return words.find(ToLower(Trim(filter->text))) != words.npos;
}

void DebugConsole::ShowEntries() {
    ShowCategories();

    std::vector<const DebugEntry*> listed;
    std::ranges::copy_if(entries, std::back_inserter(listed), [this](const auto* entry) { return IsListed(*entry); });
    const auto buttons = ShowCells(entryButton, listed.size());
    for (size_t i = 0; i < buttons.size(); i++) {
        const DebugEntry* entry = listed[i];
        buttons[i]->node->Find("entryLabel")->Get<Text>()->text = entry->Label();
        Node* codeName = buttons[i]->node->Find("entryName");
        codeName->Get<Text>()->text = entry->name;
        codeName->SetActive(!entry->label.empty());
        buttons[i]->onClick.Set([this, entry] { Press(*entry); });
    }

    // A filter is not compared with the fields' own names. It brings up the fields whose category
    // belongs to at least one listed entry, so that an entry found by text comes with the values
    // beside it.
    std::vector<const DebugField*> fields;
    for (const auto* table : {&DebugOptions::Fields(), &DebugOptions::Switches()})
        for (const DebugField& field : *table)
            if (filter->text.empty() ? field.category == chosen
                                     : std::ranges::count(listed, field.category, &DebugEntry::category) > 0)
                fields.push_back(&field);
    const auto rows = ShowCells(fieldRow, fields.size());
    for (size_t i = 0; i < rows.size(); i++) rows[i]->Bind(*fields[i]);

    entryScroll->SetPosition({0, 1});
    status->text = listed.empty() && fields.empty() ? "No entry has this text." : "";
}

void DebugConsole::Press(const DebugEntry& entry) {
    // Written before the run, because the entry may open a popup, and that closes the console.
    status->text = "Ran " + entry.name;
    entry.run();
}
