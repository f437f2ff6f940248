// The window of the settings: the account and support, sound and display, and the automatic play.
#pragma once

#include <vector>

#include "ui/stack/PopupModel.h"

class PopupLanguage;
class SelectGroup;
class SkillSlot;
class SliderToggle;
class SwapButtonElement;

// Holds hardly any state of its own: options, name and automatic play live in the player's data
// and are read again for each redraw.
class PopupSettings : public PopupModel {
public:
    static void HideDiscordReward();
    void UpdateView();

    void Created() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    // Set in Created, for the sake of the static HideDiscordReward.
    inline static Ref<PopupSettings> ins;

    void WireEntries();
    void WireOptions();
    void UpdateCommunity();
    void UpdateOptions();
    void UpdateAutoPlay();
    void FlipAutoPlay(const std::string& key);
    void OnClickSave();
    void OnClickDiscord();

    // True from a click on save until the pause has run out, whatever the answer was.
    bool saveDelay = false;

    // The index of weaponSelectGroup is cast straight to eWeaponClass, so its tabs must stand in
    // the order of that enum.
    SelectGroup *selectGroup{}, *weaponSelectGroup{};
    Text *nameText{}, *txtLangBtn{}, *buildNameText{}, *uidText{};
    Button *buttonProfile{}, *buttonSave{}, *buttonLanguage{}, *buttonSkillPosChange{}, *buttonSafeMode{};
    Button *buttonHelp{}, *buttonPortal{}, *buttonMail{}, *buttonDeleteAccount{}, *buttonExit{};
    Node* goCouponRoot{};
    PopupLanguage* popupLanguage{};

    Button* goDiscordBtn{};
    // The gem is hidden while the lock shows. The lock's state is also read back by OnClickDiscord
    // to decide whether the click may pass.
    Node *dicordGem{}, *discordLock{};
    Text *txtDiscordgemCnt{}, *txtDiscordLv{};

    Slider *bgmVolume{}, *sfxVolume{};
    std::vector<Image*> sliderIconImages;   // music, effects
    std::vector<Sprite> sliderIconSprites;  // music on and off, effects on and off
    // The order in the scene decides which option each one switches, and must follow kSwitches.
    std::vector<SliderToggle*> toggles;

    // Slot i shows the i-th active skill of the chosen weapon and shares its index with
    // autoSkillOnOff.
    std::vector<SkillSlot*> skillSlots;
    std::vector<Node*> autoSkillOnOff;  // of the four skills, then of the swap
    Button* buttonSwap{};
    SwapButtonElement* swapButtonElement{};
    SCENE(PopupModel, selectGroup, weaponSelectGroup, nameText, txtLangBtn, buildNameText, uidText, buttonProfile,
          buttonSave, buttonLanguage, buttonSkillPosChange, buttonSafeMode, buttonHelp, buttonPortal, buttonMail,
          buttonDeleteAccount, buttonExit, goCouponRoot, popupLanguage, goDiscordBtn, dicordGem, discordLock,
          txtDiscordgemCnt, txtDiscordLv, bgmVolume, sfxVolume, sliderIconImages, sliderIconSprites, toggles,
          skillSlots, autoSkillOnOff, buttonSwap, swapButtonElement)
};
