// The tree of the game: nodes that own their children and components.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Component;
class RoutineFrame;
struct Blueprint;

// The rectangle of a node on a canvas, within its parent's. y points up.
struct Box {
    Vec2 anchorMin{0.5, 0.5}, anchorMax{0.5, 0.5};  // shares of the parent's rectangle
    Vec2 pivot{0.5, 0.5};
    Vec2 size;           // added to what the anchors span
    bool clips = false;  // nothing below it is drawn or touched outside it

    // For the layout.
    std::array<bool, 2> fits{};  // its width, its height follow its content
    bool flows = true;           // it takes a place in its parent's row, column or grid, and counts as its content
    double grow = 1;             // its weight among those that fill a row or column
    Insets margin;
    Vec2 wanted;
    bool reached = false;  // the pass goes on below it

    double Span(int axis) const { return anchorMax[axis] - anchorMin[axis]; }  // 1: it fills its parent
    bool Fits(int axis) const { return fits[size_t(axis)] && Span(axis) == 0; }
};

class Node : public Mortal {
public:
    explicit Node(std::string name, Node* parent = nullptr);
    ~Node();

    Node* AddChild(std::string name);  // hidden until SetActive(true), so that all components are there when it begins
    template <class T, class... Args>
    T* Add(Args&&... args);  // on an active node it is created and shown at once
    void Adopt(std::unique_ptr<Component> component, unsigned hooks);  // the same; hooks: kHooksOf its class
    template <class T>
    T* Get() const;  // the first component of this type, or null
    template <class T>
    T* GetAbove() const;  // of this node or the nearest above it, or null
    template <class T>
    std::vector<T*> GetBelow() const;  // of this node and all below it, hidden ones too, in tree order

    bool Active() const { return shown; }  // itself and all above it
    bool ActiveSelf() const { return active; }
    void SetActive(bool on);  // hiding ends the routines of all components below
    void Create();  // runs Created of all components below now, though the node is hidden: for copies in a pool
    // Ends everything at once; the memory is freed at the end of the frame, so that code further up the stack may
    // finish.
    void Destroy();
    static void FreeDestroyed();

    // ---- The tree
    Node* Parent() const { return parent; }
    Node* Root();
    Node* Find(std::string_view name) const;               // the first below it of this name, hidden ones too, or null
    void SetParent(Node* to, bool keepWorldPlace = true);  // becomes its last child
    int Index() const;  // among its siblings: later ones are drawn above earlier ones
    void SetIndex(int index);
    void SetFirst() { SetIndex(0); }
    void SetLast();

    // ---- The place. On a canvas `position` is that of the pivot from the anchors' point. World places on a canvas are
    // in canvas units; the root of a canvas has its pivot in its lower left corner.
    Vec3 position;
    Vec3 scale{1, 1, 1};
    double turn = 0;           // degrees, counter-clockwise
    bool mirrored = false;     // turned by half about the upright axis
    std::unique_ptr<Box> box;  // only on a canvas
    double drawnScale = 1;     // below a finger a control is drawn smaller, with all that is on it; no rule sees it

    Vec2 lag;  // drawn so far beside its position: see MovesInSteps

    Transform Local() const;  // from its own coordinates to its parent's
    Transform World() const;
    Transform Drawn() const;  // the same for drawing, with `lag`
    Transform DrawnInParent() const;
    Vec3 WorldPosition() const;
    void SetWorldPosition(Vec3 place);
    double WorldTurn() const;
    Vec2 WorldScale() const;
    Vec2 Up() const;      // the direction of its y axis
    Vec2 Size() const;    // of its rectangle, in its own units
    Rect Bounds() const;  // of its rectangle, in the canvas' units (without turn)
    Rect Area() const;    // its rectangle, in its own coordinates
    // From then on the layout leaves that side alone.
    void SetLength(int axis, double length);
    void SetWidth(double width) { SetLength(kX, width); }
    void SetHeight(double height) { SetLength(kY, height); }
    void SetSize(Vec2 size);

    const std::string name;
    const int id;  // unique, for the ids of delayed calls
    std::vector<std::unique_ptr<Node>> children;
    std::vector<std::unique_ptr<Component>> components;
    int life = 0;                          // raised each time a pool hands the node out
    bool ownNames = false;                 // names below it belong to its component's fields, not to those above
    bool kept = false;                     // stays when the scene changes
    const Blueprint* blueprint = nullptr;  // what a template built it from

private:
    template <class T>
    void CollectBelow(std::vector<T*>& found) const;
    std::unique_ptr<Node> LeaveParent();
    Vec2 AnchorPoint() const;
    bool Flipped() const;
    void Activate();
    void Deactivate();
    void End();
    Node* parent;
    bool active = false, shown = false;
};

