// The mailbox window: a tab of posts and a tab of notices.
#pragma once

#include "progression/model/PostHandler.h"
#include "ui/stack/PopupModel.h"

class CellNote;
class CellReward;
class SelectGroup;

class CellPost : public Component {
public:
    void Init(const Post& post);

private:
    void Created() override;
    void OnClickClaim();

    Button* buttonClaim{};
    Text* txtDesc{};
    CellReward* cellReward{};
    Node* parcel{};  // stands for a package or a pass
    SCENE(Component, buttonClaim, txtDesc, cellReward, parcel)

    Post postData;
};

class PopupInbox : public PopupModel {
private:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;
    void UpdateView();
    void RefreshNoteCells();

    SelectGroup* selectGroup{};
    CellPost* cellPost{};  // of both, the others are clones
    CellNote* cellNote{};
    Node* goNoMail{};
    SCENE(PopupModel, selectGroup, cellPost, cellNote, goNoMail)
};
