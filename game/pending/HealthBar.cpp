/*
 * Leaves health values and the displayed bar unchanged by damage, healing and resets.
 */
#include "game/presentation/HealthBar.h"

void HealthBar::Wake() {}
void HealthBar::Start() {}
void HealthBar::Reset(MapData&) {}
void HealthBar::Init() {}
void HealthBar::Copy(const HealthBar&) {}
void HealthBar::SetPlayerHealth(float) {}
void HealthBar::SetMaxHealth(float) {}
void HealthBar::Increase(int) {}
// One argument selects this overload, and adding an int selects the next. Neither calls UpdateBar.
void HealthBar::Decrease(float) {}
void HealthBar::Decrease(float, int) {}
void HealthBar::RefillFull() {}
void HealthBar::RefillHealth(int) {}
void HealthBar::ResetHealthIncreaseRatio() {}
void HealthBar::UpdateBar() {}
