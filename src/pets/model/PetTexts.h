// What the screens say about pets and cages.
#pragma once

#include <string>

class Pet;
struct CageSpecData;

namespace Pets {

std::string GradeLetters(int grade);  // "C" to "SSS"
std::string RegionName(int region);   // 0: all lands
std::string ElementName(int element);
std::string ElementLine(const Pet& pet);  // its name and what it does; empty without an element
std::string RandomElementLine();          // of a pet that is about to get one

std::string GradeRange(const CageSpecData& cage);    // "B~SS"
std::string TotalTime(const CageSpecData& cage);     // of its purification: "59S", "30M", "2H"
std::string PetCountText(const CageSpecData& cage);  // "3", or with the hero's bonus "3+1"

}  // namespace Pets
