// The frame loop. The order within a frame is a promise to everything above:
// 1 input and answers from outside; 2 physics steps; 3 FirstFrame, EveryFrame; 4 routines, then tweens and delayed
// calls; 5 AfterFrame, layout, drawing.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Notice.h"
#include "engine/scene/Node.h"

namespace Loop {

void Frame(double realSeconds);             // one frame without drawing
void Run(double realSeconds);               // that many frames of 1/60 s: for tests and script mode
void Quit();                                // at the end of this frame, or of the next; a signal handler may call it
inline std::function<void()> close = Quit;  // the window's cross; the game may have something to do before it quits
bool Quitting();
bool Ended();  // `onQuit` was told, and the preferences are written

// Off for long runs that nobody watches, where the layout would be a quarter of the work. A probe lays out for itself.
inline bool laysOut = true;

void SetFrameRate(int perSecond);  // of the window

// Work handed over by other threads and by what answers within a call: runs in step 1 of the next frame.
void Post(std::function<void()> call);

// The application left the screen, or came back. Driven runs call these themselves.
void Pause();
void Resume();
bool Paused();
inline Notice<bool> onPause;  // true: paused. False alone: the computer slept, or the program stood still for a minute
inline Notice<> onQuit;       // the last chance to write

}  // namespace Loop

// Scenes are templates in assets/templates/scenes. Nodes marked `kept` move over to the next scene.
namespace Scenes {

Node& Root();                        // what is on the stage now
void Load(const std::string& name);  // in the next frame's step 1
// Builds the scene in the background of the present one; Activate then changes over.
void Prepare(const std::string& name);
double Progress();  // of Prepare, 0 to 1
void Activate();    // in the next frame's step 1, or once the scene is built
void KeepAcrossScenes(Node* node);
void RunFrame();  // step 1

}  // namespace Scenes
