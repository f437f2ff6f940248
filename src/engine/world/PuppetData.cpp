/*
 * Reads puppets from XML into one map and hands out references to them. The first use of All loads
 * the folder's files through Load, which passes each puppet element to ReadPuppet. That builds the
 * puppet in a local, perhaps from a copy of an earlier one, reads its children in document order,
 * and enters it in the map once Connect has sorted and linked it. Moves and skins look up parts as
 * they are read, so a part must stand before the clips and skins that name it.
 */
#include "engine/world/PuppetData.h"

#include <algorithm>
#include <filesystem>
#include <numeric>
#include <set>
#include <utility>

#include "engine/io/Storage.h"
#include "engine/scene/AssetXml.h"

namespace {

namespace fs = std::filesystem;

// ReadMove tries each of these attribute names on a move element; the member pointer is stored in
// the track, and Puppet::Poses writes through it.
constexpr std::pair<const char*, double PartPose::*> kChannels[] = {
    {"x", &PartPose::x},         {"y", &PartPose::y},           {"turn", &PartPose::turn},
    {"scale", &PartPose::scale}, {"scaleX", &PartPose::scaleX}, {"scaleY", &PartPose::scaleY},
    {"alpha", &PartPose::alpha}};

std::map<std::string, PuppetData, std::less<>>& All() {
    static std::map<std::string, PuppetData, std::less<>> puppets;
    static bool begun = false;  // puppets name earlier ones while the files are being read
    // The flag is set before reading starts, so the calls to All made by Load and ReadPuppet get
    // the half-filled map instead of starting over.
    if (std::exchange(begun, true)) return puppets;
    const fs::directory_iterator folder(Files::Asset("puppets"));
    // A directory is listed in no certain order; the set sorts the paths, so which puppets are
    // known to a later file is the same on every machine.
    for (const fs::path& file : std::set<fs::path>(begin(folder), end(folder)))
        if (file.extension() == ".xml") Puppets::Load(file);
    return puppets;
}

int FindPart(const PuppetData& puppet, std::string_view name) {
    const auto found = std::ranges::find(puppet.parts, name, &PuppetPart::name);
    return found == puppet.parts.end() ? -1 : int(found - puppet.parts.begin());
}

int RequiredPart(const PuppetData& puppet, AssetXml& xml) {
    const int part = FindPart(puppet, xml.Required("part"));
    if (part < 0) throw std::invalid_argument("part: the puppet has no such part");
    return part;
}

void Expect(const AssetXml& xml, std::string_view tag) {
    if (xml.Tag() != tag) throw std::invalid_argument("cannot stand here");
}

PuppetSkin::Change ReadChange(AssetXml& xml, int part) {
    PuppetSkin::Change change{};
    change.part = part;
    xml.With("sprite", [&](std::string_view name) { Parse(name, change.sprite.emplace()); });
    xml.Read("size", change.size).Read("pivot", change.pivot).Read("turn", change.turn);
    xml.Read("flip", change.flip).Read("color", change.color);
    return change;
}

// A name that the puppet has already changes that part, wherever it stands.
void ReadPart(PuppetData& puppet, AssetXml& xml, int parent) {
    Expect(xml, "part");
    const std::string name = xml.Required("name");
    // Only a new part gets a parent. It is appended after that parent, which keeps parent indices
    // below those of their children, as Puppet::Draw needs.
    if (FindPart(puppet, name) < 0) {
        PuppetPart& added = puppet.parts.emplace_back();
        added.name = name;
        added.parent = parent;
    }
    const int index = FindPart(puppet, name);
    PuppetPart& part = puppet.parts[size_t(index)];
    xml.Read("at", part.at).Read("scale", part.scale).Read("alpha", part.alpha).Read("glow", part.glow);
    xml.Read("order", part.order).Read("flashes", part.flashes);
    ReadChange(xml, index).Apply(part.look);
    // Children may enlarge puppet.parts and so invalidate the reference part; hence they come last
    // and are given the index.
    xml.EachChild([&](AssetXml& child) { ReadPart(puppet, child, index); });
}

double ShareOf(std::string_view text, const PuppetClip& clip) {
    double second = 0;
    Parse(text, second);
    if (second < 0 || second > clip.length) throw std::invalid_argument(std::string(text) + " lies outside the clip");
    // In a clip of 0.5 s, second 0.2 becomes share 0.4. ReadClip has checked by now that the
    // length is above 0.
    return second / clip.length;
}

// "0:0 0.2:15 0.3:-20:OutCubic"
std::vector<PuppetClip::Key> ReadKeys(std::string_view text, const PuppetClip& clip) {
    std::vector<PuppetClip::Key> keys;
    for (const std::string_view word : Split(text, ' ')) {
        const auto fields = Split(word, ':');
        if (fields.empty()) continue;
        if (fields.size() < 2 || fields.size() > 3) throw std::invalid_argument("a key is written second:value");
        PuppetClip::Key key{ShareOf(fields[0], clip), 0, Ease::InOutSine};
        Parse(fields[1], key.value);
        if (fields.size() == 3) ParseValue(fields[2], key.ease);
        // Equal times are allowed and make a jump: Track::At takes the later key from that moment
        // on.
        if (!keys.empty() && key.share < keys.back().share) throw std::invalid_argument("the keys are not in order");
        keys.push_back(key);
    }
    return keys;
}

void ReadMove(const PuppetData& puppet, PuppetClip& clip, AssetXml& xml) {
    const std::string& part = puppet.parts[size_t(RequiredPart(puppet, xml))].name;
    for (const auto& channel : kChannels) {
        xml.With(channel.first, [&](std::string_view text) {
            // A channel written here replaces the inherited track whole, and a text without keys
            // just removes it, so no track is ever stored with an empty key list.
            std::erase_if(clip.tracks,
                          [&](const auto& old) { return old.part == part && old.channel == channel.second; });
            if (auto keys = ReadKeys(text, clip); !keys.empty())
                clip.tracks.push_back({part, channel.second, std::move(keys)});
        });
    }
}

// "Attack", or "other_puppet.Attack"; "" is an empty clip.
PuppetClip ClipLike(const PuppetData& puppet, std::string_view name) {
    if (name.empty()) return {};
    const size_t dot = name.find('.');
    const auto& clips = dot == name.npos ? puppet.clips : Puppets::Named(name.substr(0, dot)).clips;
    const auto found = clips.find(dot == name.npos ? name : name.substr(dot + 1));
    if (found == clips.end()) throw std::invalid_argument("there is no clip '" + std::string(name) + "'");
    // Returned as a copy, so the borrower can change it without touching the source.
    return found->second;
}

void ReadClip(PuppetData& puppet, AssetXml& xml) {
    // An inherited clip of this name is reopened and amended; otherwise an empty one is created.
    PuppetClip& clip = puppet.clips[xml.Required("name")];
    // The copy comes before the length, so a length written here overrides the borrowed one and
    // stretches its keys: share 0.4 lies at 0.2 s in a clip of 0.5 s and at 0.4 s in one of 1 s.
    xml.With("like", [&](std::string_view name) { clip = ClipLike(puppet, name); }).Read("length", clip.length);
    if (!(clip.length > 0)) throw std::invalid_argument("length: must be above 0");
    std::vector<PuppetClip::Event> events;
    xml.EachChild([&](AssetXml& child) {
        if (child.Tag() == "move") return ReadMove(puppet, clip, child);
        Expect(child, "event");
        events.push_back({ShareOf(child.Required("at"), clip), child.Required("name")});
    });
    // FinishPass walks the events with a single index and needs them in rising order; those at the
    // same time keep their order in the file.
    std::ranges::stable_sort(events, {}, &PuppetClip::Event::share);
    // Events written here replace all inherited ones; with none written, the inherited ones stay.
    if (!events.empty()) clip.events = std::move(events);
}

void ReadSkin(PuppetData& puppet, AssetXml& xml) {
    auto& changes = puppet.skins[xml.Required("name")].changes;
    // The skin element may itself carry one change, which is applied before those of its children.
    // Changes to an inherited skin are appended and so win over the older ones.
    if (xml.Has("part")) changes.push_back(ReadChange(xml, RequiredPart(puppet, xml)));
    xml.EachChild([&](AssetXml& child) {
        Expect(child, "set");
        changes.push_back(ReadChange(child, RequiredPart(puppet, child)));
    });
}

void Connect(PuppetData& puppet) {
    puppet.drawingOrder.resize(puppet.parts.size());
    std::iota(puppet.drawingOrder.begin(), puppet.drawingOrder.end(), 0);
    std::ranges::stable_sort(puppet.drawingOrder, {}, [&](int part) { return puppet.parts[size_t(part)].order; });
    // Done for every clip after all parts are read, since a borrowed clip still carries the
    // indices of the puppet it came from.
    for (auto& [name, clip] : puppet.clips)
        for (PuppetClip::Track& track : clip.tracks) track.partIndex = FindPart(puppet, track.part);
}

void ReadPuppet(AssetXml& xml) {
    PuppetData puppet;
    xml.With("like", [&](std::string_view name) { puppet = Puppets::Named(name); });
    xml.Read("height", puppet.height).Read("scale", puppet.scale);
    xml.EachChild([&](AssetXml& child) {
        if (child.Tag() == "clip") ReadClip(puppet, child);
        else if (child.Tag() == "skin") ReadSkin(puppet, child);
        else ReadPart(puppet, child, -1);
    });
    Connect(puppet);
    if (!All().emplace(xml.Required("name"), std::move(puppet)).second)
        throw std::invalid_argument("name: another puppet has it");
}

}  // namespace

