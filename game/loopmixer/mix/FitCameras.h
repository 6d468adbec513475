#pragma once

class Camera;

// Maps of loop songs are made for one shape of screen; on others all of their width still shows. There may be
// no map camera, or it is the main one. `least`: half the height that the main one always shows.
void FitCameras(Camera& main, Camera* map, float least = 0);
