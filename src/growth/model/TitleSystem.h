// Grants the titles of the master dungeons, and shows one of them beside the player's name.
#pragma once

#include <functional>
#include <memory>
#include <vector>

class TitleData;

// What the reward window shows of a new title.
struct TitleGain {
    std::shared_ptr<TitleData> current, next;  // next is empty at the end of a ladder
};

struct TitleSystem {
    static std::function<void()> Grant(int id);  // answers what tells the player of it
    static bool TryAddTitle(int id);             // tells at once; false: it was held already
    static void CheckPreviousTitle(int id);      // silently adds the missing ones below it on its ladder
    static bool IsAcquiredTitle(int id);

    static bool TryEquipTitle(const TitleData* title);
    static bool TryUnequipTitle(const TitleData* title);    // any acquired title takes off the one shown
    static std::shared_ptr<TitleData> EquippedTitleData();  // empty: none is shown
    static bool IsEquippedTitle(int id);

    static std::vector<std::shared_ptr<TitleData>> GetTitleDatasByWeaponClass(int weaponClass);
};
