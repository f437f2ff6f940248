// The menu that drops from the top bar: quests, the daily reward, mail, the battery saver and settings.
#pragma once

#include "engine/scene/Scene.h"

class Button;
class Image;
class Text;

class LeftSideButtonTabs : public Component {
public:
    inline static Ref<LeftSideButtonTabs> ins;

    static bool IsShown();
    static void Hide();  // nothing happens while there is no menu
    struct Entries {
        bool dailyReward, quest, posts;
    };
    static void ShowEntries(Entries shown);  // the others are always there
    void OnClickShow();
    static void OnClickQuest();
    void UpdateQuestButtonState();  // until quests open, the button shows how many missions are still to do

    void Created() override;

private:
    Node* bgRect{};  // the menu itself
    Button* buttonClose{};
    Button *buttonQuest{}, *buttonDailyReward{}, *buttonPosts{}, *buttonSafeMode{}, *buttonSettings{};
    Image* questImage{};
    Text* questProgressText{};
    Node *questProgress{}, *questRectOnActivated{}, *questRectOnDeactivated{};
    SCENE(Component, bgRect, buttonClose, buttonQuest, buttonDailyReward, buttonPosts, buttonSafeMode, buttonSettings,
          questImage, questProgressText, questProgress, questRectOnActivated, questRectOnDeactivated)
};
