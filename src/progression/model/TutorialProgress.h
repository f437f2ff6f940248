// What rules may know of the tutorial. TutorialManager derives from it and keeps it up to date.
#pragma once

#include <string>

// The dialogues that code starts, asks about or adds something to.
namespace Dialogue {
inline constexpr int kArrival = 1, kRumble = 2, kMaster = 3, kSkillLesson = 4, kFarewell = 5, kTraining = 6,
                     kSkills = 9, kForge = 10, kDungeons = 11, kGradeUp = 14, kBow = 23, kRebirth = 24, kRelics = 25,
                     kPets = 28, kFirstBoss = 29, kEnding = 37, kGimmicks = 52, kCards = 53, kClover = 54,
                     kFirstTitle = 55, kAfterRebirth = 56, kFirstRush = 57, kMastery = 60, kBeaten = 61, kTeam = 62,
                     kDeck = 63, kAuto = 64;

bool IsLearned(int step);  // the player has done by himself what it teaches, or is beyond it
}  // namespace Dialogue

struct TutorialProgress {
    static constexpr int kShopStep = 26;  // teaches the gear draw, and is seen once its free one was taken

    inline static bool isTutorialMode = false;  // the first run's story is being told
    inline static int lastStep = 0;             // of the dialogue that was started last
    inline static std::string LastCurrent;      // the target that it pointed at last
};
