/*
 * Shows a script in a dialog box, line by line. Load finds and reads it, ShowLine moves lineIndex_
 * on and sets up portraits, animation and box before Type lets the letters appear, and LineDone
 * quiets the speaker. Three things may run meanwhile: typing_, the babble in voice_ and the
 * automatic advance in next_. End stops them all, hides the box and calls back.
 */
#include "game/foundation/dialog/Dialog.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "engine/assets/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Random.h"
#include "engine/core/Unicode.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiFinder.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/DebugLog.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/widgets/ImageAnimate.h"
#include "game/save/SettingController.h"

REGISTER_FOR_PACKS(Dialog);

namespace {

constexpr float kSecondsPerLetter = 0.05f;

// Case is ignored for portraits, expressions and sounds, so scripts needn't match the names of
// objects exactly.
bool IsSameName(const std::string& a, const std::string& b) { return ToLower(a) == ToLower(b); }

void ShowOnly(const std::vector<Ref<SceneObject>>& portraits, const std::string& name) {
  // A name that fits none hides them all.
  for (const auto& portrait : portraits)
    if (portrait) portrait->SetActive(IsSameName(portrait->name, name));
}

// From the middle of the view, in units of the world.
float XInView(const SceneObject& object) {
  const Camera* camera = Camera::Main();
  if (!object.Rect() || !camera) return object.Position().x;
  const Vec2 onScreen = object.Rect()->ScreenRect().Center();
  // With the camera at 10, a portrait whose middle lies at 7 in the world gives -3, left of the
  // middle.
  return camera->ScreenToWorld({onScreen.x, onScreen.y, 0}).x - camera->Object()->Position().x;
}

}  // namespace

void Dialog::Load(const std::string& name, std::function<void()> onFinished) {
  // Set before anything can fail, because a missing or empty script also finishes through End and
  // the caller must hear of it.
  onFinished_ = std::move(onFinished);
  const TextAsset* script = FindScript(name);
  if (!script) {
    Log::Error("Error load text assets " + name);
    return End();
  }
  lines_ = ReadDialogScript(script->text);
  // One line is picked, and it makes up the whole dialog.
  if (isRandomText && !lines_.empty()) lines_ = {Random::Pick(lines_)};
  if (!defaultPlayerSound) defaultPlayerSound = Resources::Load<AudioClip>("Audio/pixelText");
  if (lineIndex_ + 1 >= int(lines_.size())) return End();
  Object()->SetActive(true);
  ShowLine();
}

const TextAsset* Dialog::FindScript(const std::string& name) const {
  // An id set on the component takes the place of the name that was asked for.
  const std::string path = dialogTextId.empty() ? name : "maps/" + dialogTextId;
  const TextAsset* script = nullptr;
  if (GameConfig::SETTING_LANGUAGE_ENABLE >= 1) {
    const int language = SettingController::CurrentLanguage;
    const std::string code = SettingController::CurrentLanguageCode();
    // The list goes by language number. Beyond its end the code is appended: "intro" becomes
    // "intro-de" for "de", but stays "intro" for "en".
    script = language < int(listDialogTextAsset.size())
                 ? listDialogTextAsset[language].Get()
                 : Resources::Load<TextAsset>(code == "en" ? path : path + "-" + code);
  }
  // An empty place in the list also comes here: first the component's own script is tried, then
  // the path without a language.
  if (!script) script = dialogTextAsset.Get();
  return script ? script : Resources::Load<TextAsset>(path);
}

void Dialog::ShowLine() {
  // While letters are still appearing, the call only completes them; the next one moves on.
  if (typing_.IsRunning()) return typing_.Complete();
  if (lineIndex_ + 1 >= int(lines_.size())) return End();
  // Otherwise the automatic advance would soon skip the line that is about to be shown.
  next_.Stop();
  // The line being left moves to the second text; before the first line there is none.
  if (lineIndex_ >= 0) {
    ShowOnly(listCustomPlayerBefore, line_.speaker);
    if (dialogTextBefore) dialogTextBefore->text = line_.text;
  }
  // The old line is kept to see below whether speaker or box state differ.
  const DialogLine before = std::exchange(line_, lines_[++lineIndex_]);
  line_.text = Translated(line_.text);  // most scripts stand there in one language only
  DebugLog::Log("char name " + line_.speaker + " text : " + line_.text +
                " :: expression = " + line_.expression);
  // Must come first: with custom characters it sets myPlayer, which the next two steps use as the
  // speaker.
  ShowPortraits();
  AnimateSpeaker(true);
  ShowBox(line_.speaker != before.speaker, line_.boxState != before.boxState);
  Type();
}

// Moves on in one call, even in the middle of typing, where ShowLine would need two.
void Dialog::ShowNextLine() {
  if (typing_.IsRunning()) typing_.Complete();
  ShowLine();
}

void Dialog::End() {
  // Emptied before the call, so it runs once at most, and a callback that loads the next dialog
  // can set a new one. It is called last for the same reason: hiding the box afterwards would hide
  // that dialog.
  const auto onFinished = std::exchange(onFinished_, nullptr);
  typing_.Kill();
  voice_.Stop();
  next_.Stop();
  Object()->SetActive(false);
  if (onFinished) onFinished();
}

void Dialog::OnSkip() {
  // Holds back taps and keys only; the automatic advance calls ShowLine directly.
  if (isHeld && isHeld()) return;
  if (hasSound) AudioManager2::Instance()->PlaySFX("clickText");
  ShowLine();
}

