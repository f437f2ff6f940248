// A far advanced record, made in a running game that offers the debug menu.
#pragma once

#include <string>

#include "engine/io/Storage.h"

class Onlooker;

inline std::string AdvancedRecord() { return "\n" + Files::ReadAsset("../tests/play/advanced.script"); }

// From the title screen on.
void MakeAdvancedRecord(Onlooker& onlooker);