class Component : public Mortal {
public:
    Component();
    virtual ~Component();

    void StopRoutines();
    void Destroy();  // it alone; its node stays
    bool Active() const { return enabled && node->Active(); }

    // The frame hooks begin after FirstFrame, which comes in the first frame in which the component is active.
    virtual void Created() {}
    virtual void FirstFrame() {}
    virtual void EveryFrame() {}
    virtual void AfterFrame() {}
    virtual void PhysicsStep() {}
    virtual void Shown() {}
    virtual void Hidden() {}
    virtual void Destroyed() {}
    virtual void TemplateFilled() {}  // its fields are set; what it throws fails the load

    // On a canvas, first for kX and then for kY: the room that its content needs; its node has got its length.
    virtual double RoomWanted(int /*axis*/) const { return 0; }
    virtual void ArrangeChildren(int /*axis*/) {}

    template <class Fields_>
    void ListScene(Fields_&) {}

    Node* node = nullptr;
    bool enabled = true;  // off: no frame hooks and no drawing, though its node stays active

private:
    friend class Node;
    friend class RoutineFrame;
    friend struct HookLists;
    void Create();
    void Show();
    void Hide();
    void End();

    std::vector<RoutineFrame*> routines;  // those running, in the order of their start
    unsigned hooks = 0;                   // the frame hooks that its class overrides and that are still to come
    std::array<int, 4> places{};          // in the lists of those hooks
    bool created = false, shown = false;
};

// A hook that cannot be reached from here is a private one of T, so it is overridden too.
#define OVERRIDES(T, hook) (!requires { requires std::is_same_v<decltype(&T::hook), void (Component::*)()>; })

enum Hook : unsigned { kFirstFrame = 1, kEveryFrame = 2, kAfterFrame = 4, kPhysicsStep = 8 };

template <class T>
constexpr unsigned kHooksOf =
    (OVERRIDES(T, FirstFrame) ? kFirstFrame : 0) | (OVERRIDES(T, EveryFrame) ? kEveryFrame : 0) |
    (OVERRIDES(T, AfterFrame) ? kAfterFrame : 0) | (OVERRIDES(T, PhysicsStep) ? kPhysicsStep : 0);

void RunHooks(Hook hook);  // of all active components: for the frame loop

template <class T, class... Args>
T* Node::Add(Args&&... args) {
    auto made = std::make_unique<T>(std::forward<Args>(args)...);
    T* component = made.get();
    Adopt(std::move(made), kHooksOf<T>);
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
void Node::CollectBelow(std::vector<T*>& found) const {
    for (const auto& component : components)
        if (auto* wanted = dynamic_cast<T*>(component.get())) found.push_back(wanted);
    for (const auto& child : children) child->CollectBelow(found);
}

template <class T>
std::vector<T*> Node::GetBelow() const {
    std::vector<T*> found;
    CollectBelow(found);
    return found;
}

// A call that is dropped when its component is gone, or when its node has meanwhile begun another life.
template <class F>
auto ForThisLife(Component* owner, F call) {
    return [ref = Ref(owner), life = owner->node->life, call = std::move(call)](auto&&... args) {
        if (ref && ref->node->life == life) call(std::forward<decltype(args)>(args)...);
    };
}

// Copies of one template node, handed out again and again, the one that rested longest first.
class NodePool {
public:
    explicit NodePool(Node* home) : home(home) {}
    // Still hidden, so that it can be set up first. make(home) builds another copy when none is free.
    template <class Make>
    Node* Take(Make&& make);
    bool Return(Node* node);  // hides it; false: it is back already

private:
    static void BeginLife(Node& node);
    Node* home;
    std::vector<Ref<Node>> free;
};

template <class Make>
Node* NodePool::Take(Make&& make) {
    std::erase_if(free, [](const auto& node) { return !node; });  // destroyed while it rested
    Node* node = free.empty() ? make(home) : free.front().Get();
    if (free.empty()) node->Create();
    else free.erase(free.begin());
    BeginLife(*node);
    return node;
}
