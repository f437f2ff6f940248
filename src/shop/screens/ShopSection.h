// A part of the shop's window that follows the record. The window finds all that its template holds, and updates them
// when it opens, at each change of the tab and after each purchase.
#pragma once

#include "engine/scene/Scene.h"

class ShopSection : public Component {
public:
    virtual void UpdateView() = 0;
    virtual void LevelPackRefresh(bool /*tween*/) {}  // for those that follow the hero's level
};
