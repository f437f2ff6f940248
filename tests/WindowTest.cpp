/*
 * Drives windows as a player would, on top of the popup templates that the constructor adds to the
 * scene.
 */
#include "WindowTest.h"

#include "core/PlayerPrefEx.h"
#include "core/UserConfiguration.h"
#include "data/spec/ContentFolder.h"
#include "engine/canvas/Input.h"
#include "engine/scene/Resources.h"

WindowTest::WindowTest() { Add("ui/Popups"); }

Node* WindowTest::Add(std::string_view name) {
    Node* added = Resources::Build(name, root);
    added->SetActive(true);
    return added;
}

void WindowTest::TapBehindWindows() {
    Input::Press({2, 2});
    Input::Release();
    Frame();
}

void WindowTest::UseLanguage(int language) {
    // Read once per process; each call then copies the list over the loaded texts, which also
    // drops those a test has set.
    static const auto texts = ContentFolder::ReadTexts(ContentFolder::Shipped());
    TestTables::Change([](GameSpec& spec) { spec.spec_localizing = texts; });
    PlayerPrefEx::setInt("lang", language);
    UserConfiguration::Instance()->UpdateLangugageInfo();
    SpecDataManager::UpdateManagedTexts();
}
