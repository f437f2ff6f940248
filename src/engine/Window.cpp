#include "engine/Window.h"

#include "engine/Camera.h"

bool Window::Open(const std::string&) { return false; }
bool Window::IsOpen() { return false; }
void Window::Close() {}
void Window::Feed() {}
void Window::Present() {}
double Window::LastFrame() { return 1 / 60.0; }
void Window::SetFrameRate(int) {}
bool Window::Shot(const std::string&) { return false; }

void Screen::KeepAwake(bool) {}
