// Cages that are opened at once bring points, and a full gauge of them a pet of grade S or SS.
#pragma once

namespace Pets {

int MileageTarget();
int MileageOfCage(int cageGrade);
bool CanClaimMileage();
bool ClaimMileage();  // grants the pet and shows it

}  // namespace Pets
