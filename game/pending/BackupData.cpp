/*
 * Yields a value-initialised backup for any key and leaves stored data untouched.
 */
#include "game/save/BackupData.h"

BackupData BackupData::FromStoredKey(const std::string&, int) { return {}; }
void BackupData::WriteBack() const {}
void BackupData::DeleteStoredKey() const {}
