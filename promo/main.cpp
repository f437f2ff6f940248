// emberwake-promo: the sample and the developer tool of the cross-promotion client. It takes the game's arguments.
#include "app/Application.h"
#include "promo/crosspromotion/CrossPromotionConfig.h"

int main(int count, char** words) {
    std::vector<std::string_view> arguments{"--scene", "PromoSample"};
    arguments.insert(arguments.end(), words + 1, words + count);
    Quarix::CrossPromotion::DefineTemplates();
    return Application::Run(arguments);
}
