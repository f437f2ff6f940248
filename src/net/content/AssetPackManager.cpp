#include "battle/field/ZTMonsterPool.h"
#include "engine/scene/Template.h"
#include "net/content/AssetPack.h"
#include "ui/widgets/GameResourceManager.h"

// Hands the bosses' puppets of the installed pack to the registry, and its monsters to their pool.
class AssetPackManager : public Component {
    void FirstFrame() override {
        for (AssetPackReference& boss : bossSkeletonDataAssetReferences)
            GameResourceManager::AddBossSkeletonAsset(boss.LoadAsset(AssetType::Puppet));
        for (AssetPackReference& entity : entityReferences)
            if (const std::string& found = entity.LoadAsset(AssetType::Template); !found.empty())
                ZTMonsterPool::instance->AddPooledItem({.itemTemplate = found});
        ZTMonsterPool::instance->InitPool();
    }

    std::vector<AssetPackReference> bossSkeletonDataAssetReferences;  // by monster id
    std::vector<AssetPackReference> entityReferences;
    SCENE(Component, bossSkeletonDataAssetReferences, entityReferences)
};
COMPONENT(AssetPackManager)
