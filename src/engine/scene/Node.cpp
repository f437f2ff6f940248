#include "engine/scene/Node.h"

#include <algorithm>
#include <bit>
#include <stdexcept>
#include <utility>

#include "engine/base/Faults.h"
#include "engine/scene/Routine.h"

static std::vector<std::unique_ptr<Node>> destroyed;
static std::vector<std::unique_ptr<Component>> destroyedComponents;

static int lastId = 0;

static Vec2 Times(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }

Node::Node(std::string name, Node* parent) : name(std::move(name)), id(++lastId), parent(parent) {}

Node::~Node() {  // a root ends with whoever made it
    SetActive(false);
    if (Alive()) End();
}

// ---- The frame hooks

// The active components that override a hook, in the order in which they were shown. A frame costs nothing for others.
struct HookLists {
    static constexpr unsigned kCount = 4;
    static constexpr void (Component::*kCalls[])() = {&Component::FirstFrame, &Component::EveryFrame,
                                                      &Component::AfterFrame, &Component::PhysicsStep};
    static constexpr std::string_view kNames[] = {"FirstFrame", "EveryFrame", "AfterFrame", "PhysicsStep"};

    std::vector<Component*> lists[kCount];  // null: no longer active
    bool holes[kCount] = {};

    void Add(Component& component) {
        for (unsigned hook = 0; hook < kCount; hook++) {
            if (!(component.hooks & 1u << hook)) continue;
            component.places[hook] = int(lists[hook].size());
            lists[hook].push_back(&component);
        }
    }

    void Remove(Component& component) {
        for (unsigned hook = 0; hook < kCount; hook++)
            if (component.hooks & 1u << hook) Leave(component, hook);
    }

    void Leave(Component& component, unsigned hook) {
        lists[hook][size_t(component.places[hook])] = nullptr;
        holes[hook] = true;
    }

    void Call(Component& component, unsigned hook) {
        Faults::Guard(component.node->name, kNames[hook], [&] { (component.*kCalls[hook])(); });
    }

    // Reaches those that appear meanwhile, so that nothing comes before it.
    void RunFirst() {
        for (size_t i = 0; i < lists[0].size(); i++) {
            Component* component = lists[0][i];
            if (!component || !component->enabled) continue;
            Leave(*component, 0);
            component->hooks &= ~unsigned(kFirstFrame);
            Call(*component, 0);
        }
        CloseHoles(0);
    }

    void Run(unsigned hook) {
        for (size_t i = 0, count = lists[hook].size(); i < count; i++) {
            Component* component = lists[hook][i];
            if (component && component->enabled && !(component->hooks & kFirstFrame)) Call(*component, hook);
        }
        CloseHoles(hook);
    }

    void CloseHoles(unsigned hook) {
        if (!std::exchange(holes[hook], false)) return;
        std::vector<Component*>& list = lists[hook];
        std::erase(list, nullptr);
        for (size_t i = 0; i < list.size(); i++) list[i]->places[hook] = int(i);
    }
};
static HookLists& Hooks() {
    static HookLists& lists = *new HookLists;  // outlives every component
    return lists;
}

void RunHooks(Hook hook) {
    if (hook == kFirstFrame) Hooks().RunFirst();
    else Hooks().Run(unsigned(std::countr_zero(unsigned(hook))));
}

// ---- Components

Component::Component() = default;
Component::~Component() = default;

void Component::Create() {
    if (std::exchange(created, true)) return;
    Faults::Guard(node->name, "Created", [this] { Created(); });
}

void Component::Show() {
    Create();
    if (!node->Active() || !Alive() || std::exchange(shown, true)) return;
    Hooks().Add(*this);
    Faults::Guard(node->name, "Shown", [this] { Shown(); });
}

void Component::Hide() {
    if (std::exchange(shown, false)) {
        Hooks().Remove(*this);
        Faults::Guard(node->name, "Hidden", [this] { Hidden(); });
    }
    if (!shown) StopRoutines();  // also those that Created started before it hid its node
}

void Component::End() {
    Hide();  // still to come when a neighbour's Hidden destroys the node
    if (!Alive()) return;
    EndLife();
    if (created) Faults::Guard(node->name, "Destroyed", [this] { Destroyed(); });
    StopRoutines();
}

