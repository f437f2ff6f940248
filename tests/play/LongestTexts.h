// A window shows one rune or one pet at a time. So that a walk over the windows judges the worst case, this gives every
// text of such a kind the words of the widest of them, in the player's language.
#pragma once

void UseLongestTexts();
