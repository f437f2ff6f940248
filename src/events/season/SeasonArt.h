// The pictures, colours and words that each season event names in its tables, so that one layout serves all of them.
#pragma once

#include "engine/canvas/Widgets.h"
#include "events/model/SeasonSpecs.h"

namespace SeasonArt {

const SeasonAutomationSpecData& Row();     // of the running event; an empty one when there is none
Color ColorOf(const std::string& digits);  // white when they are no colour
std::string DatesText();                   // until when it runs, and until when its coins can be traded
void DressTitle(Text& title);
void DressTrail(Particles& trail);
void RefreshBelow(const Node& root);  // another event has begun

}  // namespace SeasonArt

// <image is="SeasonImage" art="event_coin" sizedBy="left_top_event_coin_size"/>
class SeasonImage : public Image {
public:
    void Shown() override;

    SeasonAutomationType art = SeasonAutomationType::event_coin;
    std::string sizedBy;  // the column with its scale in percent
    SCENE(Image, art, sizedBy)
};

// <slider with="SeasonGauge" art="exp_h_bar"/>
class SeasonGauge : public Component {
public:
    void Shown() override;

    SeasonAutomationType art = SeasonAutomationType::exp_h_bar;
    SCENE(Component, art)
};

// <text with="SeasonTint" tint="color_pass_today_text"/>
class SeasonTint : public Component {
public:
    void Shown() override;

private:
    std::string tint;  // the column with its colour
    double alpha = 1;
    SCENE(Component, tint, alpha)
};

// <text is="SeasonEventLocalizer" key="event_name"/>
class SeasonEventLocalizer : public Text {
public:
    void Shown() override;

private:
    std::string key;
    SCENE(Text, key)
};
