#include "ui/windows/PopupReview.h"

#include "analytics/NewAppEvent.h"
#include "core/PlayerPrefEx.h"
#include "engine/scene/Template.h"
#include "rules/Online.h"
#include "ui/frame/FreeMoment.h"
#include "ui/stack/PopupManager.h"

COMPONENT(PopupReview)

static constexpr const char* kAnswered = "POPUP_REVIEW";

bool PopupReview::WasAnswered() { return PlayerPrefEx::getInt(kAnswered) != 0; }

void PopupReview::AskWhenCalm() {
    WhenCalm([] {
        if (!WasAnswered()) PopupManager::Open(PopupType::PopupReview);
    });
}

void PopupReview::Created() {
    accept->onClick += [this] { Answer(true); };
    decline->onClick += [this] { Answer(false); };
}

void PopupReview::Answer(bool accepted) {
    PlayerPrefEx::setInt(kAnswered, 1);
    Close();
    if (accepted) Utils::GoStorePage();
    NewAppEvent::ReviewClosed(accepted ? "true" : "false");
}
