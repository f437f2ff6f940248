// The way to the odds wherever keys, cages or draws are sold: <use template="shop/OddsButton" name="odds"/> beside the
// price, and Show with what is for sale.
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Widgets.h"
#include "shop/model/Odds.h"
#include "ui/widgets/PopInPanel.h"

class ChanceTable;

class OddsButton : public Button {
public:
    void Show(std::vector<Odds> ofWhatIsSold);  // none: it hides

    std::vector<Odds> odds;

private:
    void Created() override;

    bool guardsWindow = false;  // a tap beside the panel closes only the panel, where it would close the window too
    SCENE(Button, guardsWindow)
};

// Opens the page on which the odds are published.
class ProbabilityBtn : public Button {
public:
    void UpdateView();  // it hides while the text of its key is no address

private:
    void Created() override;

    std::string localKey;
    SCENE(Button, localKey)
};

// A key with the grades and stars of its cards, or a cage with the grades of its pets.
class OddsTable : public Component {
public:
    void Show(const Odds& odds);

private:
    Image* picture{};
    Text* sourceName{};
    ChanceTable* chances{};
    Node* starLine{};  // the others are its clones
    SCENE(Component, picture, sourceName, chances, starLine)
};

// Several tables side by side. Each window has its own panel, built at its first use.
class OddsPanel : public PopInPanel {
public:
    static OddsPanel& Of(Node& window);
    void Open(const std::vector<Odds>& odds, bool guardsWindow);

private:
    void Created() override;
    void Hidden() override { Close(); }  // with its window

    OddsTable* table{};  // the others are its clones
    Blocker* beside{};   // takes the taps beside the panel
    SCENE(PopInPanel, table, beside)
};