double PuppetClip::Track::At(double share) const {
    const auto next = std::ranges::upper_bound(keys, share, {}, &Key::share);
    // Before the first key its value holds, and after the last key the last one does. Between them
    // last.share <= share < next->share, so the division below is never by zero.
    if (next == keys.begin()) return next->value;
    const Key& last = next[-1];
    if (next == keys.end()) return last.value;
    return std::lerp(last.value, next->value, Curved(next->ease, (share - last.share) / (next->share - last.share)));
}

void PuppetSkin::Change::Apply(PartLook& look) const {
    // The values are positional and must follow the order in which PartLook declares its fields.
    look = {sprite.value_or(look.sprite), size.value_or(look.size), pivot.value_or(look.pivot),
            turn.value_or(look.turn),     flip.value_or(look.flip), color.value_or(look.color)};
}

const PuppetData& Puppets::Named(std::string_view name) {
    const auto found = All().find(name);
    if (found == All().end()) throw std::invalid_argument("no puppet is named '" + std::string(name) + "'");
    // Puppets keep pointers to this entry and its clips; a std::map does not move its entries when
    // others are added.
    return found->second;
}

bool Puppets::Exists(std::string_view name) { return All().contains(name); }

std::vector<std::string> Puppets::Names() {
    std::vector<std::string> names;
    for (const auto& [name, puppet] : All()) names.push_back(name);
    return names;
}

void Puppets::Load(const std::string& file) {
    static std::set<std::string> loaded;
    // Loads the folder first, so that an extra file can borrow from its puppets; during that
    // loading it returns at once.
    All();
    // Noted before reading, so files that use each other do not recurse forever, and one reached
    // by both "use" and the folder is read once.
    if (!loaded.insert(file).second) return;
    AssetXml::EachInFile(file, [](AssetXml& xml) {
        if (xml.Tag() == "use") return Load(Files::Asset("puppets/" + xml.Required("file")));
        Expect(xml, "puppet");
        ReadPuppet(xml);
    });
}
