// The card of one of the player's relics.
#pragma once

#include "engine/scene/Scene.h"

class Image;
class Text;
struct RelicData;
struct RelicsSpecData;

class CellRelic : public Component {
public:
    void Init(const RelicsSpecData& relicsSpec, const RelicData& relicData);

private:
    Image *imgBg{}, *imgIcon{};
    Text* txtName{};
    SCENE(Component, imgBg, imgIcon, txtName)
};
