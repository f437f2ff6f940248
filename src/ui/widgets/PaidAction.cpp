/*
 * Runs a paying rule at once and puts off its feedback, so that successes in the same frame share
 * it.
 */
#include "ui/widgets/PaidAction.h"

#include "data/ZTSound.h"
#include "engine/base/Clock.h"
#include "ui/widgets/PowerTextUI.h"
#include "ui/widgets/Ticker.h"

bool PaidAction(Component* screen, std::string_view sound, const std::function<bool()>& rule,
                std::function<void()> refresh) {
    static int64_t frameOfGain = -1;  // its first action has noted the power before
    // A further success in this frame keeps the starting power of the first, so the banner shows
    // the whole gain.
    if (frameOfGain != Clock::frame) PowerTextUI::UpdateLatestHeroForce();
    if (!rule()) return false;

    frameOfGain = Clock::frame;
    OncePerFrame(screen, "paid_action", [sound = std::string(sound), refresh = std::move(refresh)] {
        frameOfGain = -1;
        ZTSound::PlaySound(sound);
        if (refresh) refresh();
        PowerTextUI::Show();
    });
    return true;
}
