#pragma once
// How a stage changes the notes of its chart, and which templates they get.

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

class SceneObject;
struct BoxBaseData;

struct NoteMappingItem {
  int id = 0;         // what it is for; NoteMappingData::ID_FOR_ALL_NOTE any
  int mappingId = 0;  // the new one; -2 keeps it
  std::string tag;
  std::string mappingTag;
  int noteType = 0;         // 0 any side, 1 the opponent's, 2 the player's
  int mappingNoteType = 0;  // the new one; -1 drops the note, others keep the side

  void ApplyTo(BoxBaseData& note) const;

  FIELDS(id, mappingId, tag, mappingTag, noteType, mappingNoteType)
};

struct NoteMappingPrefab {
  int id = 0;
  std::string tag;
  Ref<SceneObject> noteTemplate;
  Ref<SceneObject> noteTemplateLong;
  bool isShortNoteOnly = false;
  int noteType = 0;

  Ref<SceneObject> GetPrefab(bool isLongNote) const;  // none if it has none that can be used

  FIELDS(id, tag, noteTemplate, noteTemplateLong, isShortNoteOnly, noteType)
};

class NoteMappingData : public Asset {
 public:
  static constexpr int ID_FOR_ALL_NOTE = -2;

  std::vector<NoteMappingItem> list;
  std::vector<NoteMappingItem> listRuntime;  // by chart events; these come first
  std::vector<NoteMappingPrefab> listNotePrefab;
  bool isConvertBfToOpId4_7 = true;  // notes 4 to 7 change sides
  bool isConvertOpToBfId4_7 = true;
  float dataOffsetTime = 0;  // ms

  // While a song runs. They take the place of those for the same notes.
  void Add(const std::vector<NoteMappingItem>& rules);

  const NoteMappingItem* FindMappingItem(int noteId, const std::string& tag, bool isPlayerNote) const;
  const NoteMappingPrefab* FindNotePrefab(int noteId, const std::string& tag, bool isPlayerNote) const;
  Ref<SceneObject> GetNotePrefab(int noteId, const std::string& tag, bool isPlayerNote,
                                 bool isLongNote) const;
  void ConvertNoteSide(BoxBaseData& note) const;  // that of notes 4 to 7

  FIELDS(list, isConvertBfToOpId4_7, isConvertOpToBfId4_7, dataOffsetTime, listNotePrefab)
};