// Where a tap would do so. Last in the frame: buttons below that have the same keys still find the box on top.
void Dialog::LateFrame() {
  constexpr const char* kKeys[] = {"return", "keypad enter", "space"};
  if (std::ranges::none_of(kKeys, Input::IsKeyDown)) return;
  const SceneObject* tapped = UiPointer::ObjectAt(UiFinder::CenterOf(*Object()));
  // Anything that covers the middle of the box takes the keys away from it, just as it would take
  // a tap.
  if (tapped && tapped->GetInParents<ClickHandler>() == this) OnSkip();
}

// ---- Who talks ----

void Dialog::ShowPortraits() {
  if (isUseCustomCharacter) {
    ShowOnly(listCustomPlayer, line_.speaker);
    // If no portrait bears the speaker's name, myPlayer remains the one from before.
    for (const auto& portrait : listCustomPlayer)
      if (portrait && portrait->IsActiveSelf()) myPlayer = portrait;
  } else {
    if (opPlayer) opPlayer->SetActive(!IsPlayerSpeaking());
    if (myPlayer) myPlayer->SetActive(IsPlayerSpeaking());
  }
}

SceneObject* Dialog::GetCurrentPlayer() {
  if (!listCustomPlayer.empty()) {
    // Sides that aren't set fall back to the first custom portrait; without those the result can
    // be null, which callers check.
    if (!myPlayer) myPlayer = listCustomPlayer[0];
    if (!opPlayer) opPlayer = listCustomPlayer[0];
  }
  return (isUseCustomCharacter || IsPlayerSpeaking() ? myPlayer : opPlayer).Get();
}

void Dialog::AnimateSpeaker(bool talks) {
  const SceneObject* speaker = GetCurrentPlayer();
  if (!speaker) return;
  if (auto* images = speaker->Get<ImageAnimate>()) talks ? images->Play() : images->Stop();
  auto* animator = speaker->Get<Animator>();
  // Quieting leaves an animator alone that is already switched off.
  if (!animator || (!talks && !animator->IsEnabled())) return;
  animator->SetEnabled(true);
  for (const AnimationClip* clip : animator->Clips())
    if (IsSameName(clip->name, line_.expression)) animator->Play(*clip);
  if (talks) return;
  animator->Step(0);  // shows the first picture, and stays there
  animator->SetEnabled(false);
}

void Dialog::ShowBox(bool isOtherSpeaker, bool isOtherState) {
  const SceneObject* speaker = GetCurrentPlayer();
  if (!animBoxState || !speaker) return;
  const float x = XInView(*speaker);
  // Less than 2 units from the middle counts as centered. For the state "normal", a new speaker at
  // 1 triggers "center-normal-open"; one at -3 triggers "normal-open" with the box mirrored.
  const std::string prefix = std::abs(x) < 2 ? "center-" : "";
  if (isOtherSpeaker) {
    if (prefix.empty()) animBoxState->Object()->SetLocalScale({x < 0 ? -1.f : 1.f, 1, 1});
    animBoxState->SetTrigger(prefix + line_.boxState + "-open");
    if (dialogCloseSound && hasSound) AudioManager2::Instance()->PlaySFX(dialogCloseSound);
  } else if (isOtherState) {
    animBoxState->SetTrigger(prefix + line_.boxState);
  }
}

// ---- How it is said ----

void Dialog::Type() {
  dialogText->text.clear();
  // Babble waits for the length of the clip in each round, so a clip without length would repeat
  // with no pause.
  if (AudioClip* blip = Blip(); blip && blip->Length() > 0) voice_ = StartRoutine(Babble(blip));
  // A line of 40 letters takes 2 seconds.
  const float seconds = Tweens::LetterCount(line_.text) * kSecondsPerLetter;
  typing_ = Tweens::Type(*dialogText, line_.text, seconds).OnDone(Bind([this] { LineDone(); }));
}

void Dialog::LineDone() {
  voice_.Stop();
  AnimateSpeaker(false);
  if (autoRun) next_ = StartRoutine(CoroutineUtil::WaitThenInvoke(1, [this] { ShowLine(); }));
}

Routine<> Dialog::Babble(Ref<AudioClip> blip) {
  // Has no end of its own: LineDone or End stops it through voice_.
  for (;;) {
    co_await Seconds(blip->Length());
    if (hasSound) AudioManager2::Instance()->PlaySFX(blip);
  }
}

// The sound named in the line comes first, then that of the speaker's side, then the default. If
// that is missing too, the line is typed in silence.
AudioClip* Dialog::Blip() const {
  if (AudioClip* own = GetSound(line_.sound)) return own;
  const Ref<AudioClip>& usual = IsPlayerSpeaking() ? myPlayerSound : opPlayerSound;
  return (usual ? usual : defaultPlayerSound).Get();
}

AudioClip* Dialog::GetSound(const std::string& name) const {
  for (const auto& clip : listCustomSound)
    if (clip && IsSameName(clip->name, name)) return clip.Get();
  return nullptr;
}

void Dialog::AddSound(Ref<AudioClip> clip) {
  // The same clip is added once. Of different clips with one name, GetSound returns the first.
  if (std::ranges::find(listCustomSound, clip) == listCustomSound.end()) listCustomSound.push_back(clip);
}
