/*
 * Fits a window's art and texts to the running theme. Both components do so once when created and
 * again at each OnThemeInitialize, as the theme can be set after the window is built.
 */
#include "events/biweekly/BiweeklyTheme.h"

#include "data/Localize.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyThemeLocalizer.h"

COMPONENT(BiweeklyEventThemeConverter)
COMPONENT(BiweeklyThemedText)

void BiweeklyEventThemeConverter::Created() {
    ActiveByThemeAll();
    BiweeklyEventDataSet::OnThemeInitialize.Add(this, [this] { ActiveByThemeAll(); });
}

void BiweeklyEventThemeConverter::ActiveByThemeAll() {
    // A child's position is its theme's index: at index 1 the second child shows and the rest are
    // hidden. Adding or moving a child therefore shifts the themes.
    for (int theme = 0; const auto& child : node->children) child->SetActive(theme++ == Biweekly::ThemeIndex());
}

void BiweeklyThemedText::Created() {
    UpdateText();
    BiweeklyEventDataSet::OnThemeInitialize.Add(this, [this] { UpdateText(); });
}

void BiweeklyThemedText::UpdateText() { Localize(node->Get<Text>(), BiweeklyThemeLocalizer::GetThemeKey(key_id)); }
