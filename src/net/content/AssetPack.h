// The pack that is installed with the game and holds the monsters' templates and puppets: docs/login.md. Scenes name
// its assets by lasting ids, which a catalogue turns into paths. Failures are logged and answer the empty text.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Enum.h"

ENUM(AssetType, Template, Puppet)

// The store's delivery of packs. A platform's build fills it in before the title scene; the desktop has no store.
struct AssetDelivery {
    using Locate = std::function<std::optional<std::string>(std::string_view assetPackName, const std::string& path)>;
    static inline Locate GetAssetLocation;  // answers a folder
    static inline bool supportsAstc = false;
};

namespace AssetPackBundleManager {
std::string& StreamingDir();                                     // assets/AssetPack
bool LoadAssetPackInstallTime();                                 // tried once in a run; false: there is no pack
std::string LoadAsset(const std::string& path, AssetType type);  // the name by which the engine now knows it
}  // namespace AssetPackBundleManager

class AssetPackReference {
public:
    explicit AssetPackReference(std::string_view guid = "") : guid(guid) {}

    const std::string& LoadAsset(AssetType type);  // the first answer holds, even an empty one

private:
    std::string guid;
    std::optional<std::string> loaded;
};
void Parse(std::string_view guid, AssetPackReference& reference);
