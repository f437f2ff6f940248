// The tree of the game: nodes that own their children and components.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Ref.h"

class Component;
class RoutineFrame;

// The rectangle of a node on a canvas, within its parent's. y points up.
struct Box {
    Vec2 anchorMin{0.5, 0.5}, anchorMax{0.5, 0.5};  // shares of the parent's rectangle
    Vec2 pivot{0.5, 0.5};
    Vec2 size;  // added to what the anchors span
};

class Node : public Mortal {
public:
    explicit Node(std::string name, Node* parent = nullptr);
    ~Node();

    Node* AddChild(std::string name);  // hidden until SetActive(true), so that all components are there when it begins
    template <class T, class... Args>
    T* Add(Args&&... args);
    template <class T>
    T* Get() const;  // the first component of this type, or null
    template <class T>
    T* GetAbove() const;  // of this node or the nearest above it, or null
    template <class T>
    std::vector<T*> GetBelow() const;  // of this node and all below it, hidden ones too, in tree order

    bool Active() const;  // itself and all above it
    bool ActiveSelf() const { return active; }
    void SetActive(bool on);  // hiding ends the routines of all components below
    // Ends everything at once; the memory is freed at the end of the frame, so that code further up the stack may
    // finish.
    void Destroy();
    static void FreeDestroyed();

    // ---- The tree
    Node* Parent() const { return parent; }
    Node* Root();
    Node* Find(std::string_view name) const;  // the first below it of this name, hidden ones too, or null
    void SetParent(Node* to, bool keepWorldPlace = true);
    int Index() const;  // among its siblings: later ones are drawn above earlier ones
    void SetIndex(int index);
    void SetFirst() { SetIndex(0); }
    void SetLast();

    // ---- The place. On a canvas `position` is that of the pivot from the anchors' point.
    Vec3 position;
    Vec3 scale{1, 1, 1};
    double turn = 0;           // degrees, counter-clockwise
    bool mirrored = false;     // turned by half about the upright axis
    std::unique_ptr<Box> box;  // only on a canvas
    double drawnScale = 1;     // below a finger a control is drawn smaller, with all that is on it; no rule sees it

    Transform World() const;
    Vec3 WorldPosition() const;
    void SetWorldPosition(Vec3 place);
    double WorldTurn() const;
    Vec2 WorldScale() const;
    Vec2 Up() const;      // the direction of its y axis
    Vec2 Size() const;    // of its rectangle, in its own units
    Rect Bounds() const;  // of its rectangle, in the canvas' units (without turn)

    const std::string name;
    const int id;  // unique, for the ids of delayed calls
    std::vector<std::unique_ptr<Node>> children;
    std::vector<std::unique_ptr<Component>> components;
    int life = 0;           // raised each time a pool hands the node out
    bool ownNames = false;  // names below it belong to its component's fields, not to those above
    bool kept = false;      // stays when the scene changes

private:
    void Activate();
    void Deactivate();
    void End();
    Node* parent;
    bool active = false, created = false;
};

class Component : public Mortal {
public:
    virtual ~Component();

    void StopRoutines();
    bool Active() const { return enabled && node->Active(); }

    virtual void Created() {}
    virtual void FirstFrame() {}
    virtual void EveryFrame() {}
    virtual void AfterFrame() {}
    virtual void PhysicsStep() {}
    virtual void Shown() {}
    virtual void Hidden() {}
    virtual void Destroyed() {}

    template <class Fields_>
    void ListScene(Fields_&) {}

    Node* node = nullptr;
    bool enabled = true;  // off: no frame hooks and no drawing, though its node stays active
    unsigned hooks = 0;   // which of the hooks that run every frame its class overrides

private:
    friend class Node;
    friend class RoutineFrame;
    std::vector<RoutineFrame*> routines;  // those running, in the order of their start
};

// A hook that cannot be reached from here is a private one of T, so it is overridden too.
#define OVERRIDES(T, hook) (!requires { requires std::is_same_v<decltype(&T::hook), void (Component::*)()>; })

enum Hook : unsigned { kFirstFrame = 1, kEveryFrame = 2, kAfterFrame = 4, kPhysicsStep = 8 };

template <class T>
constexpr unsigned kHooksOf =
    (OVERRIDES(T, FirstFrame) ? kFirstFrame : 0) | (OVERRIDES(T, EveryFrame) ? kEveryFrame : 0) |
    (OVERRIDES(T, AfterFrame) ? kAfterFrame : 0) | (OVERRIDES(T, PhysicsStep) ? kPhysicsStep : 0);

template <class T, class... Args>
T* Node::Add(Args&&... args) {
    auto made = std::make_unique<T>(std::forward<Args>(args)...);
    made->node = this;
    made->hooks = kHooksOf<T>;
    T* component = made.get();
    components.push_back(std::move(made));
    return component;
}

template <class T>
T* Node::Get() const {
    for (const auto& component : components)
        if (auto* found = dynamic_cast<T*>(component.get())) return found;
    return nullptr;
}

template <class T>
T* Node::GetAbove() const {
    for (const Node* at = this; at; at = at->parent)
        if (T* found = at->Get<T>()) return found;
    return nullptr;
}

template <class T>
std::vector<T*> Node::GetBelow() const {
    std::vector<T*> all;
    for (const auto& component : components)
        if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    for (const auto& child : children)
        for (T* found : child->GetBelow<T>()) all.push_back(found);
    return all;
}

// A call that is dropped when its component is gone, or when its node has meanwhile begun another life.
template <class F>
auto ForThisLife(Component* owner, F call) {
    return [ref = Ref(owner), life = owner->node->life, call = std::move(call)](auto&&... args) {
        if (ref && ref->node->life == life) call(std::forward<decltype(args)>(args)...);
    };
}

// Copies of one template node, handed out again and again.
class NodePool {
public:
    explicit NodePool(Node* home) : home(home) {}
    template <class Make>
    Node* Take(Make&& make);  // make(home) builds another copy when none is free
    void Return(Node* node);

private:
    static void BeginLife(Node& node);
    Node* home;
    std::vector<Node*> free;
};

template <class Make>
Node* NodePool::Take(Make&& make) {
    Node* node = free.empty() ? make(home) : free.back();
    if (!free.empty()) free.pop_back();
    BeginLife(*node);
    node->SetActive(true);
    return node;
}
