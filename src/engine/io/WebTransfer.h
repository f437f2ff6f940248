// One exchange over the network, for Web.cpp. It runs from its construction and is broken off by its destruction.
#pragma once

#include <memory>
#include <optional>

#include "engine/io/Web.h"

class WebTransfer {
public:
    explicit WebTransfer(const WebRequest& request);  // throws when it may not be sent
    ~WebTransfer();

    static void AdvanceAll();  // as far as they get without waiting

    std::optional<WebAnswer> answer;  // once it has ended; the body as it came

private:
    struct Handles;
    void End(int result);
    std::unique_ptr<Handles> handles;
};
