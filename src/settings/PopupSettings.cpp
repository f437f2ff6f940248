/*
 * Runs the settings window: buttons that lead elsewhere, sound and display options, the automatic
 * play of each weapon's skills, and saving by hand. Handlers are attached once at creation.
 * Sliders and toggles write straight into the player's options, and closing the window queues a
 * save of them. UpdateView draws from the stored state, so a change of tab, of name or of
 * automatic play only has to call it again. The community part stands apart and is refreshed on
 * opening.
 */
#include "settings/PopupSettings.h"

#include <array>

#include "analytics/NewAppEvent.h"
#include "core/PlayerName.h"
#include "core/PlayerPrefEx.h"
#include "core/ServiceSettings.h"
#include "core/UserConfiguration.h"
#include "data/AutoPlay.h"
#include "data/BuildVersion.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/io/Storage.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/Succeeded.h"
#include "rules/Online.h"
#include "settings/PopupNickname.h"
#include "settings/SettingsButtons.h"
#include "settings/SupportDeskScript.h"
#include "settings/model/Community.h"
#include "settings/model/Support.h"
#include "shop/model/Coupons.h"
#include "skills/caster/SwapButton.h"
#include "skills/effects/EffectManager.h"
#include "skills/screens/SkillSlot.h"
#include "ui/frame/CommonLoading.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/TopBar.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/SliderToggle.h"
#include "ui/windows/PopupLanguage.h"
#include "ui/windows/SafeMode.h"

COMPONENT(PopupSettings)

namespace {

using Player = PlayerDataManager;

// In the order of the toggles.
constexpr std::array kSwitches{&Option::camShake,         &Option::weatherFX,  &Option::lowPowerMode,
                               &Option::subSkillCoolView, &Option::leftHanded, &Option::showCooldown};
// The limit is for the overlay while a save is under way, the pause for the time until the next
// save may be asked for. They run side by side from the same click.
constexpr double kSaveLimit = 7, kSavePause = 5;  // real seconds

void AlertNotSaved() { GameUIManager::ShowAlert("popup_settings_save_error"); }

void HandleSaved(const ResPacketSetUserData* res) {
    if (!Succeeded(res)) return AlertNotSaved();
    CommonLoading::SetActive(false);
    GameUIManager::ShowAlert("popup_settings_save_succ");  // the request has kept the answer's stamp
}

void OnClickHelp() {
    // The desk may not have been created yet. The click is logged either way.
    if (SupportDeskScript::ins) SupportDeskScript::ins->ShowFAQs();
    LogSettingsButton(ServiceSettings::Get().supportDeskTag);
    NewAppEvent::StateInfo();
}

}  // namespace

void PopupSettings::Created() {
    ins = this;
    // PopupNickname stores the new name before it raises this notice, so the redraw already finds
    // it.
    PopupNickname::OnNicknameChanged.Add(this, [this] { UpdateView(); });
    Localize(txtLangBtn, [] { return ToLocalizedString(Format("lang_{0}", UserConfiguration::CurrentLanguage())); });
    buildNameText->text = Utils::SetBuildName(true);
    uidText->text = Format("UID:{0}", Player::UID);
    // One redraw serves both groups, though only the weapon tab decides which skills and marks are
    // shown.
    for (SelectGroup* tabs : {selectGroup, weaponSelectGroup}) tabs->OnEventChangeIndex += [this] { UpdateView(); };
    WireEntries();
    WireOptions();
}

void PopupSettings::WireEntries() {
    buttonProfile->onClick += [] {
        PopupManager::Open(PopupType::Nickname);
        LogSettingsButton("nickname");
    };
    buttonLanguage->onClick += [this] {
        LogSettingsButton("language");
        popupLanguage->Open();
    };
    buttonSkillPosChange->onClick += [this] {
        Close();
        PopupManager::Open(PopupType::PopupButtonSetting);
    };
    buttonSafeMode->onClick += [this] {
        SafeMode::OnSafeModeTouch(true);
        Close();
    };
    buttonSave->onClick += [this] { OnClickSave(); };
    goDiscordBtn->onClick += [this] { OnClickDiscord(); };
    buttonHelp->onClick += OnClickHelp;
    buttonPortal->onClick += [] { Resources::OpenAddress(Support::PortalAddress()); };
    buttonMail->onClick += [] { Resources::OpenAddress(Support::MailAddress()); };
    buttonDeleteAccount->onClick += [] { PopupManager::Open(PopupType::DeleteAccount); };
    buttonExit->onClick += Loop::Quit;
}

void PopupSettings::WireOptions() {
    // A pointer to the member lets one handler serve both volumes. It is captured by an
    // initializer, since it comes from a structured binding.
    for (const auto& [slider, volume] : {std::pair(bgmVolume, &Option::bgm), std::pair(sfxVolume, &Option::sfx)})
        slider->onChange += [this, volume = volume](double value) {
            Player::GetOption().*volume = float(value);
            ZTSound::RefreshSoundCheck();
            UpdateOptions();
        };
    // Toggle and option are paired by index: the second toggle, i = 1, switches weatherFX. A
    // seventh toggle would make at() throw, as kSwitches has six entries. The handler keeps the
    // option itself, because i is gone by the time of a click.
    for (size_t i = 0; i < toggles.size(); i++)
        toggles[i]->OnSetToggle += [option = kSwitches.at(i)](bool on) {
            Player::GetOption().*option = on;
            // The other switches need no step here beyond the stored value.
            if (option == &Option::weatherFX) EffectManager::RefreshObject();
        };
    // The skill is read from the slot at the time of the click. So the key fits whatever weapon
    // tab is shown then, and the handlers need no rewiring when the tab changes.
    for (SkillSlot* slot : skillSlots)
        slot->OnSlotClicked += [this](SkillSlot& clicked) { FlipAutoPlay(AutoPlay::SkillKey(clicked.BindedData->id)); };
    buttonSwap->onClick += [this] { FlipAutoPlay(AutoPlay::SwapKey(weaponSelectGroup->CurrentSelectedTabIndex)); };
}

