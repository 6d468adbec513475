#pragma once
// Managers that check all triggers of one kind together: by the song's time, its beat, a name that is sent …
// Triggers list themselves while they are enabled, so a scene's managers wake first.

#include <algorithm>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

class BeatTrigger;
class Character;
class CharacterLoopTrigger;
class EventTrigger;
class TimeMusicTrigger;

template <class T>
class BaseObjectUpdateManager : public Component {
 public:
  static constexpr int order = -10;

  std::vector<Ref<T>> objects;

  void AddObject(T* object) {
    if (std::ranges::find(objects, object) == objects.end()) objects.push_back(object);
  }
  void RemoveObject(T* object) { std::erase(objects, Ref<T>(object)); }

 protected:
  // Those that are there as it begins, unless they leave meanwhile.
  template <class Check>
  void ForEach(Check check) {
    for (const Ref<T>& object : std::vector<Ref<T>>(objects))
      if (object && object->IsActive()) check(*object);
  }
};

class BeatTriggerManager : public BaseObjectUpdateManager<BeatTrigger> {
 public:
  static inline Ref<BeatTriggerManager> instance;

  void Wake() override { instance = this; }
  void Frame() override;
};

class TimeMusicTriggerManager : public BaseObjectUpdateManager<TimeMusicTrigger> {
 public:
  static inline Ref<TimeMusicTriggerManager> instance;

  void Wake() override { instance = this; }
  void Frame() override;
};

// By the time since the scene has come up. Triggers name the manager themselves.
class TimeLevelLoadTriggerManager : public BaseObjectUpdateManager<TimeMusicTrigger> {
 public:
  static inline Ref<TimeLevelLoadTriggerManager> instance;

  void Wake() override;
  void Frame() override;
};

class EventTriggerManager : public BaseObjectUpdateManager<EventTrigger> {
 public:
  static inline Ref<EventTriggerManager> instance;

  void Wake() override { instance = this; }
  void SendEvent(const std::string& name);

  ACTIONS(SendEvent)
};

// Of a loop mixer's cast, which tells whenever somebody came or went.
class CharacterLoopTriggerManager : public BaseObjectUpdateManager<CharacterLoopTrigger> {
 public:
  static inline Ref<CharacterLoopTriggerManager> instance;

  std::vector<Ref<Character>> loopCharacters;
  std::vector<int> loopCharacterIndexes;  // where each of them stands, from the left

  void Wake() override { instance = this; }
  void SetLoopCharacters(std::vector<Ref<Character>> characters, std::vector<int> indexes, bool isAdd);
};
