// Directs the story of the first run, and the dialogues that introduce each feature: docs/tutorial.md. A dialogue is
// known by its step, the `group` of its rows in spec_dialogue. Without a director the class-level operations do
// nothing.
#pragma once

#include <deque>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "equipment/model/EquipmentSpecs.h"
#include "progression/model/TutorialProgress.h"

class Button;
class Canvas;
class EquipmentItem;
class Picture;
class StoryImage;
class Text;
class Tween;
class TutorialLevelSet;
class TutorialUIElement;

struct DialogueEvent {
    int stepIndex = 0;
    std::function<void(int row)> onDialogueEvent;  // -1: the step has ended
};

class TutorialManager : public Component, public TutorialProgress {
public:
    inline static Ref<TutorialManager> ins;

    static void Initialize();  // once the game is: begins the story, or else ordinary play

    // ---- Dialogues. They run one at a time, in the order of their requests. A due one waits until somebody is there,
    // no window is open, the field is in view and no boss is being fought.
    inline static bool canStartDialogue = true;      // none is running
    static constexpr double kAttentionSeconds = 30;  // without a touch; then nobody is there any more
    static bool IsDialogueReserved() { return ins && !ins->dialogueReserved.empty(); }
    static bool IsSpeaking();  // a dialogue runs, or may begin now
    static bool IsWaiting();   // one is due, but not one that waits for the player to come back
    static void StartDialogue(int step);
    static void Teach(int step);                                // starts it, unless it was seen
    static void AddDialogueEvent(DialogueEvent dialogueEvent);  // for whenever its step runs
    static void HideDialogueCanvas();                           // the dialogue waits meanwhile
    static void ShowDialogueCanvas();

    // ---- For the box and its targets
    static void NextPage();
    static void OnStepEnded();
    static Node* IconHand();  // or null

    // ---- The equipment that a lesson points at. While there is a type, the equipment window shows only that class.
    inline static eEquipType equipmentTutorialType = eEquipType::None;
    inline static eWeaponClass equipmentTutorialClass = eWeaponClass::None;
    inline static int equipmentTutorialGrade = 0;
    static void PrepareGradeUpLesson(const EquipmentItem& item);

    // ---- The screen around the tutorial's stage
    inline static bool skipFirstTutorial = false;
    static void HideCanvas() { SetCanvases(false); }
    static void ShowCanvas() { SetCanvases(true); }
    static void FadeIn();
    static void FadeOut();
    static void ShowCurtain();
    static void RestoreHiddenElements();
    static void OnTutorialEnd();

    void Created() override;
    void EveryFrame() override;

private:
    // ---- The queue
    static void AskForLostLessons();
    bool IsDue(int step) const;  // it runs, or waits
    void FollowBoss();
    bool BossIsAppearing() const;
    void HoldForGreeting();
    void ExecuteDialogue();
    bool MayBegin(int step) const;
    void BeginStep(int step);
    void DimField();  // until the step that is beginning ends
    void PutOff();
    void ResetDialogueEvents(int step);
    void CancelDialogue(int group);
    void AtEnd(std::function<void()> call);  // of the step that is beginning

    // ---- The lessons in the equipment window
    static void PointAtPieceToUpgrade();
    static void PointAtBow();
    static void ForgetEquipmentLesson();

    // ---- The first run, in its order
    void StartStorySequence();
    void OnStoryEnd();
    void EnterLevel();
    void RevealLevel();
    void AddFirstRunEvents(int step);
    void BringMaster();
    void SpawnNpc();
    void OnSkipFirstTutorial();
    void StartSkillUseTutorial();
    void AlertMonsters();
    void ShowSkillDrag();
    void OnTutorialEnemyDead();
    Tween& Later(double seconds, std::function<void()> call);
    static void SetCanvases(bool on);

    TutorialUIElement* tutorialUIElement{};
    Button* buttonSkipFirstTutorial{};
    Picture* levelBgFade{};
    Node* introBlocker{};
    Text* introText{};
    OptionalList<Node> hideOnTutorial;    // of the HUD: all but the first skill
    OptionalList<Canvas> hideOnDialogue;  // the HUD and the bars
    SCENE(Component, tutorialUIElement, buttonSkipFirstTutorial, levelBgFade, introBlocker, introText, hideOnTutorial,
          hideOnDialogue)

    std::deque<int> dialogueReserved;
    std::vector<DialogueEvent> reservedDialougeEvent;
    double bossSeconds = 0;  // since a boss has entered the field
    double stepSeconds = 0;  // since the running step has begun
    bool holdsForGreeting = false;

    Ref<StoryImage> storyImage;
    Ref<TutorialLevelSet> tutorialLevelSet;
    Ref<Node> npc;
    std::vector<Vec3> hideOnTutorialScales;
    int tempEnemyDeadCount = 0;
};