void PopupSettings::OnOpened() {
    PopupModel::OnOpened();
    UpdateCommunity();
    // Index 0 is treated as no choice yet, and a tab chosen earlier stays. The weapon group goes
    // first, so that a redraw set off by moving the other one already finds a weapon above 0.
    for (SelectGroup* tabs : {weaponSelectGroup, selectGroup})
        if (tabs->CurrentSelectedTabIndex == 0) tabs->ForceMove(1);
    UpdateView();
}

void PopupSettings::OnClosed() {
    // Without an initialized game no save is queued. The preferences are flushed in both cases.
    if (GameHost::Initialized) Player::AppendSave();
    Preferences().Flush();
    PopupModel::OnClosed();
}

void PopupSettings::UpdateView() {
    goCouponRoot->SetActive(Coupons::IsOffered());
    TopBar::UpdateUserProfile();
    nameText->text = Utils::ShownName(Player::NickName);
    UpdateOptions();
    UpdateAutoPlay();
}

// Called on opening and not from UpdateView. If the gift is paid while the window stays open,
// HideDiscordReward is what takes the gem away.
void PopupSettings::UpdateCommunity() {
    const bool locked = Community::IsLocked();
    discordLock->SetActive(locked);
    dicordGem->SetActive(!locked && !Community::IsGiftPaid());
    txtDiscordgemCnt->text = NumberText(Community::GiftGems(), ",");
    txtDiscordLv->text = Format("LV.{0}", Community::UnlockLevel());
}

void PopupSettings::HideDiscordReward() {
    // The call is static and may come before any settings window was created.
    if (ins) ins->dicordGem->SetActive(false);
}

void PopupSettings::UpdateOptions() {
    const Option& option = Player::GetOption();
    bgmVolume->SetValue(option.bgm);
    sfxVolume->SetValue(option.sfx);
    // The sprites lie in pairs, on before off. Music at 0.4 takes sprite 0 and at 0 sprite 1;
    // effects take 2 or 3 in the same way.
    sliderIconImages.at(0)->sprite = sliderIconSprites.at(option.bgm > 0 ? 0 : 1);
    sliderIconImages.at(1)->sprite = sliderIconSprites.at(option.sfx > 0 ? 2 : 3);
    // Set without notice, so that drawing the stored state does not run the handlers that write
    // it.
    for (size_t i = 0; i < toggles.size(); i++) toggles[i]->SetValueWithoutNotify(option.*kSwitches.at(i));
}

void PopupSettings::UpdateAutoPlay() {
    const int weapon = weaponSelectGroup->CurrentSelectedTabIndex;
    const std::vector<Skill*> skills = Player::GetActiveSkillList(eWeaponClass(weapon));
    for (size_t i = 0; i < skillSlots.size(); i++) {
        // The weapon needs at least as many active skills as there are slots, or at() throws. The
        // next line relies on that check and indexes directly.
        skillSlots[i]->SetSlot(skills.at(i));
        autoSkillOnOff.at(i)->SetActive(AutoPlay::Allows(AutoPlay::SkillKey(skills[i]->id)));
    }
    // The last mark belongs to the swap, so the list must be one longer than the slots: marks 0 to
    // 3 for four skills, mark 4 for the swap.
    autoSkillOnOff.back()->SetActive(AutoPlay::Allows(AutoPlay::SwapKey(weapon)));
    swapButtonElement->SetWeapon(eWeaponClass(weapon));
}

void PopupSettings::FlipAutoPlay(const std::string& key) {
    AutoPlay::Allow(key, !AutoPlay::Allows(key));
    UpdateView();
}

void PopupSettings::OnClickSave() {
    // Once ForgetRecord in the account rules has set stopSave, a click does nothing, so the erased
    // record is not sent again.
    if (GameHost::stopSave || !Utils::NetWorkCheck(true)) return;
    if (saveDelay) return GameUIManager::ShowAlert("popup_settings_save_delay");
    CommonLoading::SetActive(true, kSaveLimit, AlertNotSaved);
    GameUIManager::ShowAlert("popup_settings_save_on");
    NetRequestSetUserData::Request({this, HandleSaved});
    saveDelay = true;
    // The pause counts from the click and not from the answer. A click three seconds after the
    // last save gets the delay alert, even if that save has already succeeded.
    After(kSavePause, [this] { saveDelay = false; }).For(this).Real();
    LogSettingsButton("save_game");
}

void PopupSettings::OnClickDiscord() {
    // Asks the lock as drawn at opening rather than the level anew, so the click agrees with what
    // the player sees. A locked click is not logged.
    if (discordLock->ActiveSelf()) return GameUIManager::ShowUnlockLevelAlert(Community::UnlockLevel());
    if (Community::IsGiftPaid()) Utils::GoDiscord();
    else PopupManager::Open(PopupType::PopupDiscord);
    LogSettingsButton("discord");
}
