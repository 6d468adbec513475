/*
 * Finds a stage's rules for a note by id, tag and side. Mapping items rewrite the chart's record,
 * while prefab entries supply the template to draw it with.
 */
#include "game/play/notes/NoteMappingData.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/scene/SceneObject.h"
#include "game/play/notes/BoxBase.h"

REGISTER_FOR_PACKS(NoteMappingData);

namespace {

template <class Rule>
const Rule* FindFirst(const std::vector<Rule>& rules, int noteId, const std::string& tag, bool isPlayerNote) {
  for (const Rule& rule : rules) {
    // The first match wins, so a rule for all notes hides the narrower ones listed after it. The
    // tag has to be equal even for such a rule.
    if (rule.id != NoteMappingData::ID_FOR_ALL_NOTE && rule.id != noteId) continue;
    if (rule.tag == tag && (rule.noteType == 0 || rule.noteType == (isPlayerNote ? 2 : 1))) return &rule;
  }
  return nullptr;
}

}  // namespace

void NoteMappingItem::ApplyTo(BoxBaseData& note) const {
  if (mappingId != -2) note.note_id = mappingId;
  // Unlike id and side, the tag has no value that keeps the old one: an empty mappingTag clears
  // it.
  note.note_tag = mappingTag;
  if (mappingNoteType == -1) note.isSkip = true;
  if (mappingNoteType == 1 || mappingNoteType == 2) note.mustHitSection = mappingNoteType == 2;
  note.isMapped = true;
}

Ref<SceneObject> NoteMappingPrefab::GetPrefab(bool isLongNote) const {
  // With isShortNoteOnly a long note gets the short template, which then needs no parts to hold.
  const bool isLong = isLongNote && !isShortNoteOnly;
  const Ref<SceneObject> original = isLong ? noteTemplateLong : noteTemplate;
  return original && BoxBase::IsNote(*original, isLong) ? original : nullptr;
}

void NoteMappingData::Add(const std::vector<NoteMappingItem>& rules) {
  const std::vector<NoteMappingItem> added = rules;  // may be our own
  // Only older rules are dropped. Two equal ones within the added list both stay, and the first is
  // found.
  std::erase_if(listRuntime, [&](const NoteMappingItem& old) {
    return std::ranges::any_of(added, [&](const NoteMappingItem& rule) {
      return rule.id == old.id && rule.tag == old.tag && rule.noteType == old.noteType;
    });
  });
  listRuntime.insert(listRuntime.end(), added.begin(), added.end());
}

const NoteMappingItem* NoteMappingData::FindMappingItem(int noteId, const std::string& tag,
                                                        bool isPlayerNote) const {
  const NoteMappingItem* rule = FindFirst(listRuntime, noteId, tag, isPlayerNote);
  return rule ? rule : FindFirst(list, noteId, tag, isPlayerNote);
}

const NoteMappingPrefab* NoteMappingData::FindNotePrefab(int noteId, const std::string& tag,
                                                         bool isPlayerNote) const {
  return FindFirst(listNotePrefab, noteId, tag, isPlayerNote);
}

Ref<SceneObject> NoteMappingData::GetNotePrefab(int noteId, const std::string& tag, bool isPlayerNote,
                                                bool isLongNote) const {
  const NoteMappingPrefab* found = FindNotePrefab(noteId, tag, isPlayerNote);
  return found ? found->GetPrefab(isLongNote) : nullptr;
}

void NoteMappingData::ConvertNoteSide(BoxBaseData& note) const {
  if (note.note_id < 4 || note.note_id > 7) return;
  // Note 5 of the player goes to the opponent if isConvertBfToOpId4_7 is set. Call this once per
  // note: with both switches on, a second call turns it back.
  if (note.mustHitSection ? isConvertBfToOpId4_7 : isConvertOpToBfId4_7)
    note.mustHitSection = !note.mustHitSection;
}
