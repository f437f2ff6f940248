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
        ShowDefeat(game);
    }

private:
    void ShowDefeat(const ZTGame& game) {
        const bool defeat = !game._lostName.empty(), inDungeon = defeat && game._lostName != subject->text;
        subject->color = lost->color = number->color = defeat ? mutedColor : Color();
        sparks->SetActive(!defeat);
        arrow->SetActive(defeat && !inDungeon && game._lostNumber != number->text);
        lost->node->SetActive(inDungeon || arrow->ActiveSelf());
        lost->text = game._lostNumber;
        if (defeat) subject->text = game._lostName;
        // Below a dungeon's name, the stage's number alone would pass for a level of it.
        if (inDungeon) number->text = StageTitle(game._stageType, game._diff + 1);
    }

    Group* sign{};
    Node *sparks{}, *arrow{};
    Text *subject{}, *lost{}, *number{};
    Color mutedColor;
    bool hasSeenField = false;  // at the launch the field only comes into view: that is no way to a stage
    SCENE(Component, sign, sparks, arrow, subject, lost, number, mutedColor)
};
COMPONENT(StageSign)
