/*
 * Finds the asset bundle that came with the installation, loads its sprites, puppets and
 * templates, and resolves asset references against them. A reference holds a guid, the catalog
 * turns that into a path, and the path is handed back only if the loaded bundle defines it. The
 * bundle is looked for in the streaming folder and through asset delivery, in an order set by
 * savetype.txt. The catalog and the outcome of the search are kept after first use, so the
 * streaming folder must be settled before then.
 */
#include "net/content/AssetPack.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <map>
#include <set>

#include "core/NumberText.h"
#include "engine/base/Faults.h"
#include "engine/base/JsonValues.h"
#include "engine/base/Log.h"
#include "engine/drawing/Sprite.h"
#include "engine/io/Storage.h"
#include "engine/scene/Blueprint.h"
#include "engine/world/PuppetData.h"

namespace {

namespace fs = std::filesystem;

constexpr const char* kBundleName = "asset_install";

struct AssetData {
    std::string path, guid;
    FIELDS(path, guid)
};
struct WrapperAssetData {
    std::vector<AssetData> data;
    FIELDS(data)
};

// A file that cannot be read counts as empty, so a missing savetype.txt or catalog is no error
// here.
std::string LoadText(std::string_view file) {
    return Files::TryRead(AssetPackBundleManager::StreamingDir() + "/" + std::string(file)).value_or("");
}

// The error code turns a missing folder into an empty result instead of an exception. The set
// sorts the paths, so files load in the same order whatever order the file system lists them in.
std::set<fs::path> XmlFilesIn(const fs::path& folder) {
    std::set<fs::path> files;
    std::error_code none;
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder, none))
        if (file.path().extension() == ".xml") files.insert(file);
    return files;
}

// A bundle is a folder that is laid out like assets/.
bool OpenBundle(const fs::path& folder) {
    // A template is defined under its path below this folder, without the extension:
    // templates/growth/SkinTab.xml becomes growth/SkinTab. A missing sprites.csv is passed over,
    // but a template that cannot be read throws inside the guard.
    const fs::path templates = folder / "templates";
    return fs::is_directory(folder) && Faults::Guard(folder.string(), [&] {
               if (const auto pictures = Files::Read(folder / "sprites.csv")) Sprites::Load(*pictures);
               for (const fs::path& file : XmlFilesIn(folder / "puppets")) Puppets::Load(file);
               for (const fs::path& file : XmlFilesIn(templates))
                   Blueprints::Define(file.lexically_relative(templates).replace_extension(),
                                      Files::Read(file).value());
           });
}

bool LoadAssetBundlePAD() {
    // The platform supplies this function; where it is not set, there is no asset delivery to ask.
    if (!AssetDelivery::GetAssetLocation) return false;
    std::array<std::string, 2> variants = {"assetpack", "assetpack#tcf_astc"};
    // With ASTC support the ASTC variant is asked for first, otherwise the plain one; the other
    // remains as a fallback. The first folder found decides the result, even if opening it fails.
    if (AssetDelivery::supportsAstc) std::ranges::reverse(variants);
    for (const std::string& variant : variants)
        if (const auto folder = AssetDelivery::GetAssetLocation(kBundleName, variant + "/" + kBundleName))
            return OpenBundle(*folder);
    Faults::Log(Format("not found AssetPack Bundle!! - support Astc : {0}", AssetDelivery::supportsAstc));
    return false;
}

bool LoadAssetBundleStreamingAssets() {
    return OpenBundle(AssetPackBundleManager::StreamingDir() + "/Install/" + kBundleName);
}

bool LoadAssetBundle() {
    const std::string saveType(Trim(LoadText("savetype.txt")));
    Log::Debug("AssetPack type : " + saveType);
    std::array sources = {LoadAssetBundleStreamingAssets, LoadAssetBundlePAD};
    // The type only sets which source goes first. Any value but "pad" starts with the streaming
    // folder, and the second source is tried only when the first fails.
    if (saveType == "pad") std::ranges::reverse(sources);
    if (sources[0]() || sources[1]()) return true;
    Faults::Log(
        Format("not found AssetPack Bundle!! - support Astc : {0}, type : {1}", AssetDelivery::supportsAstc, saveType));
    return false;
}

// Gives an empty map when the catalog is missing or does not parse. If a guid occurs twice, the
// later entry wins.
std::map<std::string, std::string> ReadCatalog() {
    std::map<std::string, std::string> paths;
    if (const auto catalog = TryFromJson<WrapperAssetData>(LoadText("catalog.json")))
        for (const AssetData& asset : catalog->data) paths[asset.guid] = asset.path;
    return paths;
}

std::string GetPath(const std::string& guid) {
    static const auto paths = ReadCatalog();
    const auto found = paths.find(guid);
    // An entry with an empty path is treated like a missing one, so both are logged.
    if (found != paths.end() && !found->second.empty()) return found->second;
    Faults::Log("not found AssetPack Path : " + guid);
    return "";
}

bool Exists(const std::string& path, AssetType type) {
    return type == AssetType::Puppet ? Puppets::Exists(path) : Blueprints::Find(path) != nullptr;
}

}  // namespace

// Returns a reference that can be assigned to, which lets a caller point the loader at another
// folder.
std::string& AssetPackBundleManager::StreamingDir() {
    static std::string folder = Files::Asset("AssetPack");
    return folder;
}

bool AssetPackBundleManager::LoadAssetPackInstallTime() {
    // The static runs the search once and also remembers a failure, so later calls neither load
    // again nor retry.
    static const bool found = LoadAssetBundle();
    return found;
}

// What comes back is the path itself, as the name under which the asset is defined, or an empty
// string. An empty path returns quietly, since GetPath has already logged an unknown guid.
std::string AssetPackBundleManager::LoadAsset(const std::string& path, AssetType type) {
    if (path.empty()) return "";
    if (LoadAssetPackInstallTime() && Exists(path, type)) return path;
    Faults::Log(Format("not found AssetPack {0} ({1})", path, NameOf(type)));
    return "";
}

const std::string& AssetPackReference::LoadAsset(AssetType type) {
    // The first result is kept, even an empty one, so a failed lookup is not repeated or logged
    // again. The type matters only on that first call.
    if (!loaded) loaded = guid.empty() ? "" : AssetPackBundleManager::LoadAsset(GetPath(guid), type);
    return *loaded;
}

// The catalog is searched for the exact guid, so spaces around it in the source text would make
// the lookup fail.
void Parse(std::string_view guid, AssetPackReference& reference) { reference = AssetPackReference(Trim(guid)); }
