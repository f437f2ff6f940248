// The script that makes a far advanced record in a running game that offers the debug menu.
#pragma once

#include <string>

#include "engine/io/Storage.h"

inline std::string AdvancedRecord() { return "\n" + Files::ReadAsset("../tests/play/advanced.script"); }
