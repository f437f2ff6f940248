/*
 * Opens each popup type that has a template on three screen sizes, each paired with a language,
 * and checks the visible nodes for raw text keys and frame parts outside the canvas.
 */
#include "WindowTest.h"
#include "core/UserConfiguration.h"
#include "engine/scene/Resources.h"
#include "engine/script/Probe.h"
#include "engine/world/Camera.h"

namespace {

using WindowLooksTest = WindowTest;

TEST_F(WindowLooksTest, EveryFramedWindowFitsTheScreenAndShowsNoKeys) {
    const std::pair<Vec2, int> screens[] = {
        {{1280, 720}, Languages::kGerman}, {{2400, 1080}, Languages::kKorean}, {{1024, 768}, Languages::kEnglish}};
    for (const auto& [pixels, language] : screens) {
        Screen::SetPixels(pixels);
        UseLanguage(language);
        // Read after SetPixels so the canvas matches this screen; growing by 1 tolerates edges
        // lying on or just past the border.
        const Rect screen = Rect::Pivoted(Screen::CanvasSize(), {}).Grown(1);
        for (const auto& [name, value] : NamesOf(PopupType()).entries) {
            if (PopupManager::TemplateOf(PopupType(value)).empty()) continue;
            SCOPED_TRACE(std::string(name) + " in language " + std::to_string(language));
            Open(PopupType(value));
            for (const Node* node : Probe::Visible()) {
                // Text still starting with "ui_" is a key shown untranslated.
                EXPECT_FALSE(Probe::OwnText(*node).starts_with("ui_")) << Probe::OwnText(*node);
                if (node->name != "popupRect" && node->name != "header" && node->name != "close") continue;
                const Rect bounds = node->Bounds();
                // Two opposite corners suffice for an axis-aligned rectangle.
                EXPECT_TRUE(screen.Contains({bounds.x, bounds.y}) &&
                            screen.Contains({bounds.x + bounds.width, bounds.y + bounds.height}))
                    << node->name;
            }
            // Keeps this popup's nodes out of the next one's checks.
            PopupManager::CloseAll();
        }
    }
}

}  // namespace
