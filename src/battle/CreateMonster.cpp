/*
 * Answers a request for a monster with null, which a caller has to check.
 */
#include "engine/Resources.h"
#include "rules/MonsterFormulas.h"

Entity* Utils::CreateMonster(std::string_view, int64_t, int64_t, Vec3) {
    NotBuilt("battle: take a monster from its pool, give it hit points and attack, place and show it");
    return nullptr;
}
