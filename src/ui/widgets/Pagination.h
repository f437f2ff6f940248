// A page number that two buttons step through.
#pragma once

#include <functional>

#include "engine/base/Ref.h"

class Button;

class Pagination : public Mortal {
public:
    Pagination(int min, int max, Button* prev, Button* next, std::function<void()> onUpdate);  // a button may be null

    void OnEventNext() { Turn(+1); }
    void OnEventPrev() { Turn(-1); }
    void SetPage(int page);  // the nearest there is; tells nobody
    bool IsFirst() const { return Current == Min; }
    bool IsLast() const { return Current == Max; }

    std::function<void()> OnUpdatePage;
    int Min, Current, Max;

private:
    void Turn(int pages);
};
