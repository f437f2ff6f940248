// Shows one notice of the mailbox in full. The caller fills `content`, before or after opening.
#pragma once

#include "ui/stack/PopupModel.h"

class ContentNote;

class PopupNoti : public PopupModel {
public:
    ContentNote* content{};
    SCENE(PopupModel, content)
};
