// The windows of the biweekly event hold the art of all themes, and these show that of the running one.
#pragma once

#include "engine/scene/Scene.h"

// Its node has a child for each theme: Stone, Firefly, Fossil.
class BiweeklyEventThemeConverter : public Component {
    void Created() override;
    void ActiveByThemeAll();
};

// Gives the text of its node the theme's words for `key_id`.
class BiweeklyThemedText : public Component {
    void Created() override;
    void UpdateText();

    std::string key_id;
    SCENE(Component, key_id)
};
