/*
 * Produces blank character data and reports it as not downloaded; saving and deleting touch
 * nothing.
 */
#include "game/presentation/CharacterGifData.h"

// Returns std::nullopt, so callers must test the result before dereferencing it. FromJson differs:
// it returns an object, with no sign of whether the text was usable.
std::optional<CharacterGifData> CharacterGifData::LoadById(const std::string&) { return {}; }
CharacterGifData CharacterGifData::FromJson(const std::string&) { return {}; }
// An empty string is not a valid JSON document, so a strict parser rejects this result.
std::string CharacterGifData::ToJson() const { return {}; }
void CharacterGifData::Save() const {}
void CharacterGifData::DeleteCachedGifs() const {}
bool CharacterGifData::IsDownloaded() const { return false; }
Vec2 CharacterGifData::FootPosition() const { return {}; }
bool CharacterGifData::isGFOnly() const { return false; }
