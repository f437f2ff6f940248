// Whom a request tells its answer:
//
//     NetRequestGetPost::Request({this, [this](const ResPacketGetPost* res) { … }});
//
// The answer is null when the request failed or was dropped, and lives only as long as the call. The call never comes
// inside `Request`, and not at all when the owner is gone by then. `{}` tells nobody.
#pragma once

#include <concepts>
#include <functional>
#include <utility>

#include "engine/scene/Node.h"

template <class Res>
class NetReqCompleteHandler {
public:
    using Call = std::function<void(Res*)>;

    NetReqCompleteHandler() = default;
    NetReqCompleteHandler(std::nullptr_t) {}
    NetReqCompleteHandler(Component* owner, Call call) : owner(owner), owned(true), call(std::move(call)) {}
    template <std::invocable<Res*> F>
    NetReqCompleteHandler(F call) : call(std::move(call)) {}  // for what lives as long as the program

    void operator()(Res* res) const {
        if (call && (!owned || owner)) call(res);
    }

private:
    Ref<Component> owner;
    bool owned = false;
    Call call;
};
