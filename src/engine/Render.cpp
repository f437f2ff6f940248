#include "engine/Render.h"

void Render::Frame(Painter&, Node&) {}
void Render::BeforeStep(Node&) {}
