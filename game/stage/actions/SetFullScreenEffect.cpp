/*
 * Puts a shader effect on one of the song's cameras and changes the numbers of its material over
 * time. AddEffect has to succeed first, as changes and resets do nothing without an attached
 * effect. Each property has one entry, which holds its running change and how it returns to a
 * default. Texts with parts split by colons carry the orders, and Frame does the returning.
 */
#include "game/stage/actions/SetFullScreenEffect.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Split.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "game/play/song/GameController.h"
#include "game/save/SettingController.h"

REGISTER_FOR_PACKS(FullScreenShaderEffect);
REGISTER_FOR_PACKS(SetFullScreenEffect);

// ---- On the camera -----------------------------------------------------------------------------------

SceneObject* SetFullScreenEffect::CameraObject() const {
  const GameController* song = GameController::RunningSong();
  if (!song) return nullptr;
  const Ref<Camera>& camera = cameraType == SongCamera::MapCamera ? song->mapCamera : song->mainCamera;
  return camera ? camera->Object() : nullptr;
}

void SetFullScreenEffect::AddEffect() {
  SceneObject* camera = CameraObject();
  const QualityLevel quality = QualityLevel(int(SettingController::Quality));
  const bool isWanted =
      qualityLevels.empty() || std::ranges::find(qualityLevels, quality) != qualityLevels.end();
  if (!camera || !isWanted) return;
  // Copied once, so that changes to the numbers don't reach others who use the same material. From
  // here on `material` points to the copy, which ownMaterial_ owns.
  if (!ownMaterial_ && material) {
    ownMaterial_.reset(material->Copy());
    material = ownMaterial_.get();
  }
  // A camera has one such effect: a second SetFullScreenEffect on it takes over the component and
  // replaces its material.
  attachedEffect = camera->GetOrAdd<FullScreenShaderEffect>();
  attachedEffect->material = material;
}

void SetFullScreenEffect::RemoveEffect() {
  SceneObject* camera = CameraObject();
  if (auto* effect = camera ? camera->Get<FullScreenShaderEffect>() : nullptr) DestroyNow(effect);
}

// ---- Its numbers -------------------------------------------------------------------------------------

ShaderPropertyEntry& SetFullScreenEffect::Entry(const std::string& name) {
  const auto found = std::ranges::find(propertyEntries, name, &ShaderPropertyEntry::propertyName);
  return found != propertyEntries.end() ? *found : propertyEntries.emplace_back(ShaderPropertyEntry{name});
}

void SetFullScreenEffect::SetShaderProperty(std::string text) { Change(text, false); }
void SetFullScreenEffect::AddShaderPropertyValue(std::string text) { Change(text, true); }

// The text is name:seconds:value. With the property at 0.3, "x:2:0.8" takes it to 0.8 in 2 s, or
// to 1.1 as a difference. Numbers that can't be read count as 0.
void SetFullScreenEffect::Change(const std::string& text, bool isDifference) {
  const std::vector<std::string> parts = Split(text, ":");
  if (parts.size() < 3) return Log::Error("SetShaderProperty :: paramStr need has 3 params");
  ShaderPropertyEntry& entry = Entry(parts[0]);
  if (!attachedEffect || !material) return;
  const float start = material->GetFloat(parts[0]), value = ParseFloat(parts[2]).value_or(0);
  // Two routines would fight over the property. The new one starts from the value reached so far,
  // so adding 0.4 halfway from 0 to 0.4 ends at 0.6.
  entry.routine.Stop();
  entry.routine = StartRoutine(
      ChangeRoutine(parts[0], ParseFloat(parts[1]).value_or(0), start, isDifference ? start + value : value));
}

// The name is passed by value because the routine outlives the text it was cut from.
Routine<> SetFullScreenEffect::ChangeRoutine(std::string controlName, float changeTime, float startValue,
                                             float endValue) {
  for (float elapsed = 0; elapsed < changeTime;) {
    elapsed += Time::delta;
    const float ratio = std::clamp(elapsed / changeTime, 0.f, 1.f);
    material->SetFloat(controlName, startValue + (endValue - startValue) * ratio);
    co_await NextFrame();
  }
  // Sets the exact end, which rounding in the loop may miss, and does the whole change when the
  // time is 0 and the loop is skipped.
  material->SetFloat(controlName, endValue);
}

// The text is name:default:speed:switch, where a switch above 0 turns the return on. Unreadable
// parts count as 0, 0.5 and on.
void SetFullScreenEffect::SetShaderPropertyAutoResetValueToDefaultData(std::string text) {
  const std::vector<std::string> parts = Split(text, ":");
  if (parts.size() < 4)
    return Log::Error("SetShaderPropertyAutoResetValueToDefaultData :: paramStr must has 4 params");
  ShaderPropertyEntry& entry = Entry(parts[0]);
  entry.defaultValue = ParseFloat(parts[1]).value_or(0);
  entry.resetSpeed = ParseFloat(parts[2]).value_or(0.5f);
  entry.autoReset = ParseInt(parts[3]).value_or(1) > 0;
}

void SetFullScreenEffect::Frame() {
  if (!attachedEffect || !material) return;
  for (const ShaderPropertyEntry& entry : propertyEntries) {
    const float value = material->GetFloat(entry.propertyName);
    if (!entry.autoReset || value == entry.defaultValue) continue;
    // Moves by a share of the distance left, so the return slows down: at speed 2 and frames of
    // 0.1 s, 1 goes to 0.8 and then 0.64 on its way to 0. The limit of 1 keeps a long frame from
    // overshooting.
    const float share = std::clamp(entry.resetSpeed * Time::delta, 0.f, 1.f);
    material->SetFloat(entry.propertyName, value + (entry.defaultValue - value) * share);
  }
}
