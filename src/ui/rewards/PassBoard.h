// The two tracks of a pass, side by side along its steps: the template ui/PassBoard.
#pragma once

#include "engine/canvas/Widgets.h"
#include "rules/PassSteps.h"

class CellReward;

// A reward that is claimed by a tap: the template ui/ClaimCell.
class ClaimCell : public Component {
public:
    void Show(const RewardData& reward, PassCellState state);
    Button* button{};

private:
    CellReward* cellReward{};
    Node *claimable{}, *claimed{}, *locked{}, *waiting{};
    SCENE(Component, button, cellReward, claimable, claimed, locked, waiting)
};

// The place of a step on the line between the tracks: the template ui/PassMarker.
class PassMarker : public Component {
public:
    void SetActiveState(bool reached) { lit->SetActive(reached); }
    Text* label{};

private:
    Node* lit{};
    SCENE(Component, label, lit)
};

struct PassColumn : Component {
    ClaimCell *paidCell{}, *freeCell{};
    PassMarker* marker{};
    Slider* onward{};
    SCENE(Component, paidCell, freeCell, marker, onward)
};

class PassBoard : public Component {
public:
    void Show(const std::vector<PassStep>& steps);  // again after every change
    void FocusNextGoal();

    ControlNotice<PassCell> onTap;  // whatever its state

private:
    void Bind(ClaimCell& view, const PassCell& cell);

    ScrollView* scroll{};
    PassColumn* column{};
    Node* paidLock{};
    bool leadsOn = false;  // the line goes on behind the last step, to what stands in the slot
    SCENE(Component, scroll, column, paidLock, leadsOn)

    const Node* nextGoal = nullptr;
};
