// The shop's window.
#pragma once

#include "engine/scene/Resources.h"
#include "ui/stack/PopupModel.h"

class PopupShop : public PopupModel {
public:
    static void UpdateView() { NotBuilt("shop: redraw its window"); }
    static void LevelPackRefresh() { NotBuilt("shop: redraw the level packs"); }
    static void ShowTabFromTop(int /*tab*/) { NotBuilt("shop: select a tab and scroll to its top"); }

private:
    void Created() override;
    void OnOpened() override;
};
