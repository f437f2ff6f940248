// The tutorial's dialogue box: types the rows of a step, dims the screen around the control that a row points at, and
// lets no other touch through. It also carries the curtains, the fade and the hand of the first run.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/canvas/Widgets.h"
#include "engine/scene/Routine.h"
#include "progression/model/ProgressionSpecs.h"
#include "ui/stack/PopupHolder.h"

class AudioSource;
class GuideHand;
class Puppet;
class TutorialImage;

class TutorialUIElement : public PopupHolder {
public:
    inline static Ref<TutorialImage> focus;  // the control that is pointed at; its window cannot be closed
    inline static bool touchLock = false;    // only that control moves the dialogue on
    inline static bool cancel = false;       // the dialogue ends before its next row

    // ---- A step
    static bool IsBoss(std::string_view talker);  // where one speaks, the rows go on by themselves
    Routine ShowDialogue(std::vector<DialogueSpecData> rows, int step);
    void NextPage() { next = true; }
    bool AwaitsPlayer() const { return !autoSkip || IsPaused(); }
    void Close();  // before its end; the game goes on
    void OnEndDialogue(int group);
    void SetCanvasShown(bool shown) { dialogueCanvas->enabled = shown; }  // hidden, the dialogue waits

    static constexpr int kEnd = -1;
    std::function<void(int row)> CheckTutorialImageEvent;       // before each row
    std::vector<std::function<void(int row)>> OnDialogueEvent;  // when a row is shown, and with kEnd

    // ---- The focus
    void SetHoleImage(TutorialImage* target);  // null: none

    // ---- Around the stage
    bool ShowCurtain();  // false: it was there already
    void HideCurtain();
    void FadeOut();                                           // to the game
    void FadeIn();                                            // to black
    void ShowLesson(const std::string& text, Vec2 dragFrom);  // with a hand that shows the drag again and again
    void HideLesson();

    void Created() override;
    void AfterFrame() override;

    Node *stageRoot{}, *iconHand{};

private:
    // ---- A row
    Routine ShowRow(DialogueSpecData row, int index);
    Routine ShowText(std::string text);
    Routine AwaitTap();
    Routine AwaitRebirthLesson();
    void ShowTalker(const std::string& key);
    void StopTextSounds();
    void SetRunning(bool on);
    void OnPress(Vec2 screen);
    bool IsPaused() const { return !dialogueCanvas->enabled; }

    void FocusOn(const std::string& key);
    void Dim(double alpha);
    bool CanBeTouched(const TutorialImage& target);
    void CutHole(Rect hole);

    void HideCurtainWithoutTween();
    void FadeHud(double alpha);
    void ShowPicture(int step);  // 0: none

    Canvas* dialogueCanvas{};
    Node *activeOnDialogue{}, *dialogueRect{}, *tapHint{};
    Text* dialogueMain{};
    Panel* dialogueBox{};
    std::vector<Node*> sides;  // this list and the next four: left, right
    std::vector<Text*> talker;
    std::vector<Panel*> talkerBackground;
    std::vector<Image*> talkerPortrait;
    std::vector<AudioSource*> sfxText;
    std::vector<Sprite> talkerPortraitSprites;
    std::vector<Color> dialogueBoxColors, talkerBackgroundColors, talkerColors;  // of bosses, of the others
    Group* shade{};
    std::vector<Group*> pictures;      // above the box, by step
    Puppet* ending{};                  // its clips are named after the lines that begin them
    std::vector<Node*> blockerImages;  // below the hole, above it, and to its sides
    Node* tutorialAreaImage{};
    GuideHand* handOnFocus{};
    Image* fadeImage{};
    std::vector<Node*> curtains;
    OptionalList<Group> hud;  // all but the boss's bar
    Node* guideTextRect{};
    Text* guideText{};
    SCENE(Component, stageRoot, iconHand, dialogueCanvas, activeOnDialogue, dialogueRect, tapHint, dialogueMain,
          dialogueBox, sides, talker, talkerBackground, talkerPortrait, sfxText, talkerPortraitSprites,
          dialogueBoxColors, talkerBackgroundColors, talkerColors, shade, pictures, ending, blockerImages,
          tutorialAreaImage, handOnFocus, fadeImage, curtains, hud, guideTextRect, guideText)

    bool tapped = false;    // completes the line, or else leaves it
    bool next = false;      // the row is over
    bool autoSkip = false;  // the rows go on by themselves
    double delayed = 0;     // for so long the focus has been out of reach
};
