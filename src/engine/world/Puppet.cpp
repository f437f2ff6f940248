/*
 * Plays clips on a tree of parts and paints the result. EveryFrame moves the playhead and has
 * FinishPass tell events and completions, while Draw mixes the poses of the current and the
 * previous clip, places each part under its parent and paints the parts in drawing order. The
 * definitions in data are shared and only read; looks is this puppet's own copy, index for index
 * with data->parts. SetSkins, SetPartColor and Play first call DressFromTemplate, so they also
 * work before Created.
 */
#include "engine/world/Puppet.h"

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "engine/scene/Template.h"

COMPONENT(Puppet)

static constexpr double kEarly = 1e-6;  // sums of frame times are never exact
static constexpr double kBlendSeconds = 0.07;

void Puppet::Created() { DressFromTemplate(); }

// A hidden puppet may be set up before it was created.
void Puppet::DressFromTemplate() {
    // SetData sets data before it calls SetSkins, which comes back here, so this test also ends
    // the recursion.
    if (data || puppet.empty()) return;
    SetData(puppet);
    SetSkins(skin);
}

void Puppet::Shown() {
    if (!play.empty()) Play(play, loop);
    // Play has just moved the old playhead into before; clearing it keeps a reappearing puppet
    // from blending out of a pose it had before it was hidden.
    before = {};
}

void Puppet::SetData(std::string_view name) {
    // The lookup comes first: if it throws, the old parts, clip and looks are untouched.
    data = &Puppets::Named(name);
    puppet = std::string(name);
    Stop();
    SetSkins({});
}

double Puppet::Height() const { return data ? data->height * data->scale : 0; }

bool Puppet::HasSkin(std::string_view name) const { return data && data->skins.contains(name); }

void Puppet::SetSkins(std::vector<std::string> names) {
    static std::set<std::string> told;
    // Must precede the assignment to skins, since the first dressing puts on the template's skins
    // and would replace the names given here.
    DressFromTemplate();
    skins = std::move(names);
    looks.clear();
    if (!data) return;
    for (const PuppetPart& part : data->parts) looks.push_back(part.look);
    for (const std::string& name : skins) {
        if (HasSkin(name))
            for (const auto& change : data->skins.at(name).changes) change.Apply(looks[size_t(change.part)]);
        else if (const auto [text, added] = told.insert("the puppet " + puppet + " has no skin " + name); added)
            Log::Info(*text);
    }
}

void Puppet::SetPartColor(std::string_view part, Color tint) {
    DressFromTemplate();
    // Without data looks is empty, so data is not read through a null pointer.
    for (size_t i = 0; i < looks.size(); i++)
        if (data->parts[i].name == part) looks[i].color = tint;
}

// By name, since a hidden puppet is asked before it was created.
const PuppetClip* Puppet::FindClip(std::string_view name) const {
    if (puppet.empty()) return nullptr;
    const auto& clips = (data ? *data : Puppets::Named(puppet)).clips;
    const auto found = clips.find(name);
    return found == clips.end() ? nullptr : &found->second;
}

double Puppet::Length(std::string_view name) const { return FindClip(name) ? FindClip(name)->length : 0; }

void Puppet::Play(std::string_view name, bool again) {
    DressFromTemplate();
    before = std::exchange(now, {FindClip(name), 0});
    clip = std::string(name);
    loop = again;
    running = true;
    sinceChange = 0;
    nextEvent = 0;
    // A changed number tells a FinishPass that is still calling listeners that its clip is no
    // longer the current one.
    pass++;
}

void Puppet::SkipToEnd() { now.at = Length(clip); }

void Puppet::Stop() {
    clip.clear();
    now = before = {};
    running = false;
    pass++;
}

void Puppet::EveryFrame() {
    const double seconds = FrameSeconds() * speed;
    if (seconds <= 0) return;
    sinceChange += seconds;
    if (running) now.at += seconds;
    // A long frame may end several passes: with a looping clip of 0.5 s and the playhead at 1.2,
    // two passes complete and 0.2 is left. A clip begun by a listener gets its first time in the
    // next frame.
    for (const int ownPass = pass; running && FinishPass(ownPass);) continue;
}

