// The upper corners of the game screen: the profile with level, experience and power, and the currency counters. Its
// class-level operations do nothing while there is no bar.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class Button;
class Text;
class UserProfileUI;

class TopBar : public Component {
public:
    enum Counter { kGold, kGem };

    inline static Ref<TopBar> ins;

    static void RefreshExp();
    static void RefreshForceText();
    static void UpdateUserProfile();
    static void TopBounce(int idx);
    static void OnClickCurruncy(int idx);  // to where the shop sells it
    static void OnClickProfile();

    void Created() override;

    std::vector<Node*> tsCurruncy;  // the counters' icons

private:
    Routine Refresh();
    void FillExpAndStartOver();
    std::string LevelUpId() const;

    UserProfileUI* userProfile{};
    Text* txtHeroForce{};
    Text* txtLevel{};
    Node* tsExp{};
    Button *profileButton{}, *menuButton{};
    std::vector<Button*> currencyButtons;
    SCENE(Component, tsCurruncy, userProfile, txtHeroForce, txtLevel, tsExp, profileButton, menuButton, currencyButtons)
};
