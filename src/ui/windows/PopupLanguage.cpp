/*
 * Pairs languages with buttons by index. A tap stores the language's number, has the configuration
 * and the managed texts brought up to date, and then relabels the buttons and highlights the
 * current language.
 */
#include "ui/windows/PopupLanguage.h"

#include <algorithm>

#include "core/PlayerPrefEx.h"
#include "core/UserConfiguration.h"
#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "progression/model/MissionSystem.h"
#include "stage/host/ActionArcadeSystem.h"

COMPONENT(PopupLanguage)

size_t PopupLanguage::Count() const { return std::min(languages.size(), languageButtons.size()); }

void PopupLanguage::Created() {
    // Surplus entries of the longer list stay unused: with 5 languages and 4 buttons, only indices
    // 0 to 3 are wired.
    for (size_t i = 0; i < Count(); i++)
        languageButtons[i]->onClick += [this, i] {
            SetLanguage(languages[i]);
            UpdateView();
        };
}

void PopupLanguage::Open() {
    node->SetActive(true);
    UpdateView();
}

void PopupLanguage::UpdateView() {
    for (size_t i = 0; i < Count(); i++) {
        languageButtons[i]->text = ToLocalizedString(Format("lang_{0}", languages[i]));
        languageButtons[i]->style = languages[i] == UserConfiguration::CurrentLanguage() ? "primary" : "card";
    }
}

void PopupLanguage::SetLanguage(int language) {
    // Stored first, since the calls below are not handed the number.
    PlayerPrefEx::setInt("lang", language);
    if (UserConfiguration* configuration = UserConfiguration::Instance()) configuration->UpdateLangugageInfo();
    SpecDataManager::UpdateManagedTexts();
    if (ActionArcadeSystem::Instance) MissionSystem::RefreshProcessReward();
}
