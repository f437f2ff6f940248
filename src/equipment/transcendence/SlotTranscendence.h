// One of the five lines of an SSS piece in the transcendence window, with its lock.
#pragma once

#include "engine/canvas/Widgets.h"
#include "equipment/model/Bag.h"

class SlotTranscendence : public Component {
public:
    void Show(const EquipmentItem& item, size_t line);
    void ShowEffect(int grade);  // a new line has been rolled; the rarest sparkle most

    Button* lockButton{};

private:
    void Hidden() override;

    Panel* back{};
    Node *on{}, *standby{}, *off{};
    Image* gradeIcon{};
    Text *statName{}, *statValue{};
    Node* neededStar{};  // the others are its clones
    Node *lockIcon{}, *unlockedIcon{};
    Node *fxChange{}, *fxSS{}, *fxSSS{};
    SCENE(Component, lockButton, back, on, standby, off, gradeIcon, statName, statValue, neededStar, lockIcon,
          unlockedIcon, fxChange, fxSS, fxSSS)
};
