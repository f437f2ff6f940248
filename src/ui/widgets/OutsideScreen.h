// Marks the screen of a stand-in for another program: an advertisement, the store's sheet, the debug console. As on a
// phone, the game stands still behind it and does not get the back key.
#pragma once

#include "engine/base/Notice.h"

class OutsideScreen : public Component {
public:
    static bool IsAnyShown() { return shownCount > 0; }
    ControlNotice<> onBack;

    void Shown() override;
    void Hidden() override;
    void AfterFrame() override;  // late, so that the game has passed the key by before this screen goes

private:
    inline static int shownCount = 0;
};
