// Widgets that are ready for use, though no template has one today.
#pragma once

#include "engine/canvas/Widgets.h"

// ---- A recycling list that calls back for each cell that comes into view: <list is="UEListContainer">, or <hlist>,
// around a cell that is a UEListComponent

class UEListComponent : public Component {
public:
    int index = -1;  // of the entry that it shows
    int group = -1;  // for its screen's own use
};

class UEListContainer : public RecyclingList {
public:
    using OnUpdateItem = std::function<void(int index, UEListComponent& cell)>;

    // Begins at the top. `countPerLine` 0: as many as fit.
    void InitListData(int entries, int countPerLine, double bottomMargin, OnUpdateItem onUpdateItem);
    void RefreshAll() { Refresh(); }
    void RefreshAll(int entries);  // stays where it is scrolled to
    void ClearList() { RefreshAll(0); }

    void CenterItem(int line) { ShowItem(line * InLine()); }
    void MoveToTop();

    int Count() const { return dataCount; }
    std::vector<UEListComponent*> GetItems() const;  // those in view

private:
    int dataCount = 0;
};

// ---- A line of the terms, as a cell of an EffectiveScroll

struct CellPrivacyStringData {
    std::string str;
};

class CellPrivacyAgreement : public Component {
public:
    void UpdateView(const CellPrivacyStringData& data) { node->Get<Text>()->text = data.str; }
};

// ---- Motions

// Makes the icon of a button bounce until the player has tapped it once on this device.
class IconBounceOnlyFirst : public Component {
public:
    void Created() override;
    void Shown() override;

    std::string prefsID;  // the preference that remembers the tap
    Node* rect{};
    SCENE(Component, prefsID, rect)

private:
    void OnTap();
};

// Fades its node's group in whenever that is shown.
class PopupFade : public Component {
public:
    void Shown() override;
};

// Drifts from over a thing of the world to a node of its canvas.
class FXCurrency : public Component {
    void FirstFrame() override;

    Node *from{}, *to{};
    SCENE(Component, from, to)
};

// Stays at the world's origin, wherever its parent goes.
class FollowPosition : public Component {
public:
    void EveryFrame() override { node->SetWorldPosition({}); }
};

// ---- Pictures

// Shows a picture at its native size, or as much smaller as it takes to fit into this node.
class PreferSizeRect : public Component {
public:
    void UpdateSize();
    Image* image{};
    SCENE(Component, image)
};

class ButtonDecoration : public Component {
public:
    void SetImageActive(int index, bool value) { buttonImages.at(size_t(index))->enabled = value; }
    std::vector<Image*> buttonImages;
    SCENE(Component, buttonImages)
};

// ---- Marks of a node

class SlotUI : public Component {};
class InfoRectUI : public Component {};
class PowerUI : public Component {};
