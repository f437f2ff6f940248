#include "battle/field/ZTPool.h"

#include <stdexcept>

#include "battle/field/ZTMonsterPool.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/Entity.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "rules/MonsterFormulas.h"

COMPONENT(ZTObjectPool)
COMPONENT(ZTMonsterPool)

static constexpr Vec3 kParking{99, 99};

void ZTPool::InitPool() {
    for (auto& [name, count, itemTemplate] : ObjectPool) {
        if (!itemTemplate.empty()) {
            name = itemTemplate.substr(itemTemplate.rfind('/') + 1);
            dicObjPool.emplace(name, Entry{itemTemplate, NodePool(node)});
        }
        if (!GetPoolItem(name)) throw std::invalid_argument("there is no template " + folder + "/" + name);
        std::vector<Node*> made;
        for (int i = 0; i < count; i++) made.push_back(Pop(name));
        for (Node* item : made) Push(name, item);
    }
}

ZTPool::Entry* ZTPool::GetPoolItem(std::string_view itemName) {
    if (const auto found = dicObjPool.find(itemName); found != dicObjPool.end()) return &found->second;
    const std::string itemTemplate = folder + "/" + std::string(itemName);
    if (folder.empty() || !Resources::HasTemplate(itemTemplate)) return nullptr;
    return &dicObjPool.emplace(itemName, Entry{itemTemplate, NodePool(node)}).first->second;
}

Node* ZTPool::Pop(std::string_view itemName, Node* parent) {
    Entry* entry = GetPoolItem(itemName);
    if (!entry) return nullptr;
    Node* item = entry->copies.Take([entry](Node* home) { return Resources::Build(entry->itemTemplate, *home); });
    if (parent) item->SetParent(parent, false);
    entry->live++;
    return item;
}

bool ZTPool::Push(std::string_view itemName, Node* item) {
    Entry* entry = GetPoolItem(itemName);
    if (!entry) return false;
    if (!entry->copies.Return(item)) return true;
    item->SetParent(node, false);
    item->position = kParking;
    entry->live--;
    return true;
}

int ZTPool::CountLive(std::string_view itemName) const {
    const auto found = dicObjPool.find(itemName);
    return found == dicObjPool.end() ? 0 : found->second.live;
}

Entity* Utils::CreateMonster(std::string_view monName, int64_t hp, int64_t damage, Vec3 position) {
    Entity* monster = ZTMonsterPool::Take<Entity>(monName, position);
    if (!monster) throw std::invalid_argument("there is no monster named " + std::string(monName));
    monster->RestoreStats();
    monster->_stats.hp = hp;
    monster->_stats.attack_damage = damage;
    monster->node->SetActive(true);
    return monster;
}
