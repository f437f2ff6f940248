// Directs the story of the first run, and the dialogues that introduce each feature.
#pragma once

#include "engine/scene/Resources.h"
#include "equipment/model/EquipmentSpecs.h"
#include "progression/model/TutorialProgress.h"

// The steps that the stages start or ask about.
namespace Dialogue {
inline constexpr int kArrival = 1, kRebirth = 24, kFirstBoss = 29, kGimmicks = 52, kClover = 54, kFirstTitle = 55,
                     kAfterRebirth = 56, kFirstRush = 57;
}

class TutorialManager : public TutorialProgress {
public:
    // Until there is a tutorial, the boot marks it as finished in every record. Building it removes this switch.
    static constexpr bool kStartAsIfFinished = true;

    static void Initialize();  // once the game is: begins the story, or else ordinary play

    // ---- Dialogues
    inline static bool canStartDialogue = true;  // none is running
    static bool IsDialogueReserved() { return false; }
    static void MakeRoomForDialogue();  // closes all windows
    static void StartDialogue(int /*step*/) { NotBuilt("tutorial: play a dialogue"); }
    static void HideDialogueCanvas() { NotBuilt("tutorial: hide its dialogue"); }
    static void ShowDialogueCanvas() { NotBuilt("tutorial: show its dialogue again"); }

    // ---- The equipment that a lesson points at. While there is a type, the equipment window shows only that class.
    inline static eEquipType equipmentTutorialType = eEquipType::None;
    inline static eWeaponClass equipmentTutorialClass = eWeaponClass::None;

    // ---- The screen around the tutorial's stage
    inline static bool skipFirstTutorial = false;
    static void HideCanvas() { NotBuilt("tutorial: hide its canvas"); }
    static void ShowCanvas() { NotBuilt("tutorial: show its canvas"); }
    static void FadeIn() { NotBuilt("tutorial: fade in"); }
    static void FadeOut() { NotBuilt("tutorial: fade out"); }
    static void ShowCurtain() { NotBuilt("tutorial: show the curtain"); }
    static void RestoreHiddenElements() { NotBuilt("tutorial: bring the HUD back"); }
    static void OnTutorialEnd() { NotBuilt("tutorial: end it"); }
};
