#pragma once
// The clocks of the game. All are moved on by the engine, once a frame.

namespace Time {

extern float delta;            // scaled step of this frame; 0 only while `scale` is 0
extern float realDelta;        // real step of this frame, never 0
extern float smoothDelta;      // `delta`, smoothed over some frames
extern double now;             // scaled time since the start
extern double real;            // real time since the start; goes on while the game is paused
extern double sinceSceneLoad;  // scaled time since the active scene was loaded
extern float scale;            // 1 is normal speed; read and set by the game
extern float fixedDelta;       // step of FixedStep: 0.02 s
extern int frame;              // number of the running frame

}  // namespace Time
