/*
 * Shows a character as a set of GIFs, with a player and a child object for each animation that
 * could be decoded. LoadCharacterResource fetches the files, reads the icons and prepares the
 * players, hidden and stopped. From then on SetTrigger swaps the visible picture, and resting,
 * missing, idling and one-off animations all go through it. It refuses to act until isLoaded is
 * set, and while isPlayingAnimation holds a one-off animation on stage. Timers bring the character
 * back to rest after a note, and Idle keeps it in step with the beat.
 */
#include "game/singers/CharacterGif.h"

#include <algorithm>

#include "engine/animation/GifAlbum.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/core/Unicode.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/net/Url.h"
#include "game/basis/DebugLog.h"
#include "game/foundation/overlay/SmallLoadingUI.h"
#include "game/online/ApplicationClient.h"
#include "game/online/AssetServiceClient.h"

REGISTER_FOR_PACKS(CharacterGif);

namespace {

constexpr char kNoPicture[] = "No picture came from {0}";

// Needs at least three entries, which ApplyRecord checks first. Only the low eight bits of each
// count, so {255, 128, 0} gives 1, about 0.5 and 0, and 256 would give 0.
Color ToColor(const std::vector<int>& channels) {
  const auto channel = [&channels](int i) { return float(channels[i] & 255) / 255; };
  return {channel(0), channel(1), channel(2), 1};
}

}  // namespace

// ---- Loading -----------------------------------------------------------------------------------------

// Whoever takes its place on the stage asks how large it is, and where it looks, before it has any pictures.
void CharacterGif::Wake() {
  Character::Wake();
  hasShadow = false;  // whatever a pack says: a copy would have no pictures
  ApplyRecord();
}

Routine<> CharacterGif::LoadCharacterResource() {
  if (isLoaded) co_return;  // a stage may name one several times
  co_await Character::LoadCharacterResource();
  // Comes first because LoadIcons and DownloadAllGif both read their files out of files_, which is
  // emptied again at the end.
  co_await FetchFiles();
  co_await LoadIcons();
  co_await DownloadAllGif();
  // Wake did this already, but RefreshGif comes here with a changed record and without another
  // Wake.
  ApplyRecord();
  // Has to follow LoadIcons, which empties the animated lists that this fills again from the
  // single icons.
  PrepareCharacterIcon();
  LoadSpriteRenderer();
  danceIdle = HasAnimation("danceLeft") && HasAnimation("danceRight");
  Rest();
  // Rest leaves currentPlayer empty if its animation has no player. Then the others are tried in
  // the order of the record until one of them shows.
  for (size_t i = 0; i < characterData.animations.size() && !currentPlayer; ++i)
    SetTrigger(characterData.animations[i].name);  // better than nobody
  files_.clear();
}

// All at once, and a silent server keeps nobody waiting for longer than that. What comes later is there the next
// time.
Routine<> CharacterGif::FetchFiles() {
  constexpr double kPatience = 20, kUnnoticed = 0.3;
  std::map<std::string, RoutineHandle<std::string>> coming;
  // Animations that share an address cause a single fetch, and an empty address causes none.
  const auto fetch = [&coming](const std::string& url) {
    if (!url.empty() && !coming.contains(url))
      coming[url] = ApplicationClient::Instance()->StartRoutine(CharacterGifData::Fetch(url));
  };
  for (const GifAnimation& animation : characterData.animations) fetch(animation.url);
  fetch(characterData.health_icon_url);
  fetch(characterData.health_icon_die_url);

  const double start = Time::real;
  const auto isComing = [](const auto& one) { return one.second.IsRunning(); };
  Wheel wheel;
  while (std::ranges::any_of(coming, isComing) && Time::real - start < kPatience) {
    if (Time::real - start > kUnnoticed) wheel.Show();
    co_await NextFrame();
  }
  faults.clear();
  for (const auto& [url, file] : coming) {
    // A fetch without a result counts as an empty file: it is noted as a fault here, and
    // DownloadAllGif passes over it.
    files_[url] = file.Result().value_or("");
    if (files_[url].empty()) faults[url] = kNoPicture;
  }
}

bool CharacterGif::HasPictures() const {
  // Asks the players and not the record, so the answer is false until Prepare has made one with a
  // length above zero.
  return std::ranges::any_of(characterData.animations, [this](const GifAnimation& animation) {
    const GifPlayer* player = GifPlayer::Find(PlayerName(animation.name));
    return player && player->Length() > 0;
  });
}

