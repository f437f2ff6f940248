// For the requests that work on the server's copy of the record.
#pragma once

#include <functional>

class Component;

// Brings the server's copy up to date, then goes on under the overlay. Offline or after a failure it says so instead.
void AfterServerSave(Component* owner, std::function<void()> goOn);
