/*
 * Stamps a request with the bundle version, platform name and device id.
 */
#include "net/protocol/EnvelopePackets.h"

#include "data/BuildVersion.h"
#include "engine/io/Storage.h"

void ReqPacketBase::SetSender() {
    v = BuildVersion::BUNDLE_VERSION();
    p = "android";
    d = Files::DeviceId();
}
