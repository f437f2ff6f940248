// A monster card as it looks everywhere. The templates cards/Cell and, taking taps, cards/TapCell; 3 wide to 4 high.
#pragma once

#include "cards/model/CardDeck.h"
#include "engine/canvas/Widgets.h"

class MonsterCardCell : public Component {
public:
    void SetData(Cards::CardPtr card);        // none: the cell hides itself
    void SetSample(const MonsterCard& card);  // shows a copy
    void MarkEquipped(bool on) { equipped->SetActive(on); }

    Cards::CardPtr Data;
    ControlNotice<Cards::CardPtr> onClickCell;
    Image* potrait{};

private:
    void TemplateFilled() override;

    Image *background{}, *gradeIcon{}, *underBackground{}, *outline{};
    std::vector<Image*> stars, synergyIcons;
    Node *equipped{}, *leaderMark{};
    SCENE(Component, background, potrait, gradeIcon, underBackground, outline, stars, synergyIcons, equipped,
          leaderMark)
};

void LightStars(const std::vector<Image*>& stars, int lit);
