// Finds on the screen, as it stands now, what a player could not read or reach: `inspect` in docs/script.md.
#pragma once

#include <string>
#include <vector>

std::vector<std::string> InspectScreen();  // a line for each flaw: "Ask/popupRect/title: ..."
