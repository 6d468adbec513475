#pragma once

#include "game/online/services/BackupServiceClient.h"

// All that a backup holds: progress, coins, what is unlocked and what is in use.
BackupDataCollection GatherProgress(const std::string& backupDataId);
// Once its keys are no longer stored, be they in a backup or gone for good: the device is a new player's.
void ForgetProgress();
// Once a backup is written back. What was won here since, and isn't in it, stays.
void TakeOverProgress();

// 1 while a backup of this device may hold what isn't here.
inline constexpr char kIsBackupKept[] = "IsBackupKept";
