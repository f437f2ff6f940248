// A notice with its text and its gift: in full in the notice window, and as a cell of the mailbox.
#pragma once

#include <vector>

#include "engine/canvas/Widgets.h"

struct NoteSpecData;

class ContentNote : public Component {
public:
    void Init(const NoteSpecData& note);

protected:
    void Created() override;
    virtual void OnClickBtn();  // claims it, and closes the notice window

    Text *txtTitle{}, *txtDesc{}, *txtUpdateTime{}, *txtReward{};
    Node *goReward{}, *goClaimed{};
    Button *buttonView{}, *buttonClaim{};
    Optional<Node> goNoti;
    SCENE(Component, txtTitle, txtDesc, txtUpdateTime, txtReward, goReward, goClaimed, buttonView, buttonClaim, goNoti)

    const NoteSpecData* specData{};
};

class CellNote : public ContentNote {
    void OnClickBtn() override;  // opens the notice window
};
