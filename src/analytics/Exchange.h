// A web request that a routine waits for: `const WebAnswer answer = co_await Exchange(request);`
#pragma once

#include "engine/io/Web.h"
#include "engine/scene/Routine.h"

namespace Analytics {

inline Reply<WebAnswer> Exchange(const WebRequest& request) {
    const Reply<WebAnswer> reply;
    Web::Send(request, [reply](const WebAnswer& answer) { reply.Give(answer); });
    return reply;
}

}  // namespace Analytics
