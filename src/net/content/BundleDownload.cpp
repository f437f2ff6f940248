/*
 * Keeps the catalogue's files in one folder of the device, each named by the hash of its content,
 * and turns them into sprites and puppets. A file counts as present only when its bytes give the
 * catalogue's hash, so one test serves the size to be asked for, the choice of what to fetch and
 * the check of each answer. Nothing is loaded until all files are there.
 */
#include "net/content/BundleDownload.h"

#include "core/ServiceSettings.h"
#include "engine/base/Codecs.h"
#include "engine/drawing/Sprite.h"
#include "engine/io/Storage.h"
#include "engine/io/Web.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/world/PuppetData.h"

COMPONENT(BundleDownload)

static std::vector<BundleFile> AllFiles() {
    const BundleCatalog& catalog = BundleDownload::Catalog();
    std::vector<BundleFile> files = catalog.Spine;
    files.insert(files.end(), catalog.SeasonEvent.begin(), catalog.SeasonEvent.end());
    return files;
}

static std::string PathOf(const BundleFile& file) { return Files::DataFolder() + "/bundles/" + file.sha256; }

static bool Matches(const BundleFile& file, std::string_view bytes) {
    return Codecs::Hex(Codecs::Sha256(bytes)) == file.sha256;
}

// Reads and hashes the whole file on each call, so a damaged copy counts as missing.
static bool IsOnDevice(const BundleFile& file) {
    const auto bytes = Files::TryRead(PathOf(file));
    return bytes && Matches(file, *bytes);
}

static void LoadAll() {
    for (const BundleFile& file : AllFiles()) {
        if (file.address.ends_with(".xml")) Puppets::Load(PathOf(file));
        else Sprites::Load(Files::Read(PathOf(file)).value(), Sprites::Naming::LowerCase);
    }
}

BundleCatalog& BundleDownload::Catalog() {
    BundleCatalog* catalog = Resources::Loaded<BundleCatalog>("bundles");
    if (!catalog) throw std::runtime_error("assets/resources/bundles.json is missing");
    return *catalog;
}

int64_t BundleDownload::GetDownloadSize() const {
    int64_t size = 0;
    for (const BundleFile& file : AllFiles())
        if (!IsOnDevice(file)) size += file.size;
    return size;
}

// Files fetched before a failure stay on the device, so the next call goes on with the rest.
Routine BundleDownload::DownloadBundle() {
    for (const BundleFile& file : AllFiles())
        if (!IsOnDevice(file) && !co_await Fetch(file)) co_return;
    loaded = Faults::Guard("loading the bundles", LoadAll);
}

Reply<bool> BundleDownload::Fetch(const BundleFile& file) {
    const ServiceSettings& settings = ServiceSettings::Get();
    const Reply<bool> stored;
    WebRequest request;
    request.url = settings.Address(file.address);
    request.timeLimit = settings.contentTimeLimit;
    Web::Send(std::move(request), this, [stored, file](const WebAnswer& answer) {
        // The order matters: bytes reach the disk only after their hash has matched, and a failed
        // write answers false too.
        stored.Give(answer.Ok() && Matches(file, answer.body) && Files::Write(PathOf(file), answer.body));
    });
    return stored;
}
