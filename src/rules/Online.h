// What leads out of the game.
#pragma once

#include "engine/base/Notice.h"

namespace Utils {

inline Notice<> OnFoundOffline;  // by a check that wants the player told

bool NetWorkCheck(bool showPopup);  // true: online; else, if wanted, the player is told
void GoDiscord();                   // opens the community of the player's language
void GoStorePage();
void GoTermsPage();

}  // namespace Utils