void Component::Destroy() {
    Hide();
    if (!Alive()) return;
    End();
    const auto self = std::ranges::find(node->components, this, [](const auto& other) { return other.get(); });
    destroyedComponents.push_back(std::move(*self));
    node->components.erase(self);
}

void Component::StopRoutines() {
    while (!routines.empty()) routines.back()->Stop();
}

// ---- Life

Node* Node::AddChild(std::string childName) {
    Node* child = children.emplace_back(std::make_unique<Node>(std::move(childName), this)).get();
    if (box) child->box = std::make_unique<Box>();
    return child;
}

void Node::Adopt(std::unique_ptr<Component> component, unsigned hooks) {
    component->node = this;
    component->hooks = hooks;
    Component& added = *components.emplace_back(std::move(component));
    if (Active()) added.Show();
}

void Node::SetActive(bool on) {
    if (!Alive()) return;
    active = on;
    const bool now = on && (!parent || parent->shown);
    if (now && !shown) Activate();
    if (!now && shown) Deactivate();
}

// A hook may add, move and destroy its neighbours: the round then begins again, so `visit` must bear a second call.
template <class T, class Visit>
static void VisitAll(std::vector<std::unique_ptr<T>>& list, Visit visit) {
    for (size_t i = 0; i < list.size();) {
        T* visited = list[i].get();
        visit(*visited);
        i = i < list.size() && list[i].get() == visited ? i + 1 : 0;
    }
}

// A hook may also hide or destroy this node again.
void Node::Activate() {
    shown = true;
    VisitAll(components, [this](Component& component) {
        if (shown) component.Show();
    });
    VisitAll(children, [this](Node& child) {
        if (shown && child.active && !child.shown) child.Activate();
    });
}

void Node::Deactivate() {
    shown = false;
    VisitAll(components, [this](Component& component) {
        if (!shown) component.Hide();
    });
    VisitAll(children, [this](Node& child) {
        if (!shown && child.shown) child.Deactivate();
    });
}

void Node::Create() {
    VisitAll(components, [](Component& component) { component.Create(); });
    VisitAll(children, [](Node& child) { child.Create(); });
}

void Node::Destroy() {
    SetActive(false);
    if (!Alive()) return;
    End();
    if (parent) destroyed.push_back(LeaveParent());
}

void Node::End() {
    EndLife();
    VisitAll(children, [](Node& child) {
        if (child.Alive()) child.End();
    });
    VisitAll(components, [](Component& component) { component.End(); });
}

void Node::FreeDestroyed() {
    while (!destroyed.empty() || !destroyedComponents.empty()) {
        std::exchange(destroyedComponents, {}).clear();
        std::exchange(destroyed, {}).clear();
    }
}

// ---- The tree

Node* Node::Root() { return parent ? parent->Root() : this; }

Node* Node::Find(std::string_view wanted) const {
    for (const auto& child : children) {
        if (child->name == wanted) return child.get();
        if (Node* found = child->Find(wanted)) return found;
    }
    return nullptr;
}

std::unique_ptr<Node> Node::LeaveParent() {
    const auto self = parent->children.begin() + Index();
    std::unique_ptr<Node> node = std::move(*self);
    parent->children.erase(self);
    return node;
}

void Node::SetParent(Node* to, bool keepWorldPlace) {
    if (to == parent || !Alive()) return;
    if (!parent || !to) throw std::logic_error(name + ": a root has no parent");
    for (const Node* above = to; above; above = above->parent)
        if (above == this) throw std::logic_error(name + ": cannot stand below itself");

    const Vec3 place = WorldPosition();
    const double worldTurn = WorldTurn();
    const Vec2 before = parent->WorldScale(), after = to->WorldScale();
    to->children.push_back(LeaveParent());
    parent = to;
    if (keepWorldPlace) {
        if (after.x != 0) scale.x *= before.x / after.x;
        if (after.y != 0) scale.y *= before.y / after.y;
        turn = (to->Flipped() ? -1 : 1) * (worldTurn - to->WorldTurn());
        SetWorldPosition(place);
    }
    SetActive(active);
}

int Node::Index() const {
    if (!parent) return 0;
    const auto& siblings = parent->children;
    return int(std::ranges::find(siblings, this, [](const auto& child) { return child.get(); }) - siblings.begin());
}

