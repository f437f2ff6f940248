// The sign of an advertisement, on its button or as a picture in one. Who plays without advertisements gets what they
// pay for as a gift, and reads so.
#pragma once

#include "engine/scene/Scene.h"

class AdSign : public Component {
public:
    static std::string_view Picture();

private:
    void Created() override;
    void Shown() override { Refresh(); }
    void Refresh();
};
