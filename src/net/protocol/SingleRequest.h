// At most one request of a kind in flight. Each ends exactly once: by its answer, or with null when its time is up.
//
//     if (!request.Busy()) NetRequestCoupon::Request(request.Begin<ResPacketCoupon>(OnAnswer), code);
#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Tween.h"
#include "net/protocol/NetReqCompleteHandler.h"

class SingleRequest {
public:
    static constexpr double kTimeLimit = 10;  // real seconds

    bool Busy() const { return flight != nullptr; }

    // The handler to send the request with. It ignores an answer that comes too late, or after this object's end.
    template <class Res>
    NetReqCompleteHandler<Res> Begin(std::function<void(const Res*)> ended) {
        flight = std::make_shared<Flight>();
        const auto end = [this, own = std::weak_ptr(flight), ended](const Res* res) {
            if (own.expired()) return;
            flight.reset();
            ended(res);
        };
        After(kTimeLimit, [end] { end(nullptr); }).Real();
        return end;
    }

private:
    struct Flight {};
    std::shared_ptr<Flight> flight;
};
