#include "game/presentation/Character.h"

void Character::Wake() {}
void Character::Frame() {}
void Character::Tick(int) {}
void Character::Idle(int) {}
void Character::UpdateIdleSpeed(float) {}
float Character::SingTime() const { return 0; }
float Character::CurrentStepCrochet() const { return 0; }
void Character::Sing(int) {}
void Character::SingLongStart(int) {}
void Character::SingLongEnd(int) {}
void Character::MissNote(int) {}
void Character::RandomAction() {}
void Character::SetTrigger(const std::string&) {}
bool Character::HasParameter(const std::string&) const { return false; }
bool Character::HasAnimation(const std::string&) const { return false; }
void Character::PlayAnimationByName(std::string) {}
void Character::PlayAnimation(Ref<AnimationClip>) {}
void Character::ChangeAnimator(Ref<AnimationController>) {}
bool Character::IsVoiceEnabled() const { return false; }
void Character::InitSoundFont(Ref<LevelData>, bool) {}
void Character::Sing(const BoxBaseData&) {}
int Character::MapDirection(int) const { return 0; }
void Character::SetSwapDirection(CharacterRole) {}
Vec3 Character::GetFootPosition() const { return {}; }
void Character::SetPosition(const Character&) {}
void Character::SetPosition(Vec3) {}
void Character::SetFootTransform(Ref<SceneObject>) {}
Vec3 Character::GetCenterPosition() const { return {}; }
Vec3 Character::GetTopPosition() const { return {}; }
Vec3 Character::GetBottomPosition() const { return {}; }
Vec3 Character::GetLeftPosition() const { return {}; }
Vec3 Character::GetRightPosition() const { return {}; }
void Character::ResetSpritePosition() {}
void Character::ResetScale(bool) {}
void Character::SetColor(Color) {}
void Character::SetColor(Ref<VeskColor>) {}
void Character::SetAlpha(float) {}
float Character::GetAlpha() const { return 0; }
void Character::SetMaterial(Ref<Material>) {}
void Character::SetSortingOrder(int) {}
int Character::GetSortingOrder() const { return 0; }
void Character::LoadSpriteRenderer() {}
Ref<Sprite> Character::GetSprite() { return nullptr; }
void Character::PrepareCharacterIcon() {}
Routine<> Character::LoadCharacterResource() { co_return; }
CharacterRole Character::GetCharacterType(const std::string&) { return {}; }
std::string Character::GetCharacterName(const std::string&) { return {}; }
