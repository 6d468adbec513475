/*
 * Compares the texts on the screen with what the game's own data can produce in the current
 * language. Learn gathers those texts in lower case, and splits the ones with places to fill in
 * into the parts around them. Look judges each visible text once per language. IsKnown takes a
 * text apart until its pieces are known or hold no letters; it calls Fits, which calls it back for
 * whatever fills a place.
 */
#include "tests/walkthrough/Untranslated.h"

#include <algorithm>
#include <cctype>

#include "engine/app/Engine.h"
#include "engine/core/Numbers.h"
#include "engine/core/Tween.h"
#include "engine/core/Unicode.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiFinder.h"
#include "game/basis/GameConfig.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/TextAnimation.h"

namespace {

constexpr int kDeepest = 8;

// Also beyond ASCII, where bytes of 0xe2 begin dashes, dots and stars.
bool HasLetters(std::string_view text) {
  // In UTF-8 the bytes 0x80 to 0xbf only continue a character, and 0xc2 begins signs such as ©. So
  // "é" (0xc3 0xa9) counts as a letter and "©" (0xc2 0xa9) doesn't.
  return std::ranges::any_of(text,
                             [](unsigned char c) { return std::isalpha(c) || (c >= 0xc3 && c != 0xe2); });
}

Json Read(const std::string& file) {
  return Json::Parse(Files::Read(Engine::Settings().assets + "/" + file).value_or(""));
}

// Most are the same in every language.
std::vector<std::string> NamesIn(const Json& content) {
  // Searches the whole tree, objects and lists alike, so a name counts however deep it lies.
  static const std::set<std::string> kNamed = {"songName", "modName", "weekName",
                                               "Name",     "name",    "bannerText"};
  std::vector<std::string> names;
  const auto addFrom = [&names](const Json& inner) {
    for (std::string& name : NamesIn(inner)) names.push_back(std::move(name));
  };
  for (const JsonMember& member : content.Members()) {
    if (member.value.IsText() && kNamed.contains(member.name)) names.push_back(member.value.AsText());
    addFrom(member.value);
  }
  for (const Json& item : content.Items()) addFrom(item);
  return names;
}

// Letter by letter.
bool IsGrowing(const std::string& text) {
  const auto isOn = [&text](const Text* label) { return label && label->Plain() == text; };
  return std::ranges::any_of(Scenes::FindAll<Text>(),
                             [&](Text* label) { return Tweens::IsTweening(label->Self()) && isOn(label); }) ||
         std::ranges::any_of(Scenes::FindAll<TextAnimation>(), [&](const TextAnimation* lyrics) {
           return lyrics->IsTyping() && isOn(lyrics->textUI.Get());
         });
}

}  // namespace

std::optional<std::string> Untranslated::Look() {
  // What code has written below the settings follows when it is shown again.
  const bool isNew = language_ != SettingController::CurrentLanguage;
  // Learn empties seen_ too, so it has to come before anything is added there.
  if (isNew) Learn();
  for (const InputField* field : Scenes::FindAll<InputField>())
    if (field->label) seen_.insert(field->label->Plain());  // the player's own words
  for (const std::string& text : UiFinder::VisibleTexts()) {
    // The insertion comes first on purpose: in the first look at a language all visible texts are
    // noted as seen without being judged.
    if (!seen_.insert(text).second || isNew) continue;
    // IsKnown reads this flag, so it has to be set for each text before the call.
    isGrowing_ = IsGrowing(text);
    if (!IsKnown(ToLower(text))) return text;
  }
  return {};
}

void Untranslated::Learn() {
  *this = {};
  // Has to follow the reset, which puts language_ back to -1; otherwise each look would learn
  // everything again.
  language_ = SettingController::CurrentLanguage;
  const std::string code = SettingController::CurrentLanguageCode();
  const Json words = Read("TextTranslator.json");
  for (const JsonMember& entry : words.Members()) Add(entry.value[code].AsText());
  for (const Json& feat : Read("achievements/AchievementCollection.json")["allAchievements"].Items())
    Add(feat["contents"][size_t(language_)].AsText());
  for (const std::string& file : Files::List(Engine::Settings().assets + "/Level"))
    if (file.ends_with("-events.json"))
      for (const Json& event : Read("Level/" + file)["DataEventHandler"]["listNoteEvents"].Items())
        Add(event["mappingEventData2List"][size_t(language_)].AsText());
  const Json game = Read("settings/game.json");  // which the game itself reads a little later
  for (const Json& name : game["LANGUAGES_NAME"].Items()) Add(name.AsText());
  // Performance points, the song of `play`, and how a song without misses is rated.
  for (const char* name : {"pp", "chart", "SFC", "GFC", "FC", "SDCB"}) Add(name);
  for (const char* between : {" ", "\n"}) Add("v" + GameConfig::GAME_VERSION_STR + between + "FPS: {0}");
  std::vector<std::string> catalogues = {"SongData.json", "SongDataCharacterTest.json", "tunkletn_list.json"};
  for (const std::string& file : Files::List(Engine::Settings().assets + "/characters"))
    if (file.ends_with(".json")) catalogues.push_back("characters/" + file);
  for (const std::string& catalogue : catalogues) {
    const Json content = Read(catalogue);
    const bool isSong = content.Has("listSong");  // its name is a title, whatever else is called so
    for (const std::string& name : NamesIn(content))
      if (isSong || !words.Has(name)) Add(name);
    // A singer without a colon is looked up whole, because substr then runs to the end.
    for (const Json& song : content["listSong"].Items()) {
      const std::string singer = song["singer"].AsText();
      if (!words.Has(singer.substr(0, singer.find(':')))) Add(singer);  // else it is "Loop mix"
    }
  }
}

