#include <unistd.h>

#include "app/Application.h"
#include "debug/DebugOptions.h"

int main(int count, char** words) {
    const int status = Application::Run({words + 1, words + count});
    if (DebugOptions::startsAnew) execvp(*words, words);  // returns only when that is impossible
    return status;
}
