// Asks before the bundles are downloaded, in the language of the device.
#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class Button;
class Text;

class PopupAddressableUpdate : public Component {
public:
    Reply<bool> Ask(int64_t size);
    static std::string FormatBytes(int64_t bytes);  // "1.5 KB"

    void Created() override;

private:
    void Answer(bool download);

    Reply<bool> answer;
    Text* sizeText{};
    Button *cancelButton{}, *okButton{};
    SCENE(Component, sizeText, cancelButton, okButton)
};
