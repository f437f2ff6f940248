/*
 * Carries two id strings for one user, both empty until set.
 */
#pragma once
#include <string>
namespace Quarix::UserId {
struct IUserInformation { std::string UserId, PUserId; };
using UserInformation = IUserInformation;
}
