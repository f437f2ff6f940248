#include "ui/BottomBar.h"

#include "engine/Resources.h"

void BottomBar::UpdateTabs() { NotBuilt("UI frame: refresh the locks of the tabs"); }
void BottomBar::UpdateView() { NotBuilt("UI frame: mark the open tab"); }
void BottomBar::Created() { ins = this; }
