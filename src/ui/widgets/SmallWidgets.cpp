/*
 * Writes the device code into a label on request, and plays a named sound on showing, if there is
 * a name.
 */
#include "ui/widgets/SmallWidgets.h"

#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "settings/model/Support.h"

COMPONENT(UIDDisplayer)
COMPONENT(SoundPlay)

void UIDDisplayer::DisplayDeviceID() { txt->text = "\nDevice_ID: " + Support::DeviceCode(); }

void SoundPlay::Shown() {
    if (!soundName.empty()) ZTSound::PlaySound(soundName);
}