void Untranslated::Add(std::string_view text) {
  constexpr std::string_view kBreak = "T_T";  // in texts of the wheel
  // "oneT_Ttwo" is added as "one" and "two", and further breaks are found by the second call.
  if (const size_t place = text.find(kBreak); place != text.npos) {
    Add(text.substr(0, place));
    return Add(text.substr(place + kBreak.size()));
  }
  // Look lowers its texts as well, so both sides compare alike.
  std::string plain = ToLower(PlainText(std::string(text)));
  plain.erase(0, plain.find_first_not_of('\n'));
  std::vector<std::string> parts(1);
  for (size_t i = 0; i < plain.size(); ++i) {
    // "hi {0}!" becomes the parts "hi " and "!", and "~songName~ wins" becomes "" and " wins". An
    // opening sign without its closing one stays in the text as it is.
    const char last = plain[i] == '{' ? '}' : plain[i] == '~' ? '~' : 0;
    const size_t end = last ? plain.find(last, i + 1) : plain.npos;
    if (end == plain.npos) {
      parts.back() += plain[i];
    } else {
      parts.emplace_back();
      i = end;
    }
  }
  if (parts.size() == 1)
    texts_.insert(plain);
  else
    withPlaces_.push_back(std::move(parts));
}

// Expects lower case. The ways of taking a text apart are tried in a fixed order, and the whole
// text comes before any pieces.
bool Untranslated::IsKnown(std::string_view text, int depth) const {
  if (!HasLetters(text)) return true;
  constexpr size_t kTellsMuch = 4;              // bytes; a shorter text must be whole, or still grow
  // In a sorted set everything that begins with `text` follows directly from here, so this one
  // entry tells whether there is any. "sett" finds "settings", while "set" would need an entry of
  // its own unless the text is still growing.
  const auto found = texts_.lower_bound(text);  // some are being typed
  if (found != texts_.end() &&
      (*found == text || ((isGrowing_ || text.size() >= kTellsMuch) && found->starts_with(text))))
    return true;
  // A pattern of nothing but "{0}" has two empty parts and asks about the very same text again;
  // the limit ends that. It comes after the look into texts_, so the deepest piece can still be
  // found whole.
  if (depth > kDeepest) return false;
  for (const auto& parts : withPlaces_)
    if (Fits(text, parts, depth + 1)) return true;
  for (const std::string_view between : {"\n", " | ", " & ", ": ", " - ", "\t", ", "}) {
    const size_t first = text.find(between);  // in "Dizzy, but Dry, Butterfingers" the second divides
    for (size_t place = first; place != text.npos; place = text.find(between, place + 1))
      if (IsKnown(text.substr(0, place), depth + 1) && IsKnown(text.substr(place + between.size()), depth))
        return true;  // a result has many lines
    // The first divider that occurs decides. Later ones in the list are tried only within the
    // pieces of a cut.
    if (first != text.npos) return false;
  }
  if (const size_t place = text.find(' '); place != text.npos && !HasLetters(text.substr(0, place)))
    return IsKnown(text.substr(place + 1), depth + 1);  // "1. At rest"
  if (const size_t place = text.rfind(' '); place != text.npos && !HasLetters(text.substr(place)))
    return IsKnown(text.substr(0, place), depth + 1);  // "Day 3"
  // Forms that no table lists, such as "x12", "35ms" or an id like "rainy-day".
  const bool isCount = text.starts_with('x') && ParseDouble(text.substr(1));
  const bool isTime = text.ends_with("ms") && ParseDouble(text.substr(0, text.size() - 2));
  const bool isAddress = text.find("://") != text.npos;
  const bool isId = text.find('-') != text.npos && text.find(' ') == text.npos;
  return isCount || isTime || isAddress || isId || text.size() == 1;  // a letter to spell
}

// Does it end in the middle of what comes next?
bool Untranslated::IsBeingTyped(std::string_view text, std::string_view next, int depth) const {
  // Tries the longest overlap first. With "12 po" and " points" it is " po", which leaves "12" to
  // be known.
  for (size_t length = std::min(text.size(), next.size()); length > 0; --length)
    if (text.ends_with(next.substr(0, length))) return IsKnown(text.substr(0, text.size() - length), depth);
  return false;
}

// Expects at least two parts, as Add puts undivided texts into texts_. For "hi {0}!" the text "hi
// dry dock!" loses "hi ", then "dry dock" has to be known.
bool Untranslated::Fits(std::string_view text, const std::vector<std::string>& parts, int depth) const {
  if (!text.starts_with(parts.front())) return false;
  text.remove_prefix(parts.front().size());
  for (size_t i = 1; i < parts.size(); ++i) {
    const bool isLast = i + 1 == parts.size();
    if (isLast && !text.ends_with(parts[i])) return IsBeingTyped(text, parts[i], depth);
    // The last part is taken from the end, so what fills the place before it may contain that part
    // too. The others are taken where they first occur. The subtraction can't go below zero, as
    // ends_with was checked above.
    const size_t place = isLast ? text.size() - parts[i].size() : text.find(parts[i]);
    if (place == text.npos) return IsBeingTyped(text, parts[i], depth);
    if (!IsKnown(text.substr(0, place), depth)) return false;
    text.remove_prefix(place + parts[i].size());
  }
  return true;
}
