/*
 * Shows whatever entry the open list hands over, and passes taps and search texts back to that
 * list. The panel decides nothing about prices or unlocking itself. As it is shared, a list that
 * changes the layout or the avatar has to undo that again, which is why showing a button beside
 * the name and showing an avatar both take care of what was there before.
 */
#include "game/wardrobe/lists/SelectPanel.h"

#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "game/catalogue/characters/CharacterResource.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/play/skills/SkillContainerController.h"
#include "game/wardrobe/lists/CharacterSelect.h"

REGISTER(SelectPanel);
REGISTER(CharacterVoiceButton);

void SelectPanel::Show(const SelectEntry& entry, SelectButtons buttons) {
  tName->text = entry.name;
  tDescription->text = entry.description;
  tCoinNumber->text = std::to_string(entry.coin);
  gButtonUse->SetActive(buttons.use);
  gButtonUnlockCoin->SetActive(buttons.coin);
  gButtonUnlockAds->SetActive(buttons.ads);
  gButtonEvent->SetActive(buttons.event);
  gInUse->SetActive(list->IsInUse(entry));
}

// Both end before it then.
void SelectPanel::ShowBesideName(SceneObject& button, bool isShown) {
  // The width is changed relative to what it is now, so a second call with the same state would
  // shrink or widen the texts again. A button 80 wide takes 100 from both texts, and hiding it
  // gives the same 100 back.
  if (button.IsActiveSelf() == isShown) return;
  button.SetActive(isShown);
  const float room = UiRect::Of(button).SizeDelta().x + 20;
  for (const Ref<Text>& text : {tName, tDescription})
    text->Area().SetSizeDelta(text->Area().SizeDelta() - Vec2{isShown ? room : -room, 0});
}

void SelectPanel::ShowAvatar(const Ref<Sprite>& sprite) {
  // A nod repeats without end and may be stopped at any size, so it is ended and the scale reset
  // before another picture is shown.
  Tweens::Kill(imgCharacterAvatar->Self());
  imgCharacterAvatar->Object()->SetLocalScale(1);
  imgCharacterAvatar->sprite = sprite;
  imgCharacterAvatar->Object()->SetActive(bool(sprite));
}

// To be called after ShowAvatar, which ends any nod. One way takes half a beat, so at 120 bpm it
// is 30 / 120 = 0.25 seconds, and there and back fill one beat of 0.5 seconds. A tempo below 1
// gives no nod, which also avoids dividing by 0.
void SelectPanel::LetAvatarNod(int bpm) {
  if (bpm < 1) return;
  Tweens::Scale(imgCharacterAvatar->Object(), 1.1f, 30.f / float(bpm))
      .ThereAndBack()
      .Repeat(-1)
      .Target(imgCharacterAvatar->Self());
}

void SelectPanel::ShowSkills(const SelectEntry& entry) {
  // Entries without a character leave the container as it is, so skills shown earlier only go with
  // Clear.
  if (!entry.resource) return;
  skillContainer->Show(entry.resource->Skills(), false, [](Ref<BaseSkill> skill) {
    CommonPopup* popup = CommonPopup::ins();
    popup->Show(Translated(skill->skillName), skill->Information(),
                {{Translated("OK"), [popup] { popup->Hide(); }}}, true);
  });
}

void SelectPanel::ShowGuide(const std::string& text) {
  guideText->text = text;
  // The parent is the strip behind the text, so an empty guide leaves no bare strip.
  guideText->Object()->Parent()->SetActive(!text.empty());
}

// Name, description and buttons stay as they are until the next Show.
void SelectPanel::Clear() {
  ShowGuide("");
  gButtonVoice->SetActive(false);
  skillContainer->Clear();
  ShowAvatar({});
}

void SelectPanel::OnPreviewUse() { list->OnPreviewUse(); }
void SelectPanel::OnUnlockWithCoin() { list->OnUnlockWithCoin(); }
void SelectPanel::OnPreviewUnlockWithAds() { list->OnPreviewUnlockWithAds(); }
void SelectPanel::OnPreviewTapped() { list->OnPreviewTapped(); }
void SelectPanel::OnSearchValueChanged(std::string text) { list->OnSearchValueChanged(text); }

void CharacterVoiceButton::Show(Ref<CharacterResource> shown) {
  resource_ = shown;
  gEnable->SetActive(shown->IsVoiceEnabled());
  gDisable->SetActive(!shown->IsVoiceEnabled());
}

// Show must have been called before, as it sets the character that is switched. It is called again
// here so that the two pictures follow the new state.
void CharacterVoiceButton::OnTogged() {
  resource_->SetVoiceEnabled(!resource_->IsVoiceEnabled());
  Show(resource_);
}
