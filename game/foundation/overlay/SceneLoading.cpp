/*
 * Runs the loading cover: a start shows the background and content with a creeping percentage or a
 * custom text, and an end sets 100% and begins a routine that closes all parts animTime later. The
 * handle of that routine lets a new start cut a running end short.
 */
#include "game/foundation/overlay/SceneLoading.h"

#include "engine/core/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/DebugLog.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER(SceneLoading);

void SceneLoading::StartLoading() {
  // A start during the closing delay finishes the close at once. Otherwise the old routine would
  // hide the new cover, and the test below would find content still active and go on from 100%.
  if (hiding_.IsRunning()) {
    hiding_.Stop();
    Close();
  }
  if (!content->IsActiveSelf()) {  // else it is one wait, whoever begins it
    percent_ = {};
    if (loadingImage && !loadingSprites.empty()) loadingImage->sprite = Random::Pick(loadingSprites);
  }
  hasCustomText_ = false;
  HideSkipButton();  // of a download that nobody waits for any more
  loadingText->text = percent_.Text();
  bg->SetActive(true);
  content->SetActive(true);
}

void SceneLoading::EndLoading() {
  percent_.Finish();
  hiding_.Stop();
  hiding_ = StartRoutine(Hide());
}

void SceneLoading::ShowCustomLoadingText(const std::string& text) {
  hasCustomText_ = true;
  loadingText->text = text;
}

void SceneLoading::ShowCustomLoadingTextWithSkipButton(const std::string& text, std::function<void()> onSkip,
                                                       bool hideOnSkip, const std::string& label) {
  ShowCustomLoadingText(text);
  if (btnSkip) {
    btnSkip->SetActive(true);
    btnSkip->GetInChildren<Text>(true)->text = Translated(label);
  }
  onSkip_ = std::move(onSkip);
  hideOnSkip_ = hideOnSkip;
}

void SceneLoading::HideSkipButton() {
  if (btnSkip) btnSkip->SetActive(false);
}

void SceneLoading::OnClickSkip() {
  const auto onSkip = onSkip_;  // it may set another one
  if (onSkip) onSkip();
  if (hideOnSkip_) EndLoading();
}

void SceneLoading::Frame() {
  // After Finish the value is 100, which Step leaves alone, so the text holds there until the
  // parts are hidden.
  percent_.Step();
  if (!hasCustomText_) loadingText->text = percent_.Text();
}

Routine<> SceneLoading::Hide() {
  onHide.Invoke();
  DebugLog::Log("On hide sceneloading");
  co_await RealSeconds(animTime);  // the game may be paused
  Close();
}

void SceneLoading::Close() {
  for (const Ref<SceneObject>& part : {bg, content, btnSkip})
    if (part) part->SetActive(false);
}
