// Art that is not installed with the game but comes from the content host: docs/login.md. Once loaded, its pictures and
// puppets are found by name like all others.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/SceneSingleton.h"
#include "engine/base/Fields.h"
#include "engine/scene/Routine.h"

// A table of sprites (.csv) or a file of puppets (.xml).
struct BundleFile {
    std::string address;
    int64_t size = 0;
    std::string sha256;  // in lower-case hex: nothing else is kept or loaded
    FIELDS(address, size, sha256)
};

struct BundleCatalog {
    std::vector<BundleFile> Spine, SeasonEvent;  // the heroes; the festivals
    FIELDS(Spine, SeasonEvent)
};

class BundleDownload : public SceneSingleton<BundleDownload> {
public:
    static BundleCatalog& Catalog();  // assets/resources/bundles.json

    int64_t GetDownloadSize() const;  // bytes that are not on the device yet
    Routine DownloadBundle();         // fetches those, then loads all; gives up at the first failure
    bool IsAllSetting() const { return loaded; }

private:
    Reply<bool> Fetch(const BundleFile& file);

    bool loaded = false;
};
