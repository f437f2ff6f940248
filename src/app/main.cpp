#include "app/Application.h"

int main(int count, char** words) { return Application::Run({words + 1, words + count}); }
