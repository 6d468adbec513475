/*
 * Calls onFinish before returning; an empty function throws std::bad_function_call.
 */
#include "game/stage/PreGameOverController.h"

void PreGameOverController::PreGameOver(std::function<void()> onFinish) { onFinish(); }
