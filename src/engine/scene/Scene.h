// What a template fills in: SCENE lists a component's fields after the name of its base.
//
//     Text* title{};                  the node of this name (its Text); missing: the load fails
//     Optional<Node> costRoot;        may be missing
//     std::vector<Button*> choices;   every node of this name, in order; none: the load fails
//     OptionalList<Node> marks;       the same; there may be none
//     Color warning;                  a value: the attribute of this name; without one it keeps its own
//
// More in docs/templates.md.
#pragma once

#include <stdexcept>
#include <vector>

#include "engine/scene/Node.h"

template <class T>
class Optional {
public:
    Optional(T* target = nullptr) : target(target) {}
    explicit operator bool() const { return target != nullptr; }
    T* Get() const { return target; }
    T* operator->() const {
        if (!target) throw std::logic_error("the template has no such node");
        return target;
    }

private:
    T* target;
};

template <class T>
struct OptionalList : std::vector<T*> {};

// Reaches the list of a class whatever its access.
struct SceneAccess {
    template <class T, class Fields>
    static void List(T& component, Fields& fields) {
        component.T::ListScene(fields);
    }
};

// A template: it is made where COMPONENT stands, so a header may name classes that it only declares.
#define SCENE(Base, ...)                                  \
    friend struct SceneAccess;                            \
    template <class Fields_>                              \
    void ListScene(Fields_& fields_) {                    \
        SceneAccess::List<Base>(*this, fields_);          \
        fields_(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); \
    }
