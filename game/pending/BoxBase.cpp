/*
 * Gives note objects inert behaviour: setup, movement and touch calls change nothing, while
 * scores, lengths and touch counts are zero.
 */
#include "game/play/BoxBase.h"

void BoxBase::Frame() {}
void BoxBase::SetInfo(Ref<GameController>) {}
void BoxBase::initBox(int, float, Vec3, int, int, bool, bool, const std::string&, float, int, int) {}
void BoxBase::setScaleBox(float) {}
void BoxBase::SetScaleBoxForLongNote(float) {}
void BoxBase::UpdateNoteSprite(bool) {}
void BoxBase::SetSprite(const std::map<std::string, Ref<Sprite>>&, bool) {}
void BoxBase::reset() {}
void BoxBase::endMoving() {}
// A touch at any coordinates gives false, so callers that branch on the result follow their false
// path.
bool BoxBase::touchedBox(float, float) { return false; }
void BoxBase::longTouchedBox(float) {}
void BoxBase::touchEnd() {}
void BoxBase::HandleMissNote() {}
void BoxBase::OnTriggerPerfect() {}
int BoxBase::calculateScore() const { return 0; }
int BoxBase::CalculateScorePP() const { return 0; }
// Zero whatever float is passed, so the result does not scale with the argument.
int BoxBase::calculateLength(float) const { return 0; }
int BoxBase::TotalTouchedNotes() const { return 0; }
float BoxBase::getTopAnchorLocal() const { return 0; }
