/*
 * Shows the terms in the current language, with a confirm button that looks available only while
 * the box is ticked. Each opening starts without the tick. Confirming with it records the consent
 * in the player's profile and closes the window; without it, the box pulses and nothing is
 * recorded.
 */
#include "ui/windows/PopupPrivacyAgreement.h"

#include "core/UserConfiguration.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "rules/Online.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/TextScroller.h"

COMPONENT(PopupPrivacyAgreement)

static std::string TermsIn(int language) {
    // Every language but Japanese and Korean gets the English terms, Traditional Chinese included.
    const char* name = language == Languages::kJapanese ? "terms_jp"
                       : language == Languages::kKorean ? "terms_kr"
                                                        : "terms_en";
    return Resources::Text(name).value();
}

void PopupPrivacyAgreement::Created() {
    agreement->onChange += [this](bool) { ShowWhetherToBegin(); };
    webLink->onClick += Utils::GoTermsPage;
    confirm->onClick += [this] { Agree(); };
}

void PopupPrivacyAgreement::OnOpened() {
    node->SetParent(&Scenes::Root(), false);  // there its canvas lies above all others; closing takes it back
    PopupModel::OnOpened();
    agreement->on = false;
    ShowWhetherToBegin();
    terms->InitScroller(TermsIn(UserConfiguration::CurrentLanguage()));
}

void PopupPrivacyAgreement::ShowWhetherToBegin() { confirm->style = agreement->on ? "primary" : "unaffordable"; }

void PopupPrivacyAgreement::Agree() {
    // The button's style does not block the click, so the box is checked here again.
    if (!agreement->on) return Pulse(agreement->node, 1.1, 0.1, 0.3);  // it comes first
    PlayerDataManager::GetPlayerData().profile.SetPrivacyAgreement();
    Close();
}