Routine<> CharacterGif::DownloadAllGif() {
  if (!spriteRenderer) LoadSpriteRenderer();
  if (!spriteRenderer) co_return DebugLog::LogError(Object()->name + " has nothing to show pictures on");
  // This renderer is the pattern that GetOrCreateAnimationRenderer copies for each animation. It
  // is hidden so that it isn't seen beside the copies.
  spriteRenderer->Object()->SetActive(false);
  // The names of players and child objects are built from this, so it has to be set before the
  // first Prepare.
  shownId_ = characterData.id;
  // Done before the loops below, so that the added animations get players of their own as well.
  AddHoldAnimations();
  std::vector<std::string> files;
  for (const GifAnimation& animation : characterData.animations)
    if (const std::string& file = files_[animation.url]; !file.empty()) files.push_back(file);
  const auto album = std::make_unique<GifAlbum>(files);
  while (!album->IsDone()) co_await NextFrame();
  for (const GifAnimation& animation : characterData.animations)
    if (auto gif = album->Find(files_[animation.url])) Prepare(animation, std::move(gif));
  // Only now does SetTrigger let anything through. Without a renderer this point isn't reached,
  // and a later LoadCharacterResource tries again.
  isLoaded = true;
}

// Whoever can sing a note can hold it.
void CharacterGif::AddHoldAnimations() {
  for (int lane = 0; lane <= 4; ++lane) {
    const std::string hold = "SingLongStart" + std::to_string(lane);
    const GifAnimation* sung = characterData.Find("Sing" + std::to_string(lane));
    // A hold animation that the record brings along wins. One added by an earlier load is found
    // here too, so loading again adds no second one.
    if (!sung || characterData.Find(hold)) continue;
    GifAnimation held = *sung;
    held.name = hold;
    held.isAdded = true;
    characterData.animations.push_back(held);
  }
}

// Waits, hidden, until it is asked for.
void CharacterGif::Prepare(const GifAnimation& animation, std::shared_ptr<const Gif> gif) {
  if (!gif->error.empty()) {  // then the one before stays
    faults[animation.url] = "This can't be played as a GIF: {0}";
    // Earlier versions kept what a server said in place of a picture.
    if (Url::IsWeb(animation.url) && !AssetServiceClient::CheckPicture(files_[animation.url]).empty())
      animation.DeleteCachedFile();
    return DebugLog::LogError("Error when decode gif " + animation.name + " error " + gif->error + " url " +
                              animation.url);
  }
  SpriteRenderer* renderer = GetOrCreateAnimationRenderer(animation.name);
  // Played and stopped at once: that leaves a player under this name, which SetTrigger can find
  // later.
  GifPlayer* player = GifPlayer::Play(std::move(gif), *renderer, PlayerName(animation.name));
  player->Stop();
  // For "Idle" this holds only until UpdateIdleSpeed hears of a tempo.
  player->speed = animation.speed * characterData.speed;
  SceneObject* object = renderer->Object();
  // GetOrCreateAnimationRenderer hands its object over active, so it has to be hidden again.
  object->SetActive(false);
  object->SetLocalScale({animation.scale, animation.scale, 1});
  object->SetLocalPosition({animation.xOffset, animation.yOffset, 0});
}

// Values that the record leaves out mostly keep what the character had before. The scale, the
// boyfriend flag and isCustomHealthBarColor follow the record in any case.
void CharacterGif::ApplyRecord() {
  const CharacterGifData& data = characterData;
  characterSelectionScale = data.scale;
  isBoyfriendPrefab = data.is_boyfriend;
  if (data.footPosition.size() == 2 && footTranform) footTranform->SetLocalPosition(data.FootPosition());
  const auto& camera = data.camera_position;
  // A zero in either place counts as not given: {0, 120} leaves the focus where it is.
  if (camera.size() == 2 && camera[0] != 0 && camera[1] != 0) {
    if (!focusCameraTranform) focusCameraTranform = Object()->Find("focus");
    if (focusCameraTranform) focusCameraTranform->SetLocalPosition({camera[0], camera[1], 0});
  }
  isCustomHealthBarColor = data.healthbar_colors.size() == 3;
  if (isCustomHealthBarColor) healthBarColor = ToColor(data.healthbar_colors);
  if (data.miss_colors.size() == 3) {
    colorChangeWhenMiss = ToColor(data.miss_colors);
    materialMiss = MissMaterial(colorChangeWhenMiss);
  }
  if (data.sing_duration > 0) singDuration = data.sing_duration;
  if (data.danceEveryNumBeats > 0) idleBeatInterval = danceEveryNumBeats = data.danceEveryNumBeats;
}

