// The shop's window.
#pragma once

#include "engine/Resources.h"
#include "ui/PopupModel.h"

class PopupShop : public PopupModel {
public:
    // Static, so a caller needs no pointer to an open window.
    static void UpdateView() { NotBuilt("shop: redraw its window"); }

private:
    void OnOpened() override;
};
