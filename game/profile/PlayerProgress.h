#pragma once

#include "game/online/services/BackupServiceClient.h"

// All that a backup holds: progress, coins, what is unlocked and what is in use.
BackupDataCollection GatherProgress(const std::string& backupDataId);

// Stored from a backup on until one is restored.
inline constexpr char kIsBackupKept[] = "IsBackupKept";