Routine<> CharacterGif::LoadIcons() {
  const std::string all = files_[characterData.health_icon_url],
                    losing = files_[characterData.health_icon_die_url];
  const std::shared_ptr<const GifFaces> read = co_await GifFaces::Read(all, losing);
  // The broken list holds files while faults go by address, so the address is looked up backwards.
  // Two addresses with the same file are both marked.
  for (const auto& [url, file] : files_)
    if (std::ranges::count(read->broken, file)) faults[url] = kNoPicture;
  if (read->pictures.empty()) co_return;
  if (read->calm) {
    icon = read->calm;
    iconFull = read->winning;
    // PrepareCharacterIcon fills only empty lists, so without this the former animated icons would
    // stay in use.
    iconAnimated.clear();
    iconDieAnimated.clear();
    iconFullAnimated.clear();
  }
  // Stands outside the block above because a losing face can come alone, from the second file.
  if (read->losing) iconDie = read->losing;
  faces = read;
}

RoutineHandle<> CharacterGif::RefreshGif() {
  // Otherwise LoadCharacterResource would return at once.
  isLoaded = false;
  lastBpm = 0;  // it has still to hear of the tempo
  StopRoutines();
  ClearOldGif();
  return StartRoutine(LoadCharacterResource());
}

void CharacterGif::ClearOldGif() {
  rest_.Kill();
  ClearGifPlayer();
  curAnim.clear();
  // The objects are hidden and not destroyed: GetOrCreateAnimationRenderer takes them up again
  // when the name fits.
  for (SceneObject* child : Object()->Children())
    if (child->Get<SpriteRenderer>()) child->SetActive(false);
}

void CharacterGif::ClearGifPlayer() {
  DebugLog::Log("Clear gif player " + characterData.id);
  for (const GifAnimation& animation : characterData.animations) GifPlayer::Clear(PlayerName(animation.name));
}

// ---- One picture at a time ---------------------------------------------------------------------------

// Several singers may be the same character, each in another pose.
std::string CharacterGif::PlayerName(const std::string& animation) const {
  // With the id "bob" and the index 7, "Idle" becomes "bob_Idle#7". The child objects do without
  // the index, since they are only looked for under their own character.
  return shownId_ + "_" + animation + "#" + std::to_string(Self().index);
}

SpriteRenderer* CharacterGif::GetOrCreateAnimationRenderer(const std::string& animation) {
  const std::string name = shownId_ + "_" + animation;
  for (SceneObject* child : Object()->Children()) {
    auto* known = child->name == name ? child->Get<SpriteRenderer>() : nullptr;
    if (!known) continue;
    child->SetActive(true);
    return known;
  }
  SceneObject* object = Instantiate(spriteRenderer->Object(), Object());
  object->name = name;
  object->SetActive(true);
  // Joins the list that the alpha, material and timed tint of the base class go through.
  spriteRenderers.push_back(object->Get<SpriteRenderer>());
  return object->Get<SpriteRenderer>();
}

void CharacterGif::SetTrigger(const std::string& trigger) {
  // Such a trigger is dropped and not kept for later.
  if (!isLoaded || isPlayingAnimation) return;
  if (!characterData.Find(trigger))
    return DebugLog::LogWarning("Character " + characterData.id + " does not have animation " + trigger);
  // The animation that is already seen simply runs on, so a quick repeat doesn't start it over.
  if (currentPlayer && curAnim == trigger && currentAnimationObject && currentAnimationObject->IsActiveSelf())
    return;
  // Holds what was asked for last, even when there is no player for it; Idle goes by this name.
  curAnim = trigger;
  const std::string name = PlayerName(trigger);
  if (!GifPlayer::Find(name)) return;  // it could not be had: the one before stays
  if (currentPlayer) currentPlayer->Stop();
  if (currentAnimationObject) currentAnimationObject->SetActive(false);
  // Moves along with the visible picture, because SetColor, GetAlpha and the position methods go
  // by this renderer.
  spriteRenderer = GetOrCreateAnimationRenderer(trigger);
  currentAnimationObject = spriteRenderer->Object();
  currentPlayer = GifPlayer::Play({}, *spriteRenderer, name);
}

