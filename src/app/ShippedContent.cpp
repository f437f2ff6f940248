#include "data/spec/ContentFolder.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "net/content/AssetPack.h"

// Loads the installed pack, and the tables and texts straight from content/, for scenes without a login.
class ShippedContent : public Component {
    void Created() override {
        const std::string folder = ContentFolder::Shipped();
        if (!SpecDataManager::SetSpecData(ContentFolder::ReadTables(folder)))
            throw std::runtime_error("the tables in " + folder + " are incomplete");
        SpecDataManager::SetLanguageData(ContentFolder::ReadTexts(folder));
        SpecDataManager::Initialize();
        AssetPackBundleManager::LoadAssetPackInstallTime();
    }
};
COMPONENT(ShippedContent)
