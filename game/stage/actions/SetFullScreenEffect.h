#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"

NAMED_ENUM(SongCamera, MainCamera, MapCamera)
NAMED_ENUM(QualityLevel, VeryLow, Low, Normal, High)

// Draws all that a camera of the song shows once more, through a material.
class FullScreenShaderEffect : public CameraEffect {};

// A number of the material, as the song has changed it.
struct ShaderPropertyEntry {
  std::string propertyName;
  float defaultValue = 0;
  float resetSpeed = 0;    // share of the way back to the default, a second …
  bool autoReset = false;  // … if it goes back by itself
  RoutineHandle<> routine = {};
};

// Puts an effect over a camera of the song, and lets the stage change its numbers. Texts have their parts
// between colons.
class SetFullScreenEffect : public Component {
 public:
  SongCamera cameraType = SongCamera::MainCamera;
  std::vector<QualityLevel> qualityLevels{QualityLevel::High, QualityLevel::Normal};  // none: any
  Ref<Material> material;  // once it is used, a copy: the next song begins with the numbers of the file

  Ref<FullScreenShaderEffect> attachedEffect;
  std::vector<ShaderPropertyEntry> propertyEntries;  // of every name that was used

  void Frame() override;

  void AddEffect();
  void RemoveEffect();
  void SetShaderProperty(std::string text);                             // name:seconds:value
  void AddShaderPropertyValue(std::string text);                        // name:seconds:difference
  void SetShaderPropertyAutoResetValueToDefaultData(std::string text);  // name:default:speed:on

  FIELDS(cameraType, qualityLevels, material)
  ACTIONS(AddEffect, RemoveEffect, SetShaderProperty, AddShaderPropertyValue,
          SetShaderPropertyAutoResetValueToDefaultData)

 private:
  SceneObject* CameraObject() const;
  ShaderPropertyEntry& Entry(const std::string& name);
  void Change(const std::string& text, bool isDifference);
  Routine<> ChangeRoutine(std::string controlName, float changeTime, float startValue, float endValue);

  std::unique_ptr<Material> ownMaterial_;
};
