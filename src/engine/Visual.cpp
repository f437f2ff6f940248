#include "engine/Visual.h"

#include "engine/Template.h"

COMPONENT(Picture)
COMPONENT(Label)
COMPONENT(Trail)
COMPONENT(Particles)

void Picture::Draw(Painter&) {}
void Label::Draw(Painter&) {}
void Trail::Clear() { points.clear(); }
void Trail::AfterFrame() {}
void Trail::Draw(Painter&) {}
void Particles::Play() {
    playing = true;
    due = 0;
}
void Particles::Stop() { playing = false; }
void Particles::Shown() {
    if (onShow) Play();
}
void Particles::EveryFrame() {}
void Particles::Draw(Painter&) {}
