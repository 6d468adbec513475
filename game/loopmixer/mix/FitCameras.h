#pragma once

class Camera;
class SceneObject;

// Maps of loop songs are made for one shape of screen; on others all of their width still shows. There may be
// no map camera, or it is the main one. They are as before while `game` isn't active. `least`: half the height
// that the main one always shows.
void FitCameras(SceneObject& game, Camera& main, Camera* map, float least = 0);