void CharacterGif::PlayAnimationByName(std::string animation) {
  const GifPlayer* player = HasAnimation(animation) ? GifPlayer::Find(PlayerName(animation)) : nullptr;
  // The length is divided by the speed below, so a speed of zero must not get that far.
  if (!player || player->speed <= 0 || !Object()->IsActive()) return;
  // SetTrigger ignores everything while isPlayingAnimation is set. It is cleared before the call
  // and set after it, which also lets one such animation replace another.
  isHolding = isPlayingAnimation = false;
  SetTrigger(animation);
  isPlayingAnimation = true;
  end_.Kill();
  // A GIF of 3 seconds at speed 1.5 keeps the stage for 2 seconds. The former timer is killed
  // first, or it would end this animation too early.
  end_ = Tweens::Delayed(Self(), player->Length() / player->speed, [this] {
    isPlayingAnimation = false;
    Rest();
  });
}

void CharacterGif::SetColor(Color tint) {
  if (spriteRenderer) spriteRenderer->color = tint;
}

void CharacterGif::SetSortingOrder(int order) {
  // All children get the same number, unlike in the base class, which keeps their distances: only
  // one of them is seen at a time.
  for (SceneObject* child : Object()->Children())
    if (auto* renderer = child->Get<SpriteRenderer>()) renderer->sortingOrder = order;
}

// ---- Singing -----------------------------------------------------------------------------------------

void CharacterGif::Rest() { SetTrigger(!HasAnimation("Idle") && danceIdle ? "danceLeft" : "Idle"); }

void CharacterGif::RestLater() {
  // A new note starts the wait afresh, so the timer of the one before can't cut it short.
  rest_.Kill();
  rest_ = Tweens::Delayed(Self(), SingTime(), [this] { Rest(); }).RealTime();
}

void CharacterGif::Sing(int animIndex) {
  Character::Sing(animIndex);
  RestLater();
}

void CharacterGif::SingLongStart(int animIndex) {
  // A held note has no timer at all; SingLongEnd starts it.
  rest_.Kill();
  Character::SingLongStart(animIndex);
}

void CharacterGif::SingLongEnd(int animIndex) {
  Character::SingLongEnd(animIndex);
  RestLater();
}

void CharacterGif::MissNote(int animIndex) {
  Character::MissNote(animIndex);
  const std::string lane = std::to_string(MapDirection(animIndex));
  // Without a picture for the miss, the singing one of the same mapped lane stands in.
  if (!HasAnimation("MissNote" + lane)) SetTrigger("Sing" + lane);
  RestLater();
}

// ---- To the beat -------------------------------------------------------------------------------------

void CharacterGif::Idle(int bpm) {
  const std::string now = ToLower(curAnim);
  // The beat moves only a character that is idling or dancing, so a singing pose stays until Rest
  // has replaced it.
  if (isPlayingAnimation || (now != "idle" && !now.starts_with("dance"))) return;
  if (danceIdle) {
    SetTrigger(danced ? "danceLeft" : "danceRight");
    danced = !danced;
  } else {
    SetTrigger("Idle");
  }
  UpdateIdleSpeed(float(bpm));
  // Takes the miss material off again.
  SetMaterial(materialNormal);
}

void CharacterGif::UpdateIdleSpeed(float bpm) {
  if (bpm == lastBpm || bpm <= 0 || !isLoaded) return;
  lastBpm = bpm;
  GifPlayer* player = GifPlayer::Find(PlayerName("Idle"));
  if (!player || player->Length() <= 0) return;
  const float beat = 60 / bpm;
  // Fits one run of the GIF into danceEveryNumBeats beats. At 120 bpm a beat lasts 0.5 seconds;
  // with 1.2 seconds of GIF and 2 beats the speed is 1.2 / 0.5 / 2 = 1.2, so it takes 1 second.
  player->speed = player->Length() / beat / float(std::max(1, danceEveryNumBeats));
  DebugLog::Log("Set speed for " + characterData.id + "_Idle to " + ToText(player->speed) + " time : " +
                ToText(player->Length()) + " bpm : " + ToText(bpm) + " timePerBeat : " + ToText(beat));
}
