// The dialogue box of the tutorial.
#pragma once

#include "ui/stack/PopupHolder.h"

class TutorialUIElement : public PopupHolder {};
