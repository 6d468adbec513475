/*
 * PlayEffectByState does not pass its work on to PlayTextEffect; each returns without showing any
 * text.
 */
#include "game/presentation/TextScoreBonusEffect.h"

void TextScoreBonusEffect::Start() {}
void TextScoreBonusEffect::PlayEffectByState(Judgement, const std::string&, const std::string&, int) {}
void TextScoreBonusEffect::PlayTextEffect(Ref<SceneObject>, const std::string&, const std::string&, Color,
                                          int) {}
void TextScoreBonusEffect::Preview() {}
