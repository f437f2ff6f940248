#include "ui/widgets/SmallWidgets.h"

#include <algorithm>

#include "data/ZTSound.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Template.h"
#include "settings/model/Support.h"

COMPONENT(PreferSizeRect)
COMPONENT(ButtonDecoration)
COMPONENT(UIDDisplayer)
COMPONENT(FollowPosition)
COMPONENT(SoundPlay)
COMPONENT(SlotUI)
COMPONENT(InfoRectUI)
COMPONENT(PowerUI)

void PreferSizeRect::UpdateSize() {
    if (!image->sprite) return;
    LayoutNow(*node);
    const Vec2 room = node->Size(), native = image->sprite.Size();
    image->node->SetSize(native * std::min({1.0, room.x / native.x, room.y / native.y}));
}

void UIDDisplayer::DisplayDeviceID() { txt->text = "\nDevice_ID: " + Support::DeviceCode(); }

void SoundPlay::Shown() {
    if (!soundName.empty()) ZTSound::PlaySound(soundName);
}
