// Finds on the screen, as it stands now, what a player could not read or reach: `inspect` in docs/script.md.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// A line for each flaw: "Ask/popupRect/title: ...". With a node's name, only what stands in that node is judged.
std::vector<std::string> InspectScreen(std::string_view part = "");
