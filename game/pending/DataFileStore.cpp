/*
 * Stores no data: Write reports failure with false, and Read gives a value-initialised Json.
 */
#include "game/save/DataFileStore.h"

void DataFileStore::Delete(const std::string&) {}
bool DataFileStore::Write(const std::string&, const std::string&, const Json&) { return false; }
Json DataFileStore::Read(const std::string&, const std::string&) { return {}; }
