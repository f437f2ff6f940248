// emberwake-promo: the sample and the developer tool of the cross-promotion client. It takes the game's arguments.
#include "ads/crosspromotion/CrossPromotionConfig.h"
#include "app/Application.h"

int main(int count, char** words) {
    std::vector<std::string_view> arguments{"--scene", "PromoSample"};
    arguments.insert(arguments.end(), words + 1, words + count);
    Quarix::CrossPromotion::DefineTemplates();
    return Application::Run(arguments);
}
