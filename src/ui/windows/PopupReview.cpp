/*
 * Asks at a calm moment, unless a stored flag says that the window was shown before. Opening sets
 * the flag, whatever the player then does. Either button closes the window and reports the answer;
 * only accepting leads to the store.
 */
#include "ui/windows/PopupReview.h"

#include "analytics/NewAppEvent.h"
#include "core/PlayerPrefEx.h"
#include "engine/scene/Template.h"
#include "rules/Online.h"
#include "ui/frame/FreeMoment.h"
#include "ui/stack/PopupManager.h"

COMPONENT(PopupReview)

static constexpr const char* kShown = "POPUP_REVIEW";

bool PopupReview::WasShown() { return PlayerPrefEx::getInt(kShown) != 0; }

void PopupReview::AskWhenCalm() {
    WhenCalm([] {
        // Checked when the moment comes, since the window may have been shown while this waited.
        if (!WasShown()) PopupManager::Open(PopupType::PopupReview);
    });
}

void PopupReview::Created() {
    accept->onClick += [this] { Answer(true); };
    decline->onClick += [this] { Answer(false); };
}

void PopupReview::OnOpened() {
    PopupModel::OnOpened();
    PlayerPrefEx::setInt(kShown, 1);
}

void PopupReview::Answer(bool accepted) {
    Close();
    if (accepted) Utils::GoStorePage();
    NewAppEvent::ReviewClosed(accepted ? "true" : "false");
}
