/*
 * Shows one of two objects and hides the other, asking HasBackend() at each enabling.
 */
#include "game/profile/BackendSwitch.h"

#include "engine/scene/SceneObject.h"
#include "game/online/CloudServiceClient.h"

REGISTER(BackendSwitch);

void BackendSwitch::Enable() {
  withServer->SetActive(CloudServiceClient::HasBackend());
  withoutServer->SetActive(!CloudServiceClient::HasBackend());
}
