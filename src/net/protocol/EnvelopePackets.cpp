#include "net/protocol/EnvelopePackets.h"

#include "core/BuildVersion.h"
#include "engine/Storage.h"

void ReqPacketBase::SetSender() {
    v = BuildVersion::BUNDLE_VERSION();
    p = "android";
    d = Files::DeviceId();
}
