// The overlay that lists the hero's final stat, a row for each key.
#pragma once

#include <vector>

#include "engine/scene/Scene.h"

class Text;

class DebugStatUIElement : public Component {
public:
    void Setting(size_t key, float value);  // `key`: a position in DebugStats

private:
    Text *_nameText{}, *_valueText{};
    SCENE(Component, _nameText, _valueText)
};

class DebugStatUI : public Component {
public:
    inline static Ref<DebugStatUI> Instance;  // empty unless the debug menu is offered

    void SetActive(bool on);
    void SettingAll();  // nothing while it is hidden

    void Created() override;

private:
    DebugStatUIElement* _rowTemplate{};
    Node* _bodyObj{};
    SCENE(Component, _rowTemplate, _bodyObj)
};
