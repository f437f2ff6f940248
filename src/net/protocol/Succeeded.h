// Whether a request was answered with success and with its data.
#pragma once

template <class Res>
bool Succeeded(const Res* res) {
    return res && res->code == Res::kSuccess && res->data;
}
