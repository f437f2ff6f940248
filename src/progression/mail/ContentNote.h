// A notice with its text and its gift.
#pragma once

#include "engine/scene/Resources.h"

struct NoteSpecData;

class ContentNote : public Component {
public:
    void Init(const NoteSpecData&) { NotBuilt("mailbox: show a notice"); }
};
