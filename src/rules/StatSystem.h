// A source of the hero's stats: it holds what one feature adds, and tells when that has changed.
#pragma once

#include "data/Stat.h"
#include "engine/base/Notice.h"

class StatSystem : public Mortal {
public:
    virtual ~StatSystem() = default;

    virtual Stat Value() const { return value; }
    virtual void UpdateValue();  // a source recomputes `value`, then ends with this check for a change

    Notice<> OnUpdateValue;
    Stat value;
    Stat LastValue;          // at the last check
    bool DirtyFlag = false;  // changed since the hero's cached stat was summed
};