// Tells what has become due in this pass. True: the pass is over, and nobody who heard of it stepped in.
bool Puppet::FinishPass(int ownPass) {
    const auto goesOn = [&] { return pass == ownPass && Alive() && Active(); };
    const double length = now.clip ? now.clip->length : 0;
    while (now.clip && nextEvent < now.clip->events.size() &&
           now.clip->events[nextEvent].share * length <= now.at + kEarly) {
        // nextEvent is raised before the listeners run, so a Play among them can set it to 0 and
        // have it stay so.
        onEvent(now.clip->events[nextEvent++].name);
        if (!goesOn()) return false;
    }
    if (now.at + kEarly < length) return false;
    running = loop && now.clip;
    now.at = running ? now.at - length : length;
    nextEvent = 0;
    // A copy, because a listener that calls Play or Stop changes clip while others may still be
    // reading the name.
    onComplete(std::string(clip));
    return goesOn();
}

std::vector<PartPose> Puppet::Poses(Playhead head) const {
    std::vector<PartPose> poses(data->parts.size());
    for (size_t i = 0; i < poses.size(); i++) poses[i].alpha = data->parts[i].alpha;
    if (!head.clip) return poses;
    for (const PuppetClip::Track& track : head.clip->tracks)
        if (track.partIndex >= 0) poses[size_t(track.partIndex)].*track.channel = track.At(head.at / head.clip->length);
    return poses;
}

std::vector<PartPose> Puppet::BlendedPoses() const {
    std::vector<PartPose> poses = Poses(now);
    if (!before.clip || sinceChange >= kBlendSeconds) return poses;
    // The share of the old pose: 0.035 s after the change it is 0.5. The old playhead stands still
    // meanwhile.
    const double rest = 1 - sinceChange / kBlendSeconds;
    std::ranges::transform(poses, Poses(before), poses.begin(), [rest](PartPose pose, const PartPose& old) {
        for (const auto channel : {&PartPose::x, &PartPose::y, &PartPose::scale, &PartPose::scaleX, &PartPose::scaleY})
            pose.*channel = std::lerp(pose.*channel, old.*channel, rest);
        // Turns the short way round: from 350 to 10 degrees the remainder is -20, so halfway the
        // part stands at 0.
        pose.turn += std::remainder(old.turn - pose.turn, 360) * rest;
        return pose;
    });
    return poses;
}

Transform Puppet::Stand() const {
    const Vec2 room = node->Size();
    if (room.y <= 0) return Transform::Place({}, 0, data->scale, data->scale);
    const Rect area = Rect::Pivoted(room, node->box->pivot);
    return Transform::Place({area.Center().x, area.y}, 0, room.y / data->height, room.y / data->height);
}

void Puppet::Draw(Painter& painter) {
    if (!data) return;
    const PainterState state(painter);
    const Transform stand = painter.place = state.place * Stand();
    if (!painter.Sees(Rect().Grown(3 * data->height))) return;

    struct Placed {
        Transform place;
        double alpha;
    };
    const std::vector<PartPose> poses = BlendedPoses();
    std::vector<Placed> placed;
    for (size_t i = 0; i < poses.size(); i++) {
        const PuppetPart& part = data->parts[i];
        const PartPose& pose = poses[i];
        // Parents precede their children in the list, so the parent's place is already known.
        const Placed above = part.parent < 0 ? Placed{stand, 1} : placed[size_t(part.parent)];
        const double scale = part.scale * pose.scale;
        const double turn = pose.turn + (part.name == "aim" ? aim : 0);
        placed.push_back({above.place * Transform::Place(part.at + Vec2{pose.x, pose.y}, turn, scale * pose.scaleX,
                                                         scale * pose.scaleY),
                          above.alpha * pose.alpha});
    }

    for (const int index : data->drawingOrder) {
        const auto i = size_t(index);
        const PartLook& part = looks[i];
        const Rect area = Rect::Pivoted(part.size, part.pivot);
        const Color own = color * part.color * Color().WithAlpha(placed[i].alpha);
        // The picture's own turn and flip are applied only here, so child parts do not inherit
        // them.
        painter.place = placed[i].place * Transform::Place({}, part.turn, part.flip ? -1 : 1, 1);
        painter.glow = data->parts[i].glow;
        // Set anew for each part, because a flash leaves the painter at Look::White.
        painter.look = look == Look::Normal ? state.look : look;
        painter.Picture(part.sprite, area, own);
        if (flash.a == 0 || !data->parts[i].flashes) continue;
        painter.look = Look::White;
        painter.Picture(part.sprite, area, flash * Color{.a = own.a});
    }
}
