// What is seen between two stages, while the field is dark: the hero and his pets, who walk on, and where they go.
#include <algorithm>

#include "data/StageType.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "stage/loop/ZTGame.h"

// Draws a figure once more, above the dark.
class Traveller : public Visual {
public:
    void AfterFrame() override { order = figure->order; }
    void Draw(Painter& painter) override {
        const double darkness = ZTGame::ins ? ZTGame::ins->Darkness() : 0;
        if (darkness == 0) return;
        painter.tint = painter.tint * Color().WithAlpha(darkness);
        figure->Draw(painter);
    }

private:
    Visual* figure{};
    SCENE(Visual, figure)
};
COMPONENT(Traveller)

// The number of the stage ahead, large, or the name and the level of a dungeon. After a defeat it is muted, and the
// lost stage or dungeon stands above it.
class StageSign : public Component {
public:
    void AfterFrame() override {
        constexpr double kFadeSeconds = 0.25;
        const ZTGame& game = *ZTGame::ins;
        hasSeenField = hasSeenField || game.Darkness() == 0;
        const double wanted = hasSeenField && game._isChangeStage ? game.Darkness() : 0;
        const double step = Clock::gameFrame / kFadeSeconds;
        sign->alpha += std::clamp(wanted - sign->alpha, -step, step);
        sign->node->SetActive(sign->alpha > 0);
        if (sign->alpha == 0) return;
        subject->text = StageName(game._stageType);
        number->text = StageNumber(game._stageType, game._diff + 1);
        ShowDefeat(game._lostName, game._lostNumber);
    }

private:
    void ShowDefeat(const std::string& lostName, const std::string& lostNumber) {
        const bool defeat = !lostName.empty();
        subject->color = lost->color = number->color = defeat ? mutedColor : Color();
        sparks->SetActive(!defeat);
        fall->SetActive(defeat && (lostName != subject->text || lostNumber != number->text));
        if (defeat) subject->text = lostName;
        lost->text = lostNumber;
    }

    Group* sign{};
    Node *sparks{}, *fall{};
    Text *subject{}, *lost{}, *number{};
    Color mutedColor;
    bool hasSeenField = false;  // at the launch the field only comes into view: that is no way to a stage
    SCENE(Component, sign, sparks, fall, subject, lost, number, mutedColor)
};
COMPONENT(StageSign)
