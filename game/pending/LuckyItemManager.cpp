/*
 * Answers are fixed whatever item is generated or touched: no touch is handled and the miss and
 * wrong-touch protections stay off.
 */
#include "game/stage/LuckyItemManager.h"

void LuckyItemManager::GenerateLuckyItem(LuckyItemType) {}
bool LuckyItemManager::HandleTouch(Vec3, bool) { return false; }
// 1 is neutral for a multiplier: 200 points stay 200.
float LuckyItemManager::GetScoreBoost() const { return 1; }
bool LuckyItemManager::IsNotLoseHpWhenMissNote() const { return false; }
bool LuckyItemManager::IsNotLoseHpWhenTouchWrong() const { return false; }
