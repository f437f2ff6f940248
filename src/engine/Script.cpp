#include "engine/Script.h"

#include "engine/Window.h"

bool Script::SaveShot(const std::string& file) { return Window::Shot(file); }
