#include "data/spec/ContentFolder.h"
#include "data/spec/SpecDataManager.h"
#include "engine/Template.h"

// Loads the tables and texts straight from content/, for scenes that are looked at without a login.
class ShippedContent : public Component {
    void Created() override {
        const std::string folder = ContentFolder::Shipped();
        if (!SpecDataManager::SetSpecData(ContentFolder::ReadTables(folder)))
            throw std::runtime_error("the tables in " + folder + " are incomplete");
        SpecDataManager::SetLanguageData(ContentFolder::ReadTexts(folder));
        SpecDataManager::Initialize();
    }
};
COMPONENT(ShippedContent)
