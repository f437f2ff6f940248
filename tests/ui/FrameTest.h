// Base of the tests of the game screen's frame: windows, bars, the pool of effects and a stage controller that rests.
#pragma once

#include "WindowTest.h"
#include "battle/field/ZTObjectPool.h"
#include "engine/world/Camera.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/GameUIManager.h"

class FrameTest : public WindowTest {
protected:
    FrameTest() {
        ZTGame::ins = game = root.AddChild("game")->Add<ZTGame>();
        game->_isPlaying = true;
        Make<ZTObjectPool>();
        Add("ui/GameFrame");
        GameUIManager::Initialize();
        Frame();
    }

    std::string Toast() { return Visible("alert/alertText") ? TextOf("alert/alertText") : ""; }

    std::string NewToast() {  // once it has faded in
        Run(0.3);
        return Toast();
    }

    ZTGame* game;
};
