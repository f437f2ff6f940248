/*
 * Leads from a tap on a button to a panel of tables in the same window. The button keeps the odds
 * given to Show; its tap finds the window above it, gets that window's panel and passes the odds
 * on. The panel then binds one table to each entry, and the table fills in its picture, name,
 * grades and stars.
 */
#include "shop/screens/OddsPanel.h"

#include "data/Localize.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "shop/screens/ShopDetails.h"
#include "ui/rewards/RewardFace.h"
#include "ui/stack/PopupModel.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(OddsButton)
COMPONENT(ProbabilityBtn)
COMPONENT(OddsTable)
COMPONENT(OddsPanel)

void OddsButton::Created() {
    // The button has to stand below a PopupModel, as the result is used without a check. The odds
    // are read at the tap, so the latest Show counts.
    onClick += [this] { OddsPanel::Of(*node->GetAbove<PopupModel>()->node).Open(odds, guardsWindow); };
}

void OddsButton::Show(std::vector<Odds> ofWhatIsSold) {
    odds = std::move(ofWhatIsSold);
    node->SetActive(!odds.empty());
}

void ProbabilityBtn::Created() {
    onClick += [this] { Resources::OpenAddress(ToLocalizedString(localKey)); };
}

void ProbabilityBtn::UpdateView() { node->SetActive(ToLocalizedString(localKey).starts_with("https://")); }

void OddsTable::Show(const Odds& odds) {
    picture->sprite = RewardFace::Of(odds.source).icon;
    Localize(sourceName, odds.name);
    chances->Show(odds);
    BindCells(starLine, odds.stars, [](Node& line, const Odds::Line& shown) {
        ShowCells(line.Find("star"), size_t(shown.level));
        line.Find("chance")->Get<Text>()->text = Utils::GetPrettyPercentString(shown.share);
    });
}

OddsPanel& OddsPanel::Of(Node& window) {
    const auto built = window.GetBelow<OddsPanel>();
    return built.empty() ? *Resources::Build("shop/OddsPanel", window)->Get<OddsPanel>() : *built.front();
}

void OddsPanel::Created() {
    PopInPanel::Created();
    beside->onClick += [this] { Close(); };
}

void OddsPanel::Open(const std::vector<Odds>& odds, bool guardsWindow) {
    BindCells(table, odds, [](OddsTable& shown, const Odds& each) { shown.Show(each); });
    beside->node->SetActive(guardsWindow);
    node->SetLast();  // a window may have got other panels since
    PopInPanel::Open();
}
