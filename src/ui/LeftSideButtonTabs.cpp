#include "ui/LeftSideButtonTabs.h"

void LeftSideButtonTabs::Hide() {
    if (ins) ins->bgRect->SetActive(false);
}

void LeftSideButtonTabs::Created() { ins = this; }
