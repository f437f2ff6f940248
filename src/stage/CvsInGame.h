// The controls and displays that lie over the battle.
#pragma once

#include "engine/Resources.h"

class Entity;

class CvsInGame : public Component {
public:
    inline static Ref<CvsInGame> ins;
    inline static bool _auto = false;  // automatic play is on
    static void UpdateReinforceButton() { NotBuilt("HUD: the training button"); }
    inline static Ref<Node> tsGoldDropPos;  // where coins fly: the screen that has the gold counter puts it here
    inline static bool IsAllSkillCoolTime = false;  // as of this frame

    static bool IsAllSkillCoolTimeInProgress() { return IsAllSkillCoolTime; }
    static void ResetInput() { NotBuilt("HUD: let go of the skill sticks"); }
    static void RefreshSkill() { NotBuilt("HUD: give the sticks the skills of the weapon in hand"); }
    static void RefreshBossThum(std::string_view /*name*/) { NotBuilt("HUD: show the boss's portrait"); }
    static void RefreshBossHpBar(Entity*) { NotBuilt("HUD: refresh the boss's bar"); }
    static void GoldIconScaleTween() { NotBuilt("HUD: pulse the gold icon"); }
    static void RefreshUnlockSkill() { NotBuilt("HUD: refresh the locks of skills and automatic play"); }
    static void RefreshSeassonPassText() { NotBuilt("HUD: refresh the season pass's text"); }
    static void ShowShopTabRedNoti() { NotBuilt("HUD: red dot of the shop's tab"); }
    static void ClearInput() { NotBuilt("HUD: end aiming and let go of the sticks"); }
    static void CheckPackageShow() { NotBuilt("shop: open the offers that have become due"); }
    static void NoteViewCheck() { NotBuilt("HUD: red dot of unread notes"); }
};
