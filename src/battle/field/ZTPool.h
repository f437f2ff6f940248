// Copies of templates, handed out by name again and again. Its items are those that were added, and every template
// of its folder, if it has one.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/scene/Scene.h"

struct PooledObject {
    std::string poolItemName = {};
    int poolCount = 0;  // made in advance
    FIELDS(poolItemName, poolCount)
    std::string itemTemplate = {};  // gives the item its name; none: the template of that name in the pool's folder
};

class ZTPool : public Component {
public:
    // Still hidden, below `parent` or the pool. Null: there is no such item.
    Node* Pop(std::string_view itemName, Node* parent = nullptr);
    bool Push(std::string_view itemName, Node* item);  // false: there is no such item
    int CountLive(std::string_view itemName) const;    // handed out and not back yet

    void AddPooledItem(PooledObject item) { ObjectPool.push_back(std::move(item)); }  // counts from the next InitPool
    void InitPool();

    void Created() override { InitPool(); }

    std::string folder;
    std::vector<PooledObject> ObjectPool;
    SCENE(Component, folder, ObjectPool)

private:
    struct Entry {
        std::string itemTemplate;
        NodePool copies;
        int live = 0;
    };
    Entry* GetPoolItem(std::string_view itemName);

    std::map<std::string, Entry, std::less<>> dicObjPool;
};

// A pool of which the scene has one. Without it nothing is handed out.
template <class T>
class ScenePool : public ZTPool {
public:
    inline static Ref<T> instance;

    static Node* PopFromPool(std::string_view itemName, Node* parent = nullptr) {
        return instance ? instance->Pop(itemName, parent) : nullptr;
    }
    static bool PushToPool(std::string_view itemName, Node* item) { return instance && instance->Push(itemName, item); }
    static bool PushToPool(Node* item) { return PushToPool(item->name, item); }
    static int Live(std::string_view itemName) { return instance ? instance->CountLive(itemName) : 0; }

    // The component of a hidden copy that has been put at a place.
    template <class Part>
    static Part* Take(std::string_view itemName, Vec3 place = {}) {
        Node* item = PopFromPool(itemName);
        if (!item) return nullptr;
        item->SetWorldPosition(place);
        return item->Get<Part>();
    }

    void Created() override {
        ZTPool::Created();
        instance = static_cast<T*>(this);
    }
};
