// The controls and displays that lie over the battle.
#pragma once

#include "engine/Resources.h"

class CvsInGame : public Component {
public:
    inline static Ref<CvsInGame> ins;

    static void RefreshUnlockSkill() { NotBuilt("HUD: refresh the locks of skills and automatic play"); }
    static void RefreshSeassonPassText() { NotBuilt("HUD: refresh the season pass's text"); }
    static void ShowShopTabRedNoti() { NotBuilt("HUD: red dot of the shop's tab"); }
    static void NoteViewCheck() { NotBuilt("HUD: red dot of unread notes"); }
};
