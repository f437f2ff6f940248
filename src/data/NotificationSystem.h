// The red dots: a tree whose nodes go by paths such as "MainMenu/Posts/inbox". A dot that is on lights all above it.
// The game sets them through GameHost::SetNotification; none is saved.
#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Notice.h"
#include "engine/scene/Scene.h"

class Notification : public Mortal {
public:
    explicit Notification(Notification* parent);

    bool Value() const { return value; }
    void SetValue(bool on);
    bool HasChildren() const { return !children.empty(); }

    Notice<> OnUpdateValue;  // whenever it is set, also to the value that it had

private:
    void Reevaluate();

    Notification* const parent;
    std::vector<const Notification*> children;
    bool value = false;
};

// Ready as soon as its node is shown. The template names the top of the tree; deeper nodes are made at their first use.
class NotificationSystem : public Component {
public:
    inline static Ref<NotificationSystem> ins;

    // Null: the path is empty, or begins with none of the keys, which is logged once.
    Notification* GetNotification(std::string_view path);
    std::vector<std::string> Lit() const;  // paths

    void Created() override;

private:
    Notification* Add(std::string_view path, Notification* parent);

    std::vector<std::string> keys;
    SCENE(Component, keys)

    std::map<std::string, Notification, std::less<>> nodes;  // by path
    std::set<std::string, std::less<>> refusedKeys;
};
