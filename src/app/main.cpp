#include "engine/Resources.h"

int main() { NotBuilt("the program"); }
