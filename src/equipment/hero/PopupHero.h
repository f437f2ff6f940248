// The hero's window: equipment, skills, mastery, relics and costumes. Each tab is a template of its own feature, and is
// active only while it is the chosen tab of the open window.
#pragma once

#include "ui/stack/PopupModel.h"

class HeroStatus;
class MasterySettings;
class Navigation;
class PopupRelic;
class PopupSkin;
class SelectGroup;
class SkillSettings;
struct SkinSpecData;

class PopupHero : public PopupModel {
public:
    enum class Tab { Equipment = 1, Skill, Mastery, Relic, Skin };

    static bool IsLocked(Tab tab);
    void SetPage(Tab tab);  // as if that tab was tapped: a locked one refuses
    void UpdateView();
    void OnClickChangePreset(int presetId);

    Navigation* GetSkillSlot(int skillId);
    void CostumeTabMove(const SkinSpecData& costume);

    SkillSettings* skillSettings{};
    MasterySettings* masterySettings{};
    PopupRelic* relicSettings{};
    PopupSkin* skinSettings{};

private:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;

    Tab SelectedTab() const;
    void ShowPanel(int index);
    void OnSelectGroupChanged();
    static void OnSelectLocked(Tab tab);

    SelectGroup *selectGroup{}, *presetGroup{};
    HeroStatus* heroStatus{};
    SCENE(PopupModel, selectGroup, presetGroup, heroStatus, skillSettings, masterySettings, relicSettings, skinSettings)

    bool dispatchFirstEquipEvent = false;  // the slots have changed since the window last closed
};