void Node::SetIndex(int index) {
    if (!parent) return;
    auto& siblings = parent->children;
    const auto from = siblings.begin() + Index();
    const auto to = siblings.begin() + std::clamp(index, 0, int(siblings.size()) - 1);
    if (from < to) std::rotate(from, from + 1, to + 1);
    else std::rotate(to, from, from + 1);
}

void Node::SetLast() {
    if (parent) SetIndex(int(parent->children.size()) - 1);
}

// ---- The place

// What `position` counts from, in the parent's coordinates.
Vec2 Node::AnchorPoint() const {
    if (!box || !parent || !parent->box) return {};
    const Vec2 share = box->anchorMin + Times(box->anchorMax - box->anchorMin, box->pivot);
    return Times(parent->Size(), share - parent->box->pivot);
}

static Transform Within(const Node& node, Vec2 anchor, Vec2 position) {
    return Transform::Place(anchor + position, node.turn, node.mirrored ? -node.scale.x : node.scale.x, node.scale.y);
}

Transform Node::Local() const { return Within(*this, AnchorPoint(), position); }
Transform Node::World() const { return parent ? parent->World() * Local() : Local(); }

Transform Node::DrawnInParent() const { return Within(*this, AnchorPoint(), Vec2(position) + lag); }
Transform Node::Drawn() const { return parent ? parent->Drawn() * DrawnInParent() : DrawnInParent(); }

// The battle asks for this more than for anything else, so it carries one point up the tree and multiplies no
// transforms.
Vec3 Node::WorldPosition() const {
    Vec2 point = AnchorPoint() + Vec2(position);
    double z = position.z;
    for (const Node* above = parent; above; above = above->parent) {
        const bool onlyMoves = above->turn == 0 && !above->mirrored && above->scale.x == 1 && above->scale.y == 1;
        point = onlyMoves ? point + (above->AnchorPoint() + Vec2(above->position)) : above->Local()(point);
        z += above->position.z;
    }
    return {point, z};
}

void Node::SetWorldPosition(Vec3 place) {
    if (!parent) {
        position = place;
        return;
    }
    const Vec2 within = parent->World().Inverse()(place) - AnchorPoint();
    position = {within, place.z - parent->WorldPosition().z};
}

// Whether a turn of its children looks the other way around.
bool Node::Flipped() const {
    const bool own = mirrored != (scale.x * scale.y < 0);
    return parent ? own != parent->Flipped() : own;
}

double Node::WorldTurn() const {
    if (!parent) return turn;
    return parent->WorldTurn() + (parent->Flipped() ? -turn : turn);
}

Vec2 Node::WorldScale() const {
    const Vec2 own{mirrored ? -scale.x : scale.x, scale.y};
    return parent ? Times(parent->WorldScale(), own) : own;
}

Vec2 Node::Up() const {
    const Transform world = World();
    return Vec2(world.c, world.d).Unit();
}

Vec2 Node::Size() const {
    if (!box) return {};
    if (!parent || box->anchorMin == box->anchorMax) return box->size;
    return box->size + Times(parent->Size(), box->anchorMax - box->anchorMin);
}

Rect Node::Area() const { return box ? Rect::Pivoted(Size(), box->pivot) : Rect(); }

void Node::SetLength(int axis, double length) {
    if (!box) throw std::logic_error(name + " is on no canvas");
    // Its pivot stays where it is.
    box->anchorMin[axis] = box->anchorMax[axis] = box->anchorMin[axis] + box->Span(axis) * box->pivot[axis];
    box->size[axis] = length;
    box->fits[size_t(axis)] = false;
}

void Node::SetSize(Vec2 size) {
    SetWidth(size.x);
    SetHeight(size.y);
}

Rect Node::Bounds() const {
    if (!box) return {};
    const Vec2 size = Size(), worldScale = WorldScale();
    const Vec2 middle = World()(Times(size, Vec2(0.5, 0.5) - box->pivot));
    const double width = size.x * std::abs(worldScale.x), height = size.y * std::abs(worldScale.y);
    return {middle.x - width / 2, middle.y - height / 2, width, height};
}

// ---- Pools

bool NodePool::Return(Node* node) {
    if (std::ranges::find(free, Ref(node)) != free.end()) return false;
    free.push_back(node);
    node->SetActive(false);
    return true;
}

void NodePool::BeginLife(Node& node) {
    node.life++;
    for (const auto& child : node.children) BeginLife(*child);
}
