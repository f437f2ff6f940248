// Tells the player that the network or the game's data failed, and offers another try. It lies above all windows and is
// none of the stack's. The title scene brings it (ui/NetWorkError), and it stays to the end.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/SceneSingleton.h"
#include "engine/scene/Scene.h"

class Button;
class Text;

class PopupNetWorkError : public SceneSingleton<PopupNetWorkError> {
public:
    static constexpr int kError = 0, kOffline = 1;
    static constexpr const char* kInvalidData = "Invalid data";  // as a message: the data failed, not the network

    // Only kError shows the message. Its button lets the transport try again, or else calls `callback`, if there is
    // one.
    static void Show(int type, const std::string& errorMsg, std::function<void()> callback);
    static bool IsActive();
    static void Close();

private:
    void Created() override;
    void Describe(const std::string& errorMsg);
    void Retry();

    Node* root{};
    std::vector<Node*> kinds;  // by type
    Text *title{}, *desc{};
    Button *retry{}, *confirm{};
    SCENE(Component, root, kinds, title, desc, retry, confirm)

    std::function<void()> onNothingPending;
};
