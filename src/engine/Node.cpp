#include "engine/Node.h"

#include <algorithm>
#include <utility>

#include "engine/Faults.h"
#include "engine/Routine.h"

static std::vector<std::unique_ptr<Node>> destroyed;

static int lastId = 0;

Node::Node(std::string name, Node* parent) : name(std::move(name)), id(++lastId), parent(parent) {}
Node::~Node() = default;

Node* Node::AddChild(std::string childName) {
    return children.emplace_back(std::make_unique<Node>(std::move(childName), this)).get();
}

bool Node::Active() const { return active && Alive() && (!parent || parent->Active()); }

void Node::SetActive(bool on) {
    const bool before = Active();
    active = on;
    if (!before && Active()) Activate();
    if (before && !on) Deactivate();
}

// By position, since a hook may add children and components.
void Node::Activate() {
    for (size_t i = 0; i < components.size(); i++) {
        Component& component = *components[i];
        if (!created) Faults::Guard(name + ".Created", [&] { component.Created(); });
        Faults::Guard(name + ".Shown", [&] { component.Shown(); });
    }
    created = true;
    for (size_t i = 0; i < children.size() && Active(); i++)  // a hook may have hidden it again
        if (children[i]->active) children[i]->Activate();
}

void Node::Deactivate() {
    for (size_t i = 0; i < components.size(); i++) {
        Component& component = *components[i];
        Faults::Guard(name + ".Hidden", [&] { component.Hidden(); });
        component.StopRoutines();
    }
    for (size_t i = 0; i < children.size(); i++)
        if (children[i]->active) children[i]->Deactivate();
}

void Node::Destroy() {
    if (!Alive()) return;
    if (Active()) Deactivate();
    End();
    if (!parent) return;  // a root belongs to whoever made it
    auto& siblings = parent->children;
    const auto self = std::ranges::find(siblings, this, [](const auto& child) { return child.get(); });
    destroyed.push_back(std::move(*self));
    siblings.erase(self);
}

void Node::End() {
    EndLife();
    for (const auto& child : children) child->End();
    for (const auto& component : components) {
        if (created) Faults::Guard(name + ".Destroyed", [&] { component->Destroyed(); });
        component->StopRoutines();
        component->EndLife();
    }
}

void Node::FreeDestroyed() {
    while (!destroyed.empty()) std::exchange(destroyed, {}).clear();
}

Component::~Component() { StopRoutines(); }

void Component::StopRoutines() {
    while (!routines.empty()) routines.back()->Stop();
}

void NodePool::Return(Node* node) {
    node->SetActive(false);
    free.push_back(node);
}

void NodePool::BeginLife(Node& node) {
    node.life++;
    for (const auto& child : node.children) BeginLife(*child);
}
