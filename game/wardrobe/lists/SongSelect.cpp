/*
 * Lists songs so that the next one can borrow their music or their stage. Both lists are built by
 * the same ListEntries, which calls virtual methods for the default entry, the choice of songs and
 * the descriptions; the stage list overrides just those. Entries carry only an id, from which
 * SongOf finds the song again. Music is previewed by an event and a nodding avatar, whereas a
 * stage is fetched, if need be after the player has asked for it, and then placed on the preview.
 */
#include "game/wardrobe/lists/SongSelect.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/foundation/overlay/SmallLoadingUI.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/singers/Character.h"
#include "game/stage/maps/MapData.h"

REGISTER(ListSongSelectController);
REGISTER(MapSelect);

// ---- Music -------------------------------------------------------------------------------------------

std::vector<SelectEntry> ListSongSelectController::ListEntries() {
  // The default entry comes first and, having no picture of its own, borrows that of the first
  // song after it. If no song is offered, it stays alone and without one.
  std::vector<SelectEntry> entries = {DefaultEntry()};
  for (const SongPtr& song : LevelController::ins->listAllSongs)
    if (IsOffered(*song))
      entries.push_back({.id = song->id,
                         .name = song->songName,
                         .by = SingerName(*song),
                         .description = About(*song),
                         .sprite = song->opCharacterIcon});
  if (entries.size() > 1) entries[0].sprite = entries[1].sprite;
  return entries;
}

SelectEntry ListSongSelectController::DefaultEntry() const {
  // No song may have this id, since SongOf would then find that song in place of none.
  return {.id = "default-song",
          .name = Translated("Default Song"),
          .description = Translated("Use default song!")};
}

std::string ListSongSelectController::About(const Song& song) const {
  return TextUtil::Fill(
      Translated("The music of song <color=#FF9800>{0}</color> will be used for any other songs!"),
      {song.songName});
}

std::string ListSongSelectController::GuideText(const SelectEntry&) const {
  return Translated("Use custom song will not submit score to leaderboard");
}

SongPtr ListSongSelectController::SongOf(const SelectEntry& entry) {
  return SongLists::Find(LevelController::ins->listAllSongs, entry.id);
}

// It is heard, and its singer nods to it.
Routine<Ref<SceneObject>> ListSongSelectController::ShowPreviewRoutine(SelectEntryPtr entry) {
  // The order matters: ShowAvatar ends any running nod, so the new one can only start after it.
  // The default entry has no song, and its avatar keeps still.
  panel->ShowAvatar(entry->sprite);
  if (const SongPtr song = SongOf(*entry)) panel->LetAvatarNod(song->bpm);
  onListen.Invoke(entry->id);
  // Nothing is placed on the preview, so the avatar stays in view.
  co_return Ref<SceneObject>{};
}

Routine<bool> ListSongSelectController::FetchRoutine(SelectEntryPtr entry) {
  const SongPtr song = SongOf(*entry);
  // The default entry needs no files, so it counts as fetched.
  if (!song) co_return true;
  SmallLoadingUI::Instance()->ShowLoading(false);
  const bool isThere = co_await AssetDeliveryDownload::Instance()->DownloadMap(song);
  // After the wait the list may be closed, and the loading sign is then left to whoever shows it
  // now.
  if (IsActive()) SmallLoadingUI::Instance()->HideLoading();
  co_return isThere;
}

// ---- Stages ------------------------------------------------------------------------------------------

SelectEntry MapSelect::DefaultEntry() const {
  return {.id = "default-map",
          .name = Translated("Default Map"),
          .description = Translated("Each song on its own stage")};
}

std::string MapSelect::About(const Song& song) const {
  return TextUtil::Fill(Translated("Your next song is sung on the stage of {0}"), {song.songName});
}

std::string MapSelect::GuideText(const SelectEntry& entry) const {
  return entry.canUnlockByAds ? "" : Translated("This map is received from event only!");
}

void MapSelect::Disable() {
  CharacterSelect::Disable();
  // The preview may be left while the button still waits for a tap, so it is hidden here too.
  buttonPreview->SetActive(false);
}

Routine<Ref<SceneObject>> MapSelect::ShowPreviewRoutine(SelectEntryPtr entry) {
  SongPtr song = SongOf(*entry);
  if (!song) {  // one for all that have their own
    // The default entry shows an example: the first offered song that is included in the build, or
    // simply the first song if there is none. The list must not be empty, as at(0) would throw.
    const SongList& songs = LevelController::ins->listAllSongs;
    const auto isHere = [this](const SongPtr& one) { return one->isIncludeInBuild && IsOffered(*one); };
    const auto found = std::ranges::find_if(songs, isHere);
    song = found == songs.end() ? songs.at(0) : *found;
  }
  AssetDeliveryDownload& maps = *AssetDeliveryDownload::Instance();
  // The avatar stands in for the stage during the wait, and stays if no stage can be had.
  panel->ShowAvatar(entry->sprite);
  const bool isFar = song->NeedToDownloadAsset() && !maps.IsDownloaded(*song);
  buttonPreview->SetActive(isFar);
  if (isFar) {
    SmallLoadingUI::Instance()->HideLoading();  // it is the player's turn
    // Looks once a frame whether PreviewMap has set the flag. It is cleared first, so a tap for an
    // earlier stage doesn't start this download.
    for (isPreviewAsked_ = false; !isPreviewAsked_;) co_await NextFrame();
    buttonPreview->SetActive(false);
    SmallLoadingUI::Instance()->ShowLoading(false);
  }

  // Comes before GetMap for near and far stages alike, so that the stage is asked for only after
  // the check or download has ended.
  co_await maps.CheckAndDownloadMap(song);
  const Ref<SceneObject> stage = maps.GetMap(*song);
  if (!stage) {
    Log::Error("Character selection khong ton tai trong Resources/maps: " + entry->id);
    co_return Ref<SceneObject>{};
  }
  // Only now is there a stage to take the avatar's place.
  panel->ShowAvatar({});
  co_return Ref<SceneObject>(PlacePreview(stage));
}

// Empty, and in front of what else is on the preview.
void MapSelect::SetupPreview(SceneObject& object, const SelectEntry& entry) {
  CharacterSelect::SetupPreview(object, entry);
  // A stage may lack any of the three singers, so each is checked before it is hidden.
  if (const auto* map = object.Get<MapData>())
    for (const Ref<Character>& singer : {map->myPlayer, map->girlFriendPlayer, map->opPlayer})
      if (singer) singer->Object()->SetActive(false);
  // Every part is raised by the same 10, so the parts keep their order among themselves: 2 and 5
  // become 12 and 15.
  for (SpriteRenderer* part : object.GetAllInChildren<SpriteRenderer>(true)) part->sortingOrder += 10;
}
